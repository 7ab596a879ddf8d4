/*
 * Shows the progress of the start, smoothed twice. Percentage sets the goal, InstallerView.Update
 * eases _uiPercent towards it and hands that to LoadingBar.SetProcess, and the bar's own Update
 * climbs there in limited steps.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>How far the start has come.</summary>
public class InstallerView : BaseUIView
{
    public override Opening Opening => new(LayerType.Popup);

    private const float Pace = 4;

    public LoadingBar downloadProgress;
    public Label textTitle;
    public Label textDescription;
    public Label textSize;

    private float _percent;
    private float _uiPercent;

    /// <summary>From 0 to 1.</summary>
    public float Percentage
    {
        get => _percent;
        set => _percent = Math.Clamp(value, 0, 1);
    }

    public string title { set => textTitle.SafeText(value); }

    public string description { set => textDescription.SafeText(value); }

    public string size { set => textSize.SafeText(value); }

    protected override void Update()
    {
        // Closes a share of the gap: a frame of 0.1 s covers 40 %, so from 0 towards 1 it reaches
        // 0.4, then 0.64. The clamp keeps a long frame from overshooting.
        _uiPercent += (_percent - _uiPercent) * Math.Clamp(Pace * Time.Delta, 0, 1);
        downloadProgress.SetProcess(_uiPercent);
    }
}

/// <summary>Never jumps ahead, however fast the work is.</summary>
public class LoadingBar : Component
{
    private const float kProgressSpeed = 1 / 30f;

    public Slider fillProcessBar;
    public Label processText;

    private float _currentProgress;
    private float _targetProgress;

    public void SetProcess(float progress) => _targetProgress = progress;

    protected override void Update()
    {
        // Climbs by 1/30 per frame, whatever the frame's length, so a full bar takes at least 30
        // frames. A lower target takes hold at once.
        _currentProgress = Math.Min(_currentProgress + kProgressSpeed, _targetProgress);
        fillProcessBar.SafeValue(_currentProgress);
        processText.SafeText($"{(int)(_currentProgress * 100)}%");
    }
}
