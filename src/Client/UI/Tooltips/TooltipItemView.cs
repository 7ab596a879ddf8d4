using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>One bubble of text at a corner, an edge or the middle of its parent.</summary>
public class TooltipItemView : Component
{
    public Label text;
    public Transform background;
    public float padding = 6;

    public void Setup(Alignment anchor, string text)
    {
        this.text.Text = text;
        background.SetHeight(this.text.PreferredHeight + 2 * padding);
        background.AnchorMin = background.AnchorMax = background.Pivot = (AnchorVector.vectors[anchor] + Vector2.One) / 2;
        background.AnchoredPosition = Vector2.Zero;
    }
}
