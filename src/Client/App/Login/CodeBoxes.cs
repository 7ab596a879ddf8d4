using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Shows each letter of a field in a box of its own.</summary>
public class CodeBoxes : Component
{
    public InputField input;
    public List<Label> letters = [];

    protected override void LateUpdate()
    {
        for (var i = 0; i < letters.Count; i++)
        {
            letters[i].Text = i < input.Text.Length ? input.Text[i].ToString() : "";
        }
    }
}
