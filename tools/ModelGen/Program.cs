using System;
using System.IO;
using System.Linq;
using Mobu.ModelGen;

// ModelGen client|server <output file> <table>...
try
{
    var types = Tables.Read(args.Skip(2));
    Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(args[1]))!);
    File.WriteAllText(args[1], new Emitter(types, forServer: args[0] == "server").Emit());
    return 0;
}
catch (FormatException error)
{
    // The form that a build shows as its own error.
    Console.Error.WriteLine(error.Message.Replace("): ", "): error MODEL: "));
    return 1;
}
