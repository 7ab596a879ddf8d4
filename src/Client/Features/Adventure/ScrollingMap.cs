using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Home.RoguelikePVE;

/// <summary>A piece of the way with places for lanterns, and stones between them that light up.</summary>
public class ScrollingMapPage : Component
{
    private const float LightTime = .6f;

    public Image way;
    public List<Transform> points = [];

    /// <param name="end">How far the stones are lit, in units from the page's left edge.</param>
    /// <param name="start">Where they began to be, a moment ago.</param>
    public void Light(float start, float end)
    {
        way.FillAmount = start / Transform.Size.X;
        if (start != end)
        {
            Tweens.To(() => way.FillAmount, value => way.FillAmount = value, end / Transform.Size.X, LightTime).SetOwner(this);
        }
    }
}

/// <summary>The pages of a level beside each other, as many as its lanterns need.</summary>
public class ScrollingMap : Component
{
    private const int MostPages = 20;

    public List<ScrollingMapPage> pageTemplates = [];

    private readonly List<ScrollingMapPage> pages = [];

    /// <summary>The places for so many lanterns, in their order. The last page may have some more.</summary>
    public List<Transform> CreateAchors(int nodes)
    {
        pageTemplates.ForEach(template => template.Owner.Active = false);
        pages.ForEach(page => page.Owner.Destroy());
        pages.Clear();
        float width = 0;
        for (var left = nodes; left > 0 && pages.Count < MostPages; left -= pages[^1].points.Count)
        {
            var page = pageTemplates[pages.Count % pageTemplates.Count].Owner.Copy(Owner).Get<ScrollingMapPage>();
            page.Owner.Active = true;
            page.Transform.AnchoredPosition = page.Transform.AnchoredPosition with { X = width };
            width += page.Transform.Size.X;
            pages.Add(page);
        }
        Transform.SetWidth(width);
        return pages.SelectMany(page => page.points).ToList();
    }

    /// <summary>Lights the stones up to a place; those behind the place before have just caught fire.</summary>
    public void LightUpTo(float before, float place)
    {
        foreach (var page in pages)
        {
            var (left, width) = (page.Transform.AnchoredPosition.X, page.Transform.Size.X);
            page.Light(float.Clamp(before - left, 0, width), float.Clamp(place - left, 0, width));
        }
    }
}
