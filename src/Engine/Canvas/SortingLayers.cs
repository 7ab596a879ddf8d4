using System;

namespace Engine;

/// <summary>Named layers, from the lowest to the highest; they count before a canvas's order.</summary>
public static class SortingLayers
{
    public const string Default = "Default";
    public const string Top = "UI";

    private static readonly string[] Names = [Default, "Object", "Effect", Top];

    public static int IndexOf(string name) => Math.Max(0, Array.IndexOf(Names, name));
}
