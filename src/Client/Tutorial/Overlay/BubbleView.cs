using System.Collections;
using Engine;

namespace Mobu.Tutorial;

/// <summary>Words on a sheet beside what they speak of.</summary>
public class BubbleView : Component
{
    private const float Brief = .001f;

    public Label text;

    /// <summary>One tail for each place of the pivot, named after it.</summary>
    public SceneObject triangleParent;

    public void Show(Bubble bubble)
    {
        Show(bubble.pivot, bubble.textI2, bubble.hideAfter);
        bubble.Align(text);
    }

    public void Show(Alignment pivot, string message, float hideAfter)
    {
        StopRoutines();
        Owner.Active = true;
        text.SafeText(message);
        foreach (var tail in triangleParent.Transform.Children)
        {
            tail.Owner.Active = tail.Owner.Name == pivot.ToString();
        }
        if (hideAfter >= Brief)
        {
            Run(HideLater(hideAfter));
        }
    }

    public void Hide() => Owner.Active = false;

    private IEnumerator HideLater(float seconds)
    {
        yield return new WaitSeconds(seconds);
        Hide();
    }
}
