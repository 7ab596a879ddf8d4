/*
 * Steps the label on its own object through one, two, three and no dots, half a second each, by a
 * coroutine that starts whenever the component is enabled.
 */
using System.Collections;
using Engine;

namespace Mobu;

/// <summary>One, two, three dots behind a text, over and over.</summary>
public class LoadingDot : Component
{
    private const float Step = .5f;

    private static readonly string[] _dots = [".", "..", "...", ""];

    [NotInTemplate] public Label text;

    protected override void Created() => text = Get<Label>();

    protected override void Enabled() => Run(Count());

    private IEnumerator Count()
    {
        for (var i = 0; ; i = (i + 1) % _dots.Length)
        {
            text.SafeText(_dots[i]);
            yield return new WaitSeconds(Step);
        }
    }
}
