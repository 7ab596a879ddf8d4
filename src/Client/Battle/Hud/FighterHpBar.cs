/*
 * Shows a fighter's health and shield and moves both smoothly to new values. SetInfo sets
 * everything at once for a new fighter; after that, battle events that match fighterId lead to
 * UpdateHP and UpdateShield, which set the targets. Update carries the two smooth numbers forward
 * frame by frame and hands the results to SetHpProcess and ShowShield, which skip a value that is
 * already shown. While fighterId is empty no event gets through, and only direct calls change the
 * bar.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>
/// The health of a fighter, with its shield, statuses and intents. A bar without a fighter shows what it is told, as
/// that of a whole team.
/// </summary>
public partial class FighterHpBar : Component, IPointerDown, IPointerUp
{
    private const float GlideTime = .5f;
    private const float LostStays = 1;
    private const float FadeTime = .15f;
    private const float BobHeight = 3;
    private const float BobTime = .6f;

    public Transform root;
    public OpacityGroup group;

    /// <summary>Health as it is, and behind it what was lost a moment ago.</summary>
    public Slider hpSlider;
    public Slider hpSliderDelay;

    /// <summary>High, middle and low: one of them is seen.</summary>
    public List<Face> healthFills = [];
    public Label hpText;
    public Label percentText;
    public bool showMaxHP;
    public Image shieldImage;
    public Label shieldText;
    public ShieldDecorateController shieldMoves;

    private readonly SmoothNumber hpSmoothValue = new();
    private readonly SmoothNumber shieldSmoothValue = new();
    private int maxHp;
    /// <summary>
    /// -1 lies below any real fraction, so SetHpProcess takes the next one as the first and moves
    /// both sliders at once.
    /// </summary>
    private float lastHpAmount = -1;
    /// <summary>
    /// -1 differs from 0, so the first ShowShield(0) still sets the text and hides the image.
    /// </summary>
    private int shownShield = -1;

    /// <summary>The colours between two fractions of the full health.</summary>
    public readonly record struct ColorRange(float from, float to, Color fromColor, Color toColor);

    [NotInTemplate] public string fighterId { get; set; }

    /// <summary>Nothing glides here from the fighter that was shown before.</summary>
    public void SetInfo(string theFighterId, int hp, int theMaxHp)
    {
        (fighterId, maxHp, lastHpAmount) = (theFighterId, System.Math.Max(hp, theMaxHp), -1);
        hpSmoothValue.ForceValue(hp);
        shieldSmoothValue.ForceValue(0);
        ShowHp(hp);
        SetHpProcess(FractionOf(hp));
        ShowShield(0);
    }

    public void Fade(float alpha)
    {
        if (!group.IsMissing())
        {
            // A fade still running would pull the same alpha towards its old goal.
            Tweens.Kill(group);
            group.TweenAlpha(alpha, FadeTime);
        }
    }

    /// <summary>The number jumps, the bar glides after it.</summary>
    public void UpdateHP(int hp, int theMaxHp)
    {
        // Stored ahead of the check, since ShowHp and the frames of the glide divide by it.
        maxHp = theMaxHp;
        if (hp == hpSmoothValue.targetValue)
        {
            return;
        }
        hpSmoothValue.SetValue(hp, GlideTime);
        ShowHp(hp);
    }

    public void UpdateShield(int shield)
    {
        // The target, not the gliding value: a drop from 5 to 3 counts as a loss even while the
        // number is still climbing from 0 to 5.
        var before = shieldSmoothValue.targetValue;
        if (shield == before)
        {
            return;
        }
        shieldSmoothValue.SetValue(shield, GlideTime);
        if (shieldMoves.IsMissing())
        {
            return;
        }
        if (shield > before)
        {
            shieldMoves.ShieldUp();
        }
        else if (shield > 0)
        {
            shieldMoves.ShieldDown();
        }
        else
        {
            shieldMoves.ShieldBroken();
        }
    }

    protected override void Created()
    {
        shieldImage.SafeActive(false);
        if (!intentHolder.IsMissing())
        {
            intentHolder.TweenLocalBy(new(0, BobHeight, 0), BobTime).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.Yoyo);
        }
        Listen<SetMobuHPParam>(told => told.fighterId, told => UpdateHP(told.hp, told.maxHp));
        Listen<SetCharacterShieldParam>(told => told.fighterId, told => UpdateShield(told.val));
        Listen<SetAllBuffsParam>(told => told.fighterId, told => ShowStatuses(told.statuses));
        Listen<SetAllIntentsParam>(told => told.fighterId, told => ShowIntents(told.intents));
    }

    protected override void Update()
    {
        if (!hpSmoothValue.isDone)
        {
            // Double time brings health to its target sooner than the shield, though both are
            // given GlideTime.
            hpSmoothValue.OnUpdate(Time.Delta * 2);
            SetHpProcess(FractionOf(hpSmoothValue.currentValue));
        }
        if (!shieldSmoothValue.isDone)
        {
            shieldSmoothValue.OnUpdate(Time.Delta);
            ShowShield(shieldSmoothValue.currentValue);
        }
    }

    /// <summary>
    /// The cast comes before the division, which in whole numbers would cut 53 / 100 to 0. Without
    /// a full health the bar is empty.
    /// </summary>
    private float FractionOf(int hp) => maxHp > 0 ? (float)hp / maxHp : 0;

    private void ShowHp(int hp)
    {
        hpText.SafeText(showMaxHP ? $"{hp}/{maxHp}" : $"{hp}");
        // In this order: 53 of 100 would be 52 % else.
        percentText.SafeText($"{(maxHp > 0 ? (int)(hp * 100f / maxHp) : 0)}%");
    }

    private void ShowShield(int shield)
    {
        if (shield != shownShield)
        {
            shownShield = shield;
            shieldText.SafeText($"{shield}");
            shieldImage.SafeActive(shield > 0);
        }
    }

    private void Listen<T>(System.Func<T, string> fighter, System.Action<T> react) => BattleEvents.On<T>(this, told =>
    {
        if (!string.IsNullOrEmpty(fighterId) && fighter(told) == fighterId)
        {
            react(told);
        }
    });

    private void SetHpProcess(float fraction)
    {
        if (fraction == lastHpAmount)
        {
            return;
        }
        if (lastHpAmount < 0)
        {
            hpSliderDelay.SafeValue(fraction);
        }
        else
        {
            // Each step of a glide books its own call, so the back slider repeats the whole glide
            // LostStays seconds later.
            Runner.RunAfterSeconds(LostStays, () => hpSliderDelay.SafeValue(fraction), this);
        }
        lastHpAmount = fraction;
        hpSlider.SafeValue(fraction);
        // Exactly half counts as middle and exactly a quarter as low: 50 of 100 gives 1, 25 of 100
        // gives 2. At 0 no fill is seen.
        var shown = fraction > .5f ? 0 : fraction > .25f ? 1 : 2;
        for (var i = 0; i < healthFills.Count; i++)
        {
            healthFills[i].SafeActive(i == shown && fraction > 0);
        }
    }
}
