/*
 * Turns the command line into one picture or film and reports through the exit code: 2 for
 * unusable options, 1 when nothing was found or an error was logged, 0 otherwise. Clock and log
 * handler are set up before templates and content load, so errors during loading count too.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Mobu.Preview;
using SkiaSharp;

// Draws what the game shows to a PNG, without a window. It fails when a template has a mistake, and draws the rest all the same.
Options? options = null;
try
{
    options = Options.Parse(args);
}
catch (Exception e) when (e is FormatException or ArgumentException)
{
    Console.Error.WriteLine(e.Message);
}
if (options is null)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
if (options.Hour is not null || options.Days > 0)
{
    Time.Provider = new SteppedClock(options.Hour is { } hour ? DateTime.Today.AddHours(hour) : DateTimeOffset.Now);
}
int mistakes = 0;
var output = Console.Out;
// Of what the game tells, only trouble matters here.
Console.SetOut(TextWriter.Null);
EngineLog.Written += (level, text) =>
{
    mistakes += level >= LogLevel.Error ? 1 : 0;
    if (level == LogLevel.Warning)
    {
        output.WriteLine(text);
    }
};
Mobu.ClientTemplates.Register();
if (!options.View)
{
    GameContent.Load(options.Language);
}

// Record runs before mistakes is read, so errors logged while filming also give 1.
if (options.File.EndsWith(Film.Ending, StringComparison.OrdinalIgnoreCase))
{
    return Film.Record(options) && mistakes == 0 ? 0 : 1;
}
using var picture = options.View ? LiveGame.Draw(options.Path, options) : options.Path == CreatureWall.Name ? CreatureWall.Draw(options) : options.Sheet ? ContactSheet.Draw(options) : Stage.Draw(options.Path, options);
if (picture is null)
{
    Console.Error.WriteLine($"There is nothing at \"{options.Path}\".");
    // A path ending in a slash gives an empty name, which every path would contain, so the length
    // test below suppresses suggestions.
    string name = Path.GetFileName(options.Path);
    foreach (string similar in new[] { "prefabs", "scenes", "figures", "resources" }.SelectMany(Content.List).Where(path => name.Length > 0 && path.Contains(name, StringComparison.OrdinalIgnoreCase)).Take(10))
    {
        Console.Error.WriteLine($"  But there is {Path.ChangeExtension(similar, null)}");
    }
    return 1;
}
// GetFullPath gives a bare file name such as "a.png" a directory; without it CreateDirectory would
// get an empty string and throw.
Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(options.File))!);
using (var file = File.Create(options.File))
{
    picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
}
return mistakes == 0 ? 0 : 1;
