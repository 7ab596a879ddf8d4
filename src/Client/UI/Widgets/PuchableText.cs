using System;
using Engine;

namespace Mobu;

/// <summary>A text that jumps when it changes.</summary>
public partial class PuchableText : Component
{
    public float punch = .4f;
    public float duration = .15f;
    public int vibrato = 1;

    public void SetPunchableText(string text) => throw new NotImplementedException();
}
