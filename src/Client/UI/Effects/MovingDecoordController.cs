using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Lets a repeating pattern drift behind a screen. It starts over where the pattern repeats.</summary>
public class MovingDecoordController : Component
{
    private const float Speed = 30;

    /// <summary>What the screen shows of the pattern.</summary>
    private static readonly Vector2 _window = new(1495, 841);

    public Transform rootRT;
    public Vector2 dir;
    public Vector2 modular;

    protected override void Created()
    {
        dir = Vector2.Normalize(new(1, 3));
        modular = rootRT.Size - _window;
    }

    protected override void Update()
    {
        var place = rootRT.AnchoredPosition + dir * Time.Delta * Speed;
        rootRT.AnchoredPosition = new(Wrap(place.X, modular.X), Wrap(place.Y, modular.Y));
    }

    private static float Wrap(float value, float round) => value >= round ? value - round : value < 0 ? value + round : value;
}
