/*
 * Picks the passes to run by the shape of the arguments and returns the exit code: 0 when done, 1
 * when a pass reports faults, 2 for arguments that fit no case.
 */
using System;
using System.Diagnostics;
using Mobu.Pack;
using Mobu.Pack.Creatures;
using Mobu.Pack.Letters;
using Mobu.Pack.Sounds;

switch (args)
{
    case ["creatures", var content, var output]:
        var watch = Stopwatch.StartNew();
        CreaturePass.Run(content, output);
        ChimeraPass.Run(content, output);
        Console.WriteLine($"creatures packed in {watch.ElapsedMilliseconds} ms");
        return 0;
    case ["letters", var content, var output]:
        return TypefacePass.Run(content, output) ? 0 : 1;
    case ["data", var content, var output]:
        return GameDataPass.Run(content, output) ? 0 : 1;
    case ["sounds", var output]:
        SoundPass.Run(output);
        return 0;
    case ["catalogue", var folder]:
        CataloguePass.Run(folder);
        return 0;
    // Matches any two arguments, so it must stay below "sounds" and "catalogue", which have two as
    // well.
    case [var content, var output]:
        return Packing.Run(content, output) ? 0 : 1;
    default:
        Console.Error.WriteLine("Usage: Pack [creatures | letters | data] <from folder> <to folder>, Pack sounds <to folder>, or Pack catalogue <folder>");
        return 2;
}
