using System.Runtime.CompilerServices;

namespace Engine;

public enum FaceState { Normal, Hovered, Pressed, Off }

/// <summary>The looks of a style's states: its own ones, or what the normal look makes of them.</summary>
internal static class FaceStates
{
    private static readonly Color OffFill = Color.Parse("#3A3066"), OffRim = Color.Parse("#4A3F7C"), OffInk = Color.Parse("#A99CCB");
    private static readonly ConditionalWeakTable<FaceStyle, FaceStyle[]> Known = [];

    /// <summary>Gives the same object each time, since pictures are kept by it.</summary>
    public static FaceStyle In(this FaceStyle style, FaceState state) =>
        state == FaceState.Normal ? style : Known.GetValue(style, Derive)[(int)state];

    private static FaceStyle[] Derive(FaceStyle normal) =>
    [
        normal,
        normal.Hovered ?? normal with { Fill = normal.Fill * 1.07f, Edge = normal.Edge * 1.07f, Lift = normal.Lift + 2 },
        normal.Pressed ?? (normal.Thickness > 1 ? Press(normal) : normal with { Fill = normal.Fill * .94f }),
        normal.Off ?? normal with
        {
            Fill = new(OffFill), Thickness = 0, Shadow = null, LitLine = Color.Clear, Rim = OffRim, RimWidth = 1.5f, Sunk = 0,
            Ink = OffInk, Ground = Ground.Off,
        },
    ];

    /// <summary>Down to the table, with a last line of its edge left.</summary>
    private static FaceStyle Press(FaceStyle normal) => normal with
    {
        Fill = normal.Fill * .94f,
        Thickness = 1,
        Lift = normal.Lift + 1 - normal.Thickness,
        Shadow = null,
        LitLine = Color.Clear,
        Sunk = .3f,
    };
}
