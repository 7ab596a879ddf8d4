/*
 * Shows a win, lose or draw banner when a battle ends and tells the caller when it closes.
 * ShowPopup packs the result and the callback into ViewData, OnBeforeShow unpacks them, hides the
 * parts and picks the sound, and OnShown starts two coroutines side by side: one reveals the
 * banner, the other counts down and hides the view.
 */
using System.Collections;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A banner for the end of a battle of the adventure. It goes by itself.</summary>
public class GameOverRoguelike : BaseUIView
{
    private const float BannerDelay = .1f;
    private const int Seconds = 9;

    private LinkerView _widgets;
    private BattleResult battleResult;
    private Action closeCallback;

    public sealed record ViewData(BattleResult battleResult, Action closeCallback);

    private LinkerView Widgets => _widgets ??= new(Get<ComponentLinker>());

    public static void ShowPopup(BattleResult battleResult, Action closeCallback) =>
        UIManager.Open(UINames.Dialog.GameOver_Roguelike, new ViewData(battleResult, closeCallback));

    protected override void OnBeforeShow(object initData)
    {
        (battleResult, closeCallback) = (ViewData)initData;
        // Locked until Countdown frees it after its first second, so that an early tap can't close
        // the banner unseen.
        Widgets.btnHide.Interactable = false;
        foreach (var part in new[] { Widgets.countdown, Widgets.bannerWin, Widgets.bannerLose, Widgets.bannerDraw })
        {
            part.SafeActive(false);
        }
        // Whatever is neither a loss nor a win counts as a draw, and ShowAnim chooses the banner
        // by the same rule.
        AudioManager.instance.PlayMusic(
            battleResult.type switch
            {
                BattleResultType.Lose => "sfx/defeat",
                BattleResultType.Win => "sfx/victory",
                _ => "sfx/draw",
            },
            false);
    }

    protected override void OnShown()
    {
        Run(ShowAnim(battleResult.type));
        Run(Countdown(Seconds));
    }

    protected override void OnBeforeHide()
    {
        // Cleared before the call, so that a second hide, even one that the callback itself
        // causes, can't report the end twice.
        var tell = closeCallback;
        closeCallback = null;
        tell?.Invoke();
    }

    private IEnumerator ShowAnim(BattleResultType type)
    {
        yield return new WaitSeconds(BannerDelay);
        var banner = type switch
        {
            BattleResultType.Lose => Widgets.bannerLose,
            BattleResultType.Win => Widgets.bannerWin,
            _ => Widgets.bannerDraw,
        };
        banner.SafeActive(true);
    }

    private IEnumerator Countdown(int seconds)
    {
        // With 9 seconds the count runs from 9 down to 1 after this first second, so the view
        // hides itself about 10 seconds after it is shown.
        yield return new WaitSeconds(1);
        Widgets.btnHide.Interactable = true;
        Widgets.countdown.SafeActive(true);
        HourglassMotion.Start(Widgets.imgTimer.Transform);
        for (; seconds > 0; seconds--)
        {
            Widgets.txtCountdown.SafeText(ExtensionUtils.GetTimeLeft(seconds));
            yield return new WaitSeconds(1);
        }
        Hide();
    }

    /// <summary>The widgets by their places in the template.</summary>
    public sealed class LinkerView(ComponentLinker linker)
    {
        public SceneObject bannerWin => linker.UnsafeGet<SceneObject>(0);

        public SceneObject bannerLose => linker.UnsafeGet<SceneObject>(1);

        public SceneObject bannerDraw => linker.UnsafeGet<SceneObject>(2);

        public Label txtCountdown => linker.UnsafeGet<Label>(3);

        public Graphic imgTimer => linker.UnsafeGet<Graphic>(4);

        public SceneObject countdown => linker.UnsafeGet<SceneObject>(5);

        public Button btnHide => linker.UnsafeGet<Button>(6);
    }
}
