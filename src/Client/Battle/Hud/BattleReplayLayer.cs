/*
 * Steers the pause and speed of the battle clock during a replay. Begin has to come first, since
 * it supplies the controller that the button handlers and SetPause use. SetPause ends in
 * ShowSpeed, so pausing or resuming also writes the chosen speed to the clock again.
 */
using System.Globalization;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The bar of a replay: pause, speed, and the way out.</summary>
public class BattleReplayLayer : Component
{
    private static readonly float[] speedList = [.5f, 1, 1.5f, 2, 4, 10];

    public Label speedText;
    public SceneObject playingLayer;
    public SceneObject pausingLayer;

    [NotInTemplate] public BattleController controller;

    /// <summary>
    /// An index into speedList, not a speed: 1 stands for normal speed, and after 10 the button
    /// wraps round to .5.
    /// </summary>
    private int speedStep = 1;

    public void Begin(BattleController battle)
    {
        controller = battle;
        Owner.Active = BattleData.instance.liveMode == LiveMode.Replay;
        BattleEvents.On<ShowingGameOver>(this, _ => Owner.Active = false);
        SetPause(false);
    }

    public void OnPauseButtonClicked() => SetPause(!controller.clock.Paused);

    public void OnSpeedButtonClicked()
    {
        speedStep = (speedStep + 1) % speedList.Length;
        ShowSpeed();
    }

    public void OnQuitButtonClicked()
    {
        var wasPaused = controller.clock.Paused;
        SetPause(true);
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_exit_replay, false, I2L.quit_replay, isYes =>
        {
            // No brings back the state from before the question, while yes lets the clock run even
            // if it was paused.
            SetPause(wasPaused && !isYes);
            if (isYes)
            {
                controller.end.QuitToHome(0, false);
            }
        });
    }

    private void SetPause(bool isPausing)
    {
        controller.clock.Paused = isPausing;
        playingLayer.SafeActive(!isPausing);
        pausingLayer.SafeActive(isPausing);
        ShowSpeed();
    }

    private void ShowSpeed()
    {
        // Outside a replay the layer is inactive, and the speed of the clock is left alone.
        if (Owner.Active)
        {
            controller.clock.Speed = speedList[speedStep];
            speedText.SafeText(string.Create(CultureInfo.InvariantCulture, $"x{speedList[speedStep]}"));
        }
    }
}
