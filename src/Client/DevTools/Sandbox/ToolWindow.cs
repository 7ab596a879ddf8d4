using System.Globalization;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Sandbox;

/// <summary>A developer's window. It opens at the right of the one that called it, and closes with it.</summary>
public abstract class ToolWindow : BaseUIView
{
    private const float Gap = 16;

    /// <summary>The sheet; the view itself fills the screen.</summary>
    public Transform window;

    private ToolWindow opener;
    private System.Numerics.Vector2 corner;

    public override bool StandsBeside => true;

    /// <summary>Reads it with the separators that numbers are shown with. Nothing else is a number.</summary>
    public static bool TryRead(string text, out int number) =>
        int.TryParse(text, NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.CurrentCulture, out number);

    protected static void MarkWrong(Component field, bool isWrong) =>
        field.Get<Face>().Style = Theme.Current.Face(isWrong ? "tool-wrong" : field is MassSelection ? "tool-select" : "tool-field");

    protected override void Created() => corner = window.AnchoredPosition;

    protected override void OnBeforeShow(object initData)
    {
        CloseFollowers();
        opener = layer.GetActiveViews().OfType<ToolWindow>().Where(other => other != this).MaxBy(other => other.Transform.SiblingIndex);
        window.AnchoredPosition = opener == null ? corner : opener.window.AnchoredPosition + new System.Numerics.Vector2(opener.window.Size.X + Gap, 0);
    }

    protected override void OnBeforeHide() => CloseFollowers();

    private void CloseFollowers()
    {
        foreach (var follower in layer.GetActiveViews().OfType<ToolWindow>().Where(other => other.opener == this).ToList())
        {
            follower.Hide();
        }
    }
}
