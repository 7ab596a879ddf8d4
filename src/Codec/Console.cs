using System;

namespace Plenk;

/// <summary>Where the codec reports data that it skips. The program puts its own log here.</summary>
public static class Console
{
    public static Action<string> Information { get; set; } = System.Console.WriteLine;
    public static Action<string> Error { get; set; } = System.Console.Error.WriteLine;
}
