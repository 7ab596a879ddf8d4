using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows each letter of a field in a box of its own.</summary>
public class CodeBoxes : Component
{
    private const double BlinkTime = .53;

    public InputField input;
    public List<Label> letters = [];

    protected override void LateUpdate()
    {
        var caret = input.IsEditing && Time.RealNow % (2 * BlinkTime) < BlinkTime ? "|" : "";
        for (var i = 0; i < letters.Count; i++)
        {
            letters[i].Text = i < input.Text.Length ? input.Text[i].ToString() : i == input.Text.Length ? caret : "";
        }
    }
}
