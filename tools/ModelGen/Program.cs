using System;
using System.IO;
using System.Linq;
using Mobu.ModelGen;

// ModelGen client|server <output file> <table>...
// ModelGen terms <output file> <list> <English texts>
try
{
    string code = args[0] == "terms"
        ? TermEmitter.Emit(args[2], args[3])
        : new Emitter(Tables.Read(args.Skip(2)), forServer: args[0] == "server").Emit();
    Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(args[1]))!);
    File.WriteAllText(args[1], code);
    return 0;
}
catch (FormatException error)
{
    // The form that a build shows as its own error.
    Console.Error.WriteLine(error.Message.Replace("): ", "): error MODEL: "));
    return 1;
}
