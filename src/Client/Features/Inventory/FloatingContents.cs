using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>A few of the things that a pack may hold. They float in an arc around its object, not in step.</summary>
public class FloatingContents : Component
{
    private const float Lift = 6, Pace = 1.8f;

    public Image thing;
    public int most = 3;
    public float radius = 100;

    /// <summary>From one to the next, in degrees.</summary>
    public float step = 30;

    /// <summary>How far they lean outwards; 1 is as far as the arc does.</summary>
    public float lean = .75f;

    private readonly List<Image> things = [];
    private int count;

    /// <summary>Of many, some from the whole range are taken.</summary>
    public void Show(IReadOnlyList<ItemInfo> items)
    {
        count = Math.Min(most, items.Count);
        var shown = Enumerable.Range(0, count).Select(i => items[i * items.Count / count]).ToList();
        Utils.ShowCachedViews(thing, shown, things, static (image, item) => UIHelper.LoadSpriteAsync(image, item.image));
        Place();
    }

    protected override void Update() => Place();

    private void Place()
    {
        for (var i = 0; i < count; i++)
        {
            var angle = (i - ((count - 1) * .5f)) * step;
            var (x, y) = MathF.SinCos(angle * (MathF.PI / 180));
            things[i].Transform.AnchoredPosition = new(x * radius, (y * radius) + (Lift * MathF.Sin((float)(Time.Now * Pace % Math.Tau) + (i * .7f))));
            things[i].Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -angle * lean * (MathF.PI / 180));
        }
    }
}
