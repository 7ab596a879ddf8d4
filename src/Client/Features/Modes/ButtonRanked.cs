using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>The player's rank, and how far the next one is.</summary>
public class ButtonRanked : Component
{
    private const float StarTime = .25f;

    public Label tmpRankName;
    public Image imgRank;

    /// <summary>Takes the place of the stars at the highest rank.</summary>
    public SceneObject panelChallenger;
    public Label tmpStar;
    public List<PresetHolder> presetHolders = [];

    /// <summary>What the next rank needs.</summary>
    public Label tmpNextRank;

    // Greet a player who has never won anything.
    public Transform sheep;
    public Transform bubble;

    public void RefreshUI()
    {
        var ranks = Locators.DataSystem.Get<VstarRankInfos>();
        if (Locators.DataSystem.Get<UserRankData>().yourRank is not { } own || ranks.Get(own.rank, own.tier) is not { } row)
        {
            return;
        }
        tmpRankName.SafeText(own.LRankTier());
        imgRank.SetSpriteFromMasterAssetDB(row.image);
        ShowStars(own.vstar - row.vstar, row.requiredToNext);
        tmpStar.SafeText(own.Stars);
        panelChallenger.SafeActive(row.requiredToNext == 0);
        tmpNextRank.SafeText(ranks.Where(next => next.vstar > row.vstar).MinBy(next => next.vstar) is { } next
            ? I2L.stars_to_rank.Replace("{count}", StarsFor(next.vstar - own.vstar).Format()).Replace("{rank}", next.LRankTier())
            : I2L.top_rank_reached);
    }

    protected override void Enabled()
    {
        RefreshUI();
        FirstTime_Check();
    }

    /// <summary>A star that was begun counts as one that is still to win.</summary>
    private static int StarsFor(int points)
    {
        var perStar = Math.Max(HttpConstants.Current.battle.starPerPoint, 1);
        return (points + perStar - 1) / perStar;
    }

    private void ShowStars(int currentStars, int totalStarsNextRank)
    {
        var points = HttpConstants.Current.battle.starPerPoint;
        var (current, total) = points > 0 ? (currentStars / points, totalStarsNextRank / points) : (0, 0);
        // Another rank may have had another row.
        presetHolders.ForEach(preset => preset.Hide());
        presetHolders.Find(preset => preset.IsValid(total))?.Show(current, total);
    }

    private void FirstTime_Check()
    {
        sheep.SafeActive(false);
        bubble.SafeActive(false);
        if (!GameServerAPI.UserItems.HasItem(ItemIds.Exp) && !sheep.IsMissing() && !bubble.IsMissing())
        {
            FirstTime_Animate();
        }
    }

    private void FirstTime_Animate()
    {
        Tweens.Kill(sheep);
        Tweens.Kill(bubble);
        sheep.AnchoredPosition = new(-300, -55);
        sheep.SafeActive(true);
        sheep.TweenAnchored(new Vector2(-203, -83), .5f).SetEase(Ease.OutSine).SetDelay(.5f).OnComplete(() =>
        {
            bubble.AnchoredPosition = bubble.AnchoredPosition with { Y = -265 };
            bubble.SafeActive(true);
            bubble.TweenAnchoredY(-255, 1).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.Yoyo);
        });
    }

    /// <summary>A row of stars that can show any number that divides it evenly.</summary>
    public sealed class PresetHolder
    {
        /// <summary>One for each place. The first child of each is the mark of a star that has been won.</summary>
        public List<SceneObject> holders = [];

        public bool IsValid(int total) => total > 1 && holders.Count >= total && (holders.Count - 1) % (total - 1) == 0;

        public void Show(int current, int total)
        {
            var step = (holders.Count - 1) / (total - 1);
            holders[0].Parent.Active = true;
            for (var i = 0; i < holders.Count; i++)
            {
                holders[i].Active = i % step == 0;
                if (holders[i].Active)
                {
                    Fill(holders[i].Transform.Children[0], i / step < current);
                }
            }
        }

        public void Hide()
        {
            if (holders.Count > 0)
            {
                holders[0].Parent.Active = false;
            }
        }

        private static void Fill(Transform mark, bool isFilled)
        {
            if (isFilled && !mark.Owner.Active)
            {
                Tweens.Kill(mark);
                mark.LocalScale = Vector3.Zero;
                mark.TweenScale(1, StarTime);
            }
            mark.Owner.Active = isFilled;
        }
    }
}
