using System.Collections.Generic;
using System.Globalization;
using Core;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>What the screen tells of the battle as a whole: turn, clock, wave, and the buttons around it.</summary>
public class BattleHud : Component
{
    private const float BarGone = 180;
    private const float BarTime = .6f;
    private const float WaveSwing = 2;
    private const float SwingTime = .3f;

    public TopTurnIndicator topTurnIndicator;
    public CenterTurnIndicator centerTurnIndicator;
    public ClockView clockView;

    /// <summary>Hangs on the sign of the turn.</summary>
    public Transform waveSign;
    public Label gphWaveNumber;
    public Transform navigationBar;
    public Button optionButton;
    public Button lunarTributeButton;
    public SceneObject freeLunartribute;
    public BattleReplayLayer replayLayer;
    public List<Button> chatButtons = [];
    public List<Button> historyButtons = [];
    public TutorialTipView tips;

    [NotInTemplate] public BattleController controller;

    public void ShowMenu() => UIManager.Open(UINames.Battle.InGameMenu);

    public void ShowHistory() => BattleEvents.Post(new ShowHistory());

    public void KeepCards() => controller.casting.LunarTributeClick();

    public void SetTurnNumber(uint turn) => topTurnIndicator.OrNull()?.SetTurnNumber(turn);

    public void SetCurrentTurn(int player, bool isOwn)
    {
        topTurnIndicator.OrNull()?.SetCurrentTurn(isOwn);
        centerTurnIndicator.OrNull()?.SetCurrentTurn(player, isOwn);
    }

    /// <summary>For somebody who only watches, no turn is his own. The names are long, and say enough.</summary>
    public void NameTurns(string left, string right)
    {
        foreach (var (label, name) in new[] { (topTurnIndicator.ownSign, left), (topTurnIndicator.foeSign, right), (centerTurnIndicator.ownText, left), (centerTurnIndicator.foeText, right) })
        {
            // Else the usual words come back as soon as the label is seen.
            if (label.OrNull()?.Get<GPH_Localized>() is { } usual)
            {
                usual.SetKey("");
                usual.Destroy();
            }
            label.SafeText(TextTags.Escape(name));
        }
    }

    /// <summary>More energy a turn than before is told when the player's turn begins.</summary>
    public void CheckEnergyBonus(int player, int energyPerTurn) => centerTurnIndicator.OrNull()?.CheckEnergyBonus(player, energyPerTurn);

    public void CheckCardBonus(int player, int cards) => centerTurnIndicator.OrNull()?.CheckCardBonus(player, cards);

    public void ShowWave(BattleState state)
    {
        waveSign.SafeActive(state.PveNodeId.IsSome && state.TotalChimeraWave != 0);
        gphWaveNumber.SafeText(I2L.battle_wave
            .Replace("{current}", (state.ChimeraWaveNumber + 1).ToString(CultureInfo.InvariantCulture))
            .Replace("{total}", state.TotalChimeraWave.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>The sign swings until it hangs still again.</summary>
    public void ShowNextWave(BattleState state)
    {
        ShowWave(state);
        var swing = Tweens.Sequence(waveSign);
        foreach (var degrees in new[] { -WaveSwing, WaveSwing, -WaveSwing / 2, WaveSwing / 2, 0 })
        {
            swing.Append(waveSign.TweenRotation(new(0, 0, degrees), SwingTime).SetEase(Ease.InOutSine));
        }
    }

    /// <summary>Whether the viewing player may keep cards now, and whether the next one is free.</summary>
    public void ShowLunarTribute(bool isOn, bool isFree)
    {
        lunarTributeButton.SafeInteractable(isOn);
        freeLunartribute.SafeActive(isFree);
    }

    /// <summary>The battle is over: what can't be used any more leaves the screen.</summary>
    public void Leave()
    {
        navigationBar.OrNull()?.TweenAnchoredY(BarGone, BarTime);
        optionButton.SafeActive(false);
        lunarTributeButton.SafeActive(false);
        chatButtons.ForEach(button => button.SafeActive(false));
        historyButtons.ForEach(button => button.SafeActive(false));
    }
}
