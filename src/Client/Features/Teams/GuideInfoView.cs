/*
 * Builds a guide page from data rows by copying templates. SetData destroys the groups of the last
 * call, then turns each row, in displayOrder, into up to three groups: pictures, texts and a gap.
 * AddGroup copies the group template and splits its width among the items. The layout is rebuilt
 * once, after the last row.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A page of pictures, texts and gaps, one row below the other.</summary>
public class GuideInfoView : Component
{
    public RowLayout refGroup;
    public Image refItemImage;

    /// <summary>A strip with a text in it. Without a colour of its own it can't be seen.</summary>
    public Image refItemText;
    public LayoutElement refItemSpace;

    private readonly List<RowLayout> listGroups = [];

    protected override void Created() => refGroup.SafeActive(false);

    public void SetData(IEnumerable<GuideDisplayInfo> rows)
    {
        listGroups.ForEach(group => group.Owner.Destroy());
        listGroups.Clear();
        foreach (var row in rows.OrderBy(row => row.displayOrder))
        {
            var (ink, ground) = ColorsOf(row.applyTitle);
            AddGroup(refItemImage, GetIds(row.leftImage, row.centerImage, row.rightImage), (image, address) => image.SetSpriteFromMasterAssetDB(address));
            AddGroup(refItemText, GetIds(row.leftText, row.centerText, row.rightText), (strip, text) =>
            {
                // The first label below the strip gets the text, so the template needs at least
                // one.
                var label = strip.Owner.GetAllBelow<Label>()[0];
                label.SafeText(I2L.SafeGet(text, text));
                // Without two readable colours in the title, label and strip keep those of the
                // template.
                if (ink is { } inkColor)
                {
                    (label.Color, strip.Color) = (inkColor, ground);
                }
            });
            if (int.TryParse(row.verticalSpace, NumberStyles.Integer, CultureInfo.InvariantCulture, out var height))
            {
                // A single blank id makes AddGroup create one item of full width; a height that
                // isn't a whole number gives no gap.
                AddGroup(refItemSpace, [""], (space, _) => space.PreferredHeight = height);
            }
        }
        this.RebuildLayout_ForChildren(Transform);
    }

    /// <summary>
    /// Blank entries are dropped, so a row with only a left and a right picture has two wide items
    /// and no hole in the middle.
    /// </summary>
    private static List<string> GetIds(params string[] ids) => [.. ids.Where(id => !string.IsNullOrWhiteSpace(id))];

    /// <summary>"#FFF6E4,#5A4C9C": the text and the strip behind it. One colour alone does nothing.</summary>
    private static (Color? Ink, Color Strip) ColorsOf(string title) =>
        title?.Split(',') is [var ink, var strip, ..] && Color.TryParse(ink.Trim(), out var text) && Color.TryParse(strip.Trim(), out var ground)
            ? (text, ground)
            : (null, default);

    /// <summary>They share the width of the row.</summary>
    private void AddGroup<T>(T template, List<string> ids, Action<T, string> fill)
        where T : Component
    {
        // Leaves no empty group behind and keeps the division by ids.Count below from a zero.
        if (ids.Count == 0)
        {
            return;
        }
        var group = refGroup.Owner.Copy(refGroup.Transform.Parent.Owner).Get<RowLayout>();
        group.Owner.Active = true;
        listGroups.Add(group);
        // Three items in a group 620 wide with a spacing of 10 get (620 - 20) / 3 = 200 each.
        var width = (group.Transform.Rect.Width - group.Spacing * (ids.Count - 1)) / ids.Count;
        foreach (var id in ids)
        {
            var item = template.Owner.Copy(group.Owner).Get<T>();
            item.Owner.Active = true;
            item.Transform.SizeDelta = item.Transform.SizeDelta with { X = width };
            if (item.Get<LayoutElement>() is { } element)
            {
                element.PreferredWidth = element.MinWidth = width;
            }
            fill(item, id);
        }
    }
}
