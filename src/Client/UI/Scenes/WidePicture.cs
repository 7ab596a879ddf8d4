using System;
using Engine;

namespace Mobu;

/// <summary>A picture that grows in windows wider or taller than it was drawn for, so that none has black sides.</summary>
public class WidePicture : Component
{
    public Transform picture;

    protected override void Created() => RectChanged();

    protected override void RectChanged()
    {
        if (!picture.IsMissing())
        {
            var parts = Transform.Size / picture.Size;
            picture.LocalScale = new(Math.Max(1, Math.Max(parts.X, parts.Y)));
        }
    }
}
