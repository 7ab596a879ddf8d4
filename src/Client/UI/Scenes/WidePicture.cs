using System;
using Engine;

namespace Mobu;

/// <summary>A picture that grows in windows wider than it was drawn for, so that none has black sides.</summary>
public class WidePicture : Component
{
    public Transform picture;

    protected override void Created() => RectChanged();

    protected override void RectChanged()
    {
        if (!picture.IsMissing())
        {
            picture.LocalScale = new(Math.Max(1, Transform.Size.X / picture.Size.X));
        }
    }
}
