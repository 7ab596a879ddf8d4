/*
 * Shows the level, the experience and the buttons for growth, and previews what the chosen treats
 * would add. ShowExperience draws the stored state at each fill of the view. ListenToPotions,
 * called from Created, hooks onto the treat popup: each change of the choice runs PreviewXp, which
 * moves previousUpgradeXp towards the new total while ShowFuture draws every step. The preview
 * touches only what is seen; the creature's own experience stays as it is.
 */
using System;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>How the creature grows, and how far the chosen treats would bring it.</summary>
public partial class MobuProfileView
{
    private const float StarterAlpha = .3f, PreviewTime = .5f, FadeOutTime = .3f, FadeInTime = .4f;

    public OpacityGroup xpCanvasGroup;
    public Label xpLabel;
    public Label levelLabel;
    public Label futureLevelLabel;
    public Slider xpSlider;
    public Slider xpFutureSlider;
    public OpacityGroup xpSliderFill;
    public Button buttonLevelInfo;
    public Button buttonAscend;
    public Button buttonUsePotions;
    public Button buttonComingSoon;
    public Label txtComingSoon;
    public Button btnEvolve;
    public Label txtEvolve;
    public SceneObject imgEvolveIcon;
    public NoticeUseXPPotion noticeUseXpPotion;
    public NoticeEvolveMobu noticeEvolveMobu;
    public UseXpPotionPopup useXpPotion;
    public XpCapacityPopup capacityPopup;

    /// <summary>What the preview shows; -1 before there was one.</summary>
    private int previousUpgradeXp = -1;
    /// <summary>
    /// Where the fill was last told to fade to. ShowFillXp compares with it, so that the steps of a
    /// preview don't restart the fade each time.
    /// </summary>
    private bool isFillShown = true;

    /// <summary>
    /// What the level starts at plus the progress within it: a level that starts at 1000 with 250
    /// gained gives 1250.
    /// </summary>
    private int TotalXp => XPService.GetByLevel(mobuData.xp.currentLevel).totalMxp + mobuData.xp.currentXP;

    public void OnClickEvolve() => Utils.ShowMobuEvolution(mobuData, () =>
    {
        // viewData still holds the creature from before it evolved, so it is taken from the store
        // again.
        viewData.mobuData = GameServerAPI.MobusData.Find(mobuData.PackedId);
        FillViewData(viewData);
    });

    public void OnClickTreats() => useXpPotion.Toggle();

    public void OnClickAscend()
    {
        if (mobuData.IsKavri())
        {
            Platform.OpenAddress(HttpConstants.Current.mxp.urlAscendMobu.Replace("{id}", mobuData.id.ToString(CultureInfo.InvariantCulture)));
        }
    }

    private void ShowExperience()
    {
        var (xp, isStarter, isEnabled) = (mobuData.xp, mobuData.IsStarter(), HttpConstants.Current.common.enableXPPotionUpgade);
        levelLabel.SafeText(isStarter ? "" : I2L.SafeGet("level_number").Replace("{number}", xp.currentLevel.ToString(CultureInfo.InvariantCulture)));
        (xpCanvasGroup.Alpha, xpCanvasGroup.Interactable, xpCanvasGroup.BlocksHits) = (isStarter ? StarterAlpha : 1, !isStarter, !isStarter);
        noticeUseXpPotion.Setup(mobuData);
        noticeEvolveMobu.Setup(mobuData);
        var takesTreats = !isStarter && isEnabled && !xp.ascendable;
        if (!takesTreats)
        {
            // The player may have opened it for another creature.
            useXpPotion.SafeActive(false);
        }
        useXpPotion.Setup(mobuData);
        capacityPopup.Setup(mobuData);
        // Of the three buttons exactly one shows: coming soon for starters or while the feature is
        // off, else ascend when the creature is ascendable, else the treats.
        buttonAscend.SafeActive(!isStarter && isEnabled && xp.ascendable);
        buttonUsePotions.SafeActive(takesTreats);
        buttonComingSoon.SafeActive(isStarter || !isEnabled);
        txtComingSoon.SafeText(I2L.SafeGet(isStarter ? "starter_needs_no_treats" : "coming_soon"));
        buttonLevelInfo.SafeActive(!isStarter);
        var isGrown = UpgradeMobuService.IsFullyAwaken(mobuData.BodyStage);
        txtEvolve.SafeText(I2L.SafeGet(isGrown ? "evolved" : "evolve_button"));
        imgEvolveIcon.SafeActive(!isGrown);
        futureLevelLabel.SafeActive(false);
        // Where no more experience is needed this is 0; Part then gives a full bar, and the label
        // is hidden.
        var next = XPService.GetByLevel(xp.currentLevel).nextLevelMxp;
        xpSlider.SafeValue(Part(xp.currentXP, next));
        xpLabel.SafeText($"{xp.currentXP.Format()} / {next.Format()}");
        xpLabel.SafeActive(next > 0);
    }

    private void ListenToPotions()
    {
        // The preview starts from the present total, not from where that of another creature
        // ended.
        useXpPotion.OnBeforeShow.Add(this, () => previousUpgradeXp = TotalXp);
        useXpPotion.OnShowed.Add(this, () => xpFutureSlider.SafeActive(true));
        useXpPotion.OnHided.Add(this, () =>
        {
            // A preview that still runs would take the bar away again.
            Tweens.Kill(xpFutureSlider);
            futureLevelLabel.SafeActive(false);
            xpFutureSlider.SafeActive(false);
            ShowFillXp(true);
            previousUpgradeXp = TotalXp;
        });
        useXpPotion.OnUsePotionChanged.Add(this, PreviewXp);
        xpFutureSlider.SafeActive(false);
    }

    private void PreviewXp(int increase)
    {
        // Counted from the stored total, not from the last preview: at 1250, a choice worth 300
        // and then 500 aims at 1550 and then 1750.
        var target = TotalXp + increase;
        // The running preview ends first, as both would write previousUpgradeXp. The new one goes
        // on from the value reached so far.
        Tweens.Kill(xpFutureSlider);
        // The slider as owner is what lets Tweens.Kill find this preview, here and when the popup
        // hides.
        Tweens.To(() => previousUpgradeXp, ShowFuture, target, PreviewTime).SetOwner(xpFutureSlider);
        var future = LevelAt(target).mobuLevel;
        futureLevelLabel.SafeText(future);
        futureLevelLabel.SafeActive(future != mobuData.xp.currentLevel);
    }

    /// <summary>Treats bring it no further than to its next ascension.</summary>
    private MobuLevelInfo LevelAt(int total)
    {
        // If the next gate is level 10, a total that would reach level 12 gives the row of level
        // 10.
        var (level, gate) = (XPService.GetByTotalXP(total), XPService.GetGate(mobuData.xp.currentLevel));
        return level.mobuLevel > gate.mobuLevel ? gate : level;
    }

    private void ShowFuture(int total)
    {
        var row = LevelAt(total);
        // Beyond a gate the rest can exceed what the row needs, say 1000 of 400; Part clamps that
        // to a full bar.
        xpFutureSlider.SafeValue(Part(total - row.totalMxp, row.nextLevelMxp));
        previousUpgradeXp = total;
        // On another level the future bar counts from that level's start, so the present fill
        // would no longer compare with it.
        ShowFillXp(row.mobuLevel == mobuData.xp.currentLevel);
    }

    /// <summary>The present bar makes room for that of a new level.</summary>
    private void ShowFillXp(bool isShown)
    {
        if (isShown != isFillShown)
        {
            isFillShown = isShown;
            Tweens.Kill(xpSliderFill);
            xpSliderFill.TweenAlpha(isShown ? 1 : 0, isShown ? FadeInTime : FadeOutTime);
        }
    }

    /// <summary>
    /// The cast keeps the fraction: 250 of 1000 gives .25, where whole numbers would give 0.
    /// </summary>
    private static float Part(int value, int whole) => whole > 0 ? Math.Clamp((float)value / whole, 0, 1) : 1;
}
