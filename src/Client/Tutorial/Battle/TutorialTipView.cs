/*
 * Keeps a list of steps with tips and shows them in two ways: a panel with the ready ones as one
 * text, and an alert that floats the unseen ones one after another. Setup fills the list and
 * starts the routine ShowAlert, which looks through it frame by frame; OnStepStart and
 * OnStepFinish change the flags that both ways read. readyShow lets a tip into the panel, and
 * isShown keeps it out of the alert.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>The corner in which the player finds again what he was told in a battle. A new tip floats there once.</summary>
public class TutorialTipView : Component
{
    private const double FadeTime = .3;

    public SceneObject viewHolder;
    public SceneObject alertBadge;
    public SceneObject tipsPanel;
    public Label txtAlertMessage;
    public OpacityGroup alertMessage;
    public Label txtTip;
    public float alertFloatingTime = 5;

    private List<TutorialTipData> _tipDatas = [];

    public bool IsShowingPnl => tipsPanel.Active;

    public void Setup(BattleTutorialConfig config, bool isReplayTutorial)
    {
        Hide();
        // Without a config the view just stays hidden, and no alert routine is started.
        if (config == null)
        {
            return;
        }
        txtTip.SafeText("");
        viewHolder.SafeActive(true);
        alertMessage.Alpha = 0;
        alertBadge.SafeActive(false);
        _tipDatas = GetPreviousTutorialTipDatas(config);
        // In a replay the steps are listed beforehand, not ready but already seen. Those that the
        // player passes over thus reach the panel without floating, while OnStepFinish clears
        // isShown for one that he finishes.
        if (isReplayTutorial)
        {
            _tipDatas.AddRange(config.steps.Select(step => new TutorialTipData { step = step, isShown = true }));
        }
        viewHolder.SafeActive(_tipDatas.Exists(data => data.readyShow));
        UpdateTipsTxt();
        Run(ShowAlert());
    }

    public void OnStepStart(TutorialStep step)
    {
        HideTutorialTipPnl();
        UpdateReadyOldStepTips(step);
    }

    public void OnStepFinish(TutorialStep step)
    {
        if (step.tips.Count == 0)
        {
            return;
        }
        viewHolder.SafeActive(true);
        UpdateReadyOldStepTips(step);
        // Found in a replay, where Setup has listed the step; otherwise it is added now. Either
        // way the flags set below send it through the alert.
        var data = _tipDatas.Find(data => data.step == step);
        if (data == null)
        {
            _tipDatas.Add(data = new() { step = step });
        }
        (data.readyShow, data.isShown) = (true, false);
        // With the panel open no badge has to call the player to it.
        alertBadge.SafeActive(!IsShowingPnl && _tipDatas.Exists(data => data.WillShow()));
        UpdateTipsTxt();
    }

    public void ShowTutorialTipPnl()
    {
        alertBadge.SafeActive(false);
        tipsPanel.SafeActive(true);
        // Opening the panel counts as reading: ShowAlert breaks off the tip that floats and passes
        // over the others.
        _tipDatas.Where(data => data.readyShow).ToList().ForEach(data => data.isShown = true);
    }

    public void HideTutorialTipPnl() => tipsPanel.SafeActive(false);

    public void Hide()
    {
        HideTutorialTipPnl();
        viewHolder.SafeActive(false);
    }

    protected override void Created() => Hide();

    /// <summary>In a lesson no other key does anything.</summary>
    protected override void Update()
    {
        // While a popup is open, Escape leaves the panel alone.
        if (IsShowingPnl && Input.IsPressed(Key.Escape) && UIManager.GetTopView(LayerType.Popup) == null)
        {
            HideTutorialTipPnl();
        }
    }

    /// <summary>Tips of earlier battles can be read, but are no news.</summary>
    private static List<TutorialTipData> GetPreviousTutorialTipDatas(BattleTutorialConfig config) => (config.unlockTipTutorials ?? [])
        .Select(key => BattleTutorialManager.GetTutorialConfig(key))
        .Where(earlier => earlier != null && earlier.tutorialId != config.tutorialId)
        .SelectMany(earlier => earlier.steps)
        .Where(step => step.tips.Count > 0)
        .Select(step => new TutorialTipData { step = step, readyShow = true, isShown = true })
        .ToList();

    /// <summary>
    /// When the step with index 3 starts, listed steps with a lower index become ready. isShown
    /// isn't touched, so those already seen don't float again.
    /// </summary>
    private void UpdateReadyOldStepTips(TutorialStep step) =>
        _tipDatas.Where(data => data.step.index < step.index).ToList().ForEach(data => data.readyShow = true);

    private void UpdateTipsTxt()
    {
        var text = new StringBuilder();
        // Steps with the same tip2L share one heading, placed where it first occurs: A, B, A gives
        // both tips under A, then B.
        foreach (var group in _tipDatas.Where(data => data.readyShow && data.GetTips().Count > 0).GroupBy(data => data.step.tip2L))
        {
            // Each tip ends its own line, so this second break leaves an empty line between
            // groups.
            text.Append(text.Length > 0 ? "\n" : "");
            text.Append(string.IsNullOrEmpty(group.Key) ? "" : $"<size=18><color=#2B1F52>{group.Key}</color></size>\n");
            text.AppendJoin("", group.SelectMany(data => data.GetTips()).Select(tip => tip + "\n"));
        }
        txtTip.SafeText(text.ToString());
    }

    private IEnumerator ShowAlert()
    {
        while (true)
        {
            if (_tipDatas.Find(data => data.WillShow()) is not { } next)
            {
                yield return null;
                continue;
            }
            foreach (var tip in next.GetTips())
            {
                txtAlertMessage.SafeText(tip);
                alertMessage.TweenAlpha(1, FadeTime);
                // The delay counts from now, fading in included: at 5 seconds the tip is gone
                // after about 5.3.
                var fading = alertMessage.TweenAlpha(0, FadeTime).SetDelay(alertFloatingTime);
                yield return new WaitUntil(() => !fading.IsActive || next.isShown);
                fading.Kill();
                if (next.isShown)
                {
                    break;
                }
            }
            alertMessage.Alpha = 0;
            // Without this the search would find the same step again and float it forever.
            next.isShown = true;
            yield return null;
        }
    }

    /// <summary>The tips of one step.</summary>
    public class TutorialTipData
    {
        public TutorialStep step;
        public bool readyShow;
        public bool isShown;

        /// <summary>
        /// Empty texts are left out here, so a step can have entries in tips and still never float.
        /// </summary>
        public List<string> GetTips() => step.tips2L.Where(tip => !string.IsNullOrEmpty(tip)).ToList();

        public bool WillShow() => readyShow && !isShown && GetTips().Count > 0;
    }
}
