/*
 * Checks by pixels how a Face draws its states and what it does to the objects on it. The face
 * covers y 100 to 150, with 4 lines of edge below, on a black ground.
 */
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class FaceTests
{
    private static readonly FaceStyle Button = new()
    {
        Fill = Paper.Parse("#FF0000 #0000FF"), Edge = Color.Parse("#00FF00"), Thickness = 4, Corner = 0, Ink = Color.Parse("#3A1538"),
    };

    [Fact]
    public void StatesMoveTheFaceAndRecolourWhatLiesOnIt()
    {
        using var host = new Host();
        var face = Stage.Put<Face>(Stage.NewCanvas(), 100, 100, 200, 50);
        face.Style = Button;
        var label = Stage.Put<Label>(face.Owner, 0, 0, 200, 50);
        label.Color = Button.Ink;
        var dot = Stage.Put<Image>(face.Owner, 10, 10, 4, 4);
        host.Step();
        Assert.Equal("FF0000", host.ColorAt(150, 102));
        Assert.Equal("0000FF", host.ColorAt(150, 148));
        Assert.Equal("00FF00", host.ColorAt(150, 152));
        Assert.Equal("000000", host.ColorAt(150, 155));

        // Pressing moves the face down by 4 - 1 = 3 lines, so it covers 103 to 153 and leaves the
        // edge one line at 153. The dot, at 110 to 114 before, now reaches 117 and covers y 116.
        face.State = FaceState.Pressed;
        host.Step(.1);
        // Down by the thickness, but for one line of the edge, with all that lies on it.
        Assert.Equal("000000", host.ColorAt(150, 101));
        Assert.Equal("00FF00", host.ColorAt(150, 153));
        Assert.Equal("FFFFFF", host.ColorAt(112, 116));

        face.State = FaceState.Off;
        host.Step(.2);
        Assert.Equal("3A3066", host.ColorAt(150, 125));
        // The label, which wears the ink of the style, is recoloured, while the white dot keeps
        // its colour. Going back to Normal restores the ink without a step.
        Assert.NotEqual(Button.Ink, label.Color);
        Assert.Equal(Color.White, dot.Color);

        face.State = FaceState.Normal;
        Assert.Equal(Button.Ink, label.Color);
    }
}
