/*
 * Holds and draws one sort mode with its direction, for an entry of the sort dropdown. The
 * direction lives in the arrow's X scale alone, so sortDown reads back what was last drawn: 1 is
 * down, -1 is up.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>One way to sort creatures.</summary>
public class SortMobuItem : Component
{
    public Button button;
    public Label text;

    /// <summary>Mirrored while the order goes up.</summary>
    public Transform arrowDown;
    public Face imgBackground;

    [NotInTemplate] public MobuSortMode sortMode { get; private set; }

    [NotInTemplate]
    public bool sortDown
    {
        get => arrowDown.LocalScale.X > 0;
        set => arrowDown.LocalScale = ArrowScale(value);
    }

    public static Vector3 ArrowScale(bool isDown) => new(isDown ? 1 : -1, 1, 1);

    public void Setup(MobuSortMode mode, bool down, FaceStyle background)
    {
        (sortMode, sortDown) = (mode, down);
        text.SafeText(mode);
        // Without a style the entry keeps the background it has.
        if (!imgBackground.IsMissing() && background != null)
        {
            imgBackground.Style = background;
        }
    }
}
