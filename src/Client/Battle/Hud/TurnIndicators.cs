/*
 * Announces each new turn with a banner that slides across, and keeps the turn and round at the
 * top. For the banner, CheckEnergyBonus and CheckCardBonus note the latest values of each player,
 * and SetCurrentTurn then shows what that player has gained and uses the gain up. The checks for a
 * turn therefore have to come before its SetCurrentTurn.
 */
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>The banner that tells whose turn begins, and what is new in it.</summary>
public class CenterTurnIndicator : Component
{
    private const float ComeTime = .25f;
    private const float StayTime = .9f;
    private const float GoTime = .2f;
    private const float Way = 900;

    public SceneObject ownBanner;
    public SceneObject foeBanner;
    public Label ownText;
    public Label foeText;
    public SceneObject objBonusEnergy;
    public SceneObject objExtraCard;
    public Label txtBonusEnergy;
    public Label txtExtraCard;

    private readonly Dictionary<int, CompareValue> dictCompareEnergy = [];
    private readonly Dictionary<int, CompareValue> dictCompareCard = [];

    /// <summary>What was told last of a player, and what holds now.</summary>
    private sealed class CompareValue
    {
        public int oldValue;
        public int newValue;

        /// <summary>Only growth is worth telling, and each only once.</summary>
        public int TakeGain()
        {
            var gain = newValue - oldValue;
            // The highest value told stays the mark: with 4 known, a fall to 2 gives no gain, and
            // neither does the return to 4, but 5 then gives 1.
            oldValue = System.Math.Max(oldValue, newValue);
            return System.Math.Max(gain, 0);
        }
    }

    public void CheckEnergyBonus(int player, int energy) => Compare(dictCompareEnergy, player, energy);

    public void CheckCardBonus(int player, int cards) => Compare(dictCompareCard, player, cards);

    /// <summary>Comes in from the side of who is on, and leaves again.</summary>
    public void SetCurrentTurn(int player, bool isOwn)
    {
        ShowBonus(player);
        ownBanner.SafeActive(isOwn);
        foeBanner.SafeActive(!isOwn);
        Owner.Active = true;
        // The own banner comes from the left, at -900, and leaves to the right; the foe's goes the
        // other way.
        var side = isOwn ? -1 : 1;
        // The sequence of the turn before would otherwise go on moving the banner, and hide it in
        // the middle of this one.
        Tweens.Kill(this);
        Transform.AnchoredPosition = Transform.AnchoredPosition with { X = side * Way };
        Tweens.Sequence(this)
            .Append(Transform.TweenAnchoredX(0, ComeTime).SetEase(Ease.OutCubic))
            .Wait(StayTime)
            .Append(Transform.TweenAnchoredX(-side * Way, GoTime).SetEase(Ease.InCubic))
            .OnComplete(Hide);
    }

    public void Hide() => Owner.Active = false;

    private static void Compare(Dictionary<int, CompareValue> values, int player, int value)
    {
        if (!values.TryGetValue(player, out var known))
        {
            values[player] = known = new();
        }
        // Only the last value before the turn counts: from 3, being told 5 and then 4 makes a gain
        // of 1.
        known.newValue = value;
        // 0 stands for nothing known yet, so the first value becomes the mark and isn't announced
        // as a gain.
        if (known.oldValue == 0)
        {
            known.oldValue = value;
        }
    }

    private void ShowBonus(int player)
    {
        // A player of whom nothing was told has no entry and gains 0, which hides the sign.
        var energy = dictCompareEnergy.GetValueOrDefault(player)?.TakeGain() ?? 0;
        var cards = dictCompareCard.GetValueOrDefault(player)?.TakeGain() ?? 0;
        objBonusEnergy.SafeActive(energy > 0);
        objExtraCard.SafeActive(cards > 0);
        txtBonusEnergy.SafeText($"+{energy}");
        txtExtraCard.SafeText(I2L.new_turn_gain_extra_card.Replace("{number}", cards.ToString(CultureInfo.InvariantCulture)));
    }
}

/// <summary>The sign at the top: whose turn it is, and which.</summary>
public class TopTurnIndicator : Component
{
    public Label ownSign;
    public Label foeSign;
    public Label turnText;
    public Label roundText;

    public void SetCurrentTurn(bool isOwn)
    {
        ownSign.SafeActive(isOwn);
        foeSign.SafeActive(!isOwn);
    }

    public void SetTurnNumber(uint turn)
    {
        var perRound = HttpConstants.Current.battle.turnsPerRound;
        turnText.SafeText(I2L.turn_x.Replace("{x}", turn.ToString(CultureInfo.InvariantCulture)));
        // Without a round length there is no round to show, and the division below would be by
        // zero.
        roundText.SafeActive(perRound > 0);
        if (perRound > 0)
        {
            roundText.SafeText(I2L.round_number.Replace("{number}", ((turn + 1) / perRound).ToString(CultureInfo.InvariantCulture)));
        }
    }
}
