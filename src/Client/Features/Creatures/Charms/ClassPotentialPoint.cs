using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>How many points there are of a class, as a number and as that many pictures.</summary>
public class ClassPotentialPoint : Component
{
    public Label text;

    /// <summary>The others are copies of it.</summary>
    public Image stackImage;

    /// <summary>One picture is enough, whatever the number.</summary>
    public bool disableStack;

    private readonly List<Image> listStackImage = [];

    public MobuClass Class { get; private set; }

    public int Number { get; private set; }

    /// <summary>One badge for each class, in the order in which classes are shown everywhere.</summary>
    public static void Show(ClassPotentialPoint template, List<ClassPotentialPoint> badges, IReadOnlyDictionary<MobuClass, int> points)
    {
        var order = HttpConstants.Current.home.classesByOrder.ToList();
        Utils.ShowCachedViews(template, points.OrderBy(point => order.IndexOf(point.Key)).ToList(), badges, (badge, point) => badge.Setup(point.Key, point.Value));
    }

    public void Setup(MobuClass mobuClass, int number)
    {
        (Class, Number) = (mobuClass, number);
        text.SafeText(number);
        SetupStack(number);
    }

    public void SetupStack(int count)
    {
        stackImage.Sprite = Class.GetSprite();
        Utils.ShowCachedViews(stackImage, Enumerable.Repeat(stackImage.Sprite, disableStack ? 0 : Math.Max(1, count)).ToList(), listStackImage, (image, sprite) => image.Sprite = sprite);
        stackImage.SafeActive(disableStack);
    }
}
