using System;
using Engine;

namespace Mobu;

public static partial class Utils
{
    /// <summary>What follows "-name" on the command line; the last one counts, and none is empty. It may be secret: never log it.</summary>
    public static string GetArg(string name)
    {
        var arguments = Platform.Arguments;
        return arguments.SafeGet(Array.LastIndexOf(arguments, "-" + name) is var at and >= 0 ? at + 1 : -1) ?? "";
    }

    public static bool GetArg(string name, out string value) => (value = GetArg(name)).IsOk();

    /// <summary>Whether "-name" stands on the command line.</summary>
    public static bool HasArg(string name) => Array.IndexOf(Platform.Arguments, "-" + name) >= 0;

    /// <summary>The folder that the services keep for this kind of system.</summary>
    public static string GetPlatform() => Platform.Name == "Windows" ? "StandaloneWindows64" : "StandaloneOSX";
}
