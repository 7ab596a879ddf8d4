/*
 * Runs the reveal as a small state machine held in animState. OnBeforeShow fills the cells, hides
 * them and shakes the lantern; then SpawnItems calls Open and lets the cells fly to the places
 * from GetItemTargetPositions, and Finish lifts the best one out. A tap before the end kills the
 * running sequence and jumps to the final state, while a single tap after it closes the view.
 * Hiding the view runs the caller's onHide.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>
/// Reveals what a craft made: a lantern shakes and bursts, and the things fly out of its light. The best one shines last.
/// A click skips ahead.
/// </summary>
public class CraftingRewardsView : BaseUIView
{
    private const float Shake = .3f, Burst = .25f, Fade = .25f, BestScale = 1.16f;

    public Transform lantern;
    public Image lanternImage;
    public Image rays;

    /// <summary>Unfolds behind the best thing.</summary>
    public Image burst;

    /// <summary>Fall when all is there.</summary>
    public SceneObject scraps;
    public OpacityGroup canvasGroupButtonClose;
    public Transform tfContent;
    public ItemView itemTemplate;
    public int maxItemPerLine = 5;
    public float horizontalSpacing = 208;
    public float verticalSpacing = 240;
    public float delayTimePerItem = .12f;
    public float itemTransitionTime = .3f;

    private readonly List<ItemView> cells = [];
    private ViewData viewData = new();
    private AnimState animState;

    private enum AnimState
    {
        Rolling,
        SpawningItems,
        Done,
    }

    public override Opening Opening => new(LayerType.Panel);

    public class ViewData
    {
        public List<UserItem> items = [];
        public Action onHide;
    }

    /// <summary>In even rows around the middle.</summary>
    public List<Vector2> GetItemTargetPositions(int total)
    {
        // Takes the fewest rows that keep to maxItemPerLine, or 4 rows, however wide, if none
        // does. With 7 items and a limit of 5, one row would hold 7, so two rows of 4 and 3 are
        // used.
        const int mostRows = 4;
        var rows = Enumerable.Range(1, mostRows).FirstOrDefault(lines => PerRow(lines) <= maxItemPerLine, mostRows);
        var perRow = PerRow(rows);
        // Counts the rows that are really filled, which can be fewer than chosen: 9 items with a
        // limit of 2 fall back to 4 rows, yet 3 per row fill only 3. Two rows at a spacing of 240
        // lie at 120 and -120.
        var top = ((total + perRow - 1) / perRow - 1) * .5f * verticalSpacing;
        return Enumerable.Range(0, total).Select(i =>
        {
            var row = i / perRow;
            // The last row may be shorter and is centred by its own count: 3 items at a spacing of
            // 208 stand at -208, 0 and 208.
            var inRow = Math.Min(perRow, total - (perRow * row));
            return new Vector2(((i % perRow) - ((inRow - 1) * .5f)) * horizontalSpacing, top - (verticalSpacing * row));
        }).ToList();

        // At least 1, so that a total of 0 does not lead to a division by zero.
        int PerRow(int lines) => Math.Max(1, (total + lines - 1) / lines);
    }

    public void OnUserTap()
    {
        if (animState == AnimState.Done)
        {
            // A double click skips ahead, too, and what it brought is still to be seen.
            if (!Pointer.IsDoubleClick)
            {
                Close();
            }
            return;
        }
        // Stops the running sequence first, or its call to SpawnItems or Finish would still come
        // after this jump to the end.
        Tweens.Kill(this);
        // Once the items are flying, Open has already run; a second run would play its sound and
        // punch the lantern again.
        if (animState == AnimState.Rolling)
        {
            Open();
        }
        var positions = GetItemTargetPositions(cells.Count);
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].SafeActive(true);
            (cells[i].Transform.AnchoredPosition, cells[i].Transform.LocalScale) = (positions[i], Vector3.One);
        }
        Finish();
    }

    public void Close() => HideAndDestroy();

    protected override void OnBeforeShow(object initData)
    {
        viewData = (ViewData)initData;
        animState = AnimState.Rolling;
        canvasGroupButtonClose.Alpha = 0;
        rays.SafeActive(false);
        burst.SafeActive(false);
        scraps.SafeActive(false);
        Utils.ShowCachedViews(itemTemplate, viewData.items, cells, (cell, item) =>
        {
            cell.Setup(item);
            // Cells are kept for reuse, so the old handler goes first; otherwise one click could
            // count as several taps.
            cell.OnClicked.RemoveAll();
            cell.OnClicked.Add(_ => OnUserTap());
            cell.tmpQuantity.SafeActive(item.quantity > 1);
        });
        cells.ForEach(cell => cell.SafeActive(false));
        tfContent.LocalScale = new(cells.Count > maxItemPerLine ? .8f : 1);
        var sequence = Tweens.Sequence(this);
        // Three pairs of swings and the way back make 7 steps of .15, so SpawnItems comes after
        // 1.05.
        foreach (var strength in new[] { 5, 9, 14 })
        {
            sequence.Append(lantern.TweenRotation(new(0, 0, strength), Shake / 2)).Append(lantern.TweenRotation(new(0, 0, -strength), Shake / 2));
        }
        sequence.Append(lantern.TweenRotation(default, Shake / 2)).Call(SpawnItems);
    }

    protected override void OnHided()
    {
        Tweens.Kill(this);
        viewData.onHide?.Invoke();
    }

    private void SpawnItems()
    {
        Open();
        var sequence = Tweens.Sequence(this);
        var positions = GetItemTargetPositions(cells.Count);
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            cell.SafeActive(true);
            (cell.Transform.AnchoredPosition, cell.Transform.LocalScale) = (default, default);
            // Flights overlap: with .12 between starts and .3 of flight, the third cell leaves at
            // .24 and lands at .54.
            sequence.Insert(delayTimePerItem * i, cell.Transform.TweenAnchored(positions[i], itemTransitionTime));
            sequence.Insert(delayTimePerItem * i, cell.Transform.TweenScale(1, itemTransitionTime).SetEase(Ease.OutBack));
        }
        sequence.Call(Finish);
    }

    /// <summary>The light takes the colour of the best thing in it.</summary>
    private void Open()
    {
        animState = AnimState.SpawningItems;
        lantern.LocalRotation = Quaternion.Identity;
        lanternImage.SetSpriteFromMasterAssetDB("craft/master-open");
        lantern.PunchScale(new(.2f), Burst);
        if (cells.Count > maxItemPerLine)
        {
            lantern.TweenAnchored(lantern.AnchoredPosition + new Vector2(0, lantern.Size.Y * 1.5f), itemTransitionTime);
        }
        // Rarity is compared by its enum value. Max throws on an empty list, so there must be at
        // least one item.
        var best = viewData.items.Max(RarityOf);
        AudioManager.instance.PlaySfxSound($"craft_{best}".ToLowerInvariant());
        rays.SafeActive(best != Rarity.Common);
        rays.SafeColor(Color.Parse(best switch
        {
            Rarity.Mystic => "#D9A8FF",
            Rarity.Epic => "#8FDDF7",
            _ => "#C9EE7A",
        }));
    }

    private void Finish()
    {
        animState = AnimState.Done;
        canvasGroupButtonClose.TweenAlpha(1, Fade);
        scraps.SafeActive(true);
        // The cells already rest at their targets here, so the burst can take over the position of
        // the best one. Among equals the first wins.
        var best = cells.MaxBy(cell => RarityOf(cell.userItem));
        if (RarityOf(best.userItem) == Rarity.Common)
        {
            return;
        }
        best.Transform.MoveLast();
        best.Transform.TweenScale(BestScale, Burst).SetEase(Ease.OutBack);
        burst.SafeActive(true);
        burst.SafeSprite(Pictures.Find($"craft/burst-{RarityOf(best.userItem)}"));
        (burst.Transform.AnchoredPosition, burst.Transform.LocalScale) = (best.Transform.AnchoredPosition, default);
        burst.Transform.TweenScale(1, Burst).SetEase(Ease.OutBack);
    }

    private static Rarity RarityOf(UserItem item) => item.Item()?.rarity ?? Rarity.Common;
}
