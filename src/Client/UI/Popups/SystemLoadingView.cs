using System;
using Engine;
using Mobu;

namespace UIManagement.Helper;

/// <summary>A waiting sign that may give up after a while.</summary>
public class SystemLoadingView : BaseUIView
{
    /// <summary>Most answers come sooner, and a sign that only flashes up disturbs.</summary>
    private const double SignDelay = .4;

    public FoldingSheet icon;
    public SceneObject sign;

    private double _beginTime;
    private float _timeOutDuration;
    private Action<BaseUIView> _onComplete;
    private bool _isIconShown;

    public float RotateAngle { get; private set; }

    /// <summary>Since when the player waits, for this answer or for those before it.</summary>
    [NotInTemplate] public double WaitsSince { get; set; }

    public void Init(float timeout, Action<BaseUIView> onLoadingCompleted = null)
    {
        (_timeOutDuration, _onComplete, _beginTime) = (timeout, onLoadingCompleted, Time.RealNow);
        if (timeout <= 0)
        {
            _onComplete?.Invoke(this);
        }
    }

    public void SetRotateAngle(float rotate)
    {
        RotateAngle = rotate % 360;
        if (!icon.IsMissing())
        {
            icon.Phase = RotateAngle / 360;
        }
    }

    public void ShowIcon(bool isShown)
    {
        _isIconShown = isShown;
        // It would lie on the loading bar, which says the same.
        sign.SafeActive(isShown && Time.RealNow - WaitsSince >= SignDelay && UIManager.GetTopViewName(LayerType.Popup) != UINames.Dialog.InstallerView);
    }

    protected override void Update()
    {
        SetRotateAngle(RotateAngle + 360 * Time.UnscaledDelta);
        ShowIcon(_isIconShown);
        if (_timeOutDuration <= 0 || Time.RealNow - _beginTime < _timeOutDuration)
        {
            return;
        }
        _timeOutDuration = 0;
        Hide();
        _onComplete?.Invoke(this);
    }
}
