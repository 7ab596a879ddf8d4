/*
 * Show applies one of two opacities to the listed graphics and the optional group. It runs on
 * creation, on OnToggleChange, and whenever Update finds that the toggle no longer matches
 * _isToggleOn.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

/// <summary>Gives pictures another opacity while a toggle is on.</summary>
public class AlphaChangeByToggle : Component
{
    public Toggle toggle;
    public MyToggle myToggle;
    public float activeAlpha;
    public float inactiveAlpha;
    public List<Graphic> listGraphicsToChangeAlpha = [];
    public OpacityGroup canvasGroup;

    private bool _isToggleOn;

    /// <summary>
    /// A present myToggle wins over toggle; with neither, the state counts as off.
    /// </summary>
    private bool IsOn => myToggle.OrNull()?.isOn ?? toggle.OrNull()?.IsOn ?? false;

    /// <summary>
    /// The argument is ignored, because Show reads the toggle itself.
    /// </summary>
    public void OnToggleChange(bool isOn) => Show();

    protected override void Created() => Show();

    protected override void Update()
    {
        if (IsOn != _isToggleOn)
        {
            Show();
        }
    }

    private void Show()
    {
        _isToggleOn = IsOn;
        var alpha = _isToggleOn ? activeAlpha : inactiveAlpha;
        listGraphicsToChangeAlpha.ForEach(graphic => graphic.SafeAlpha(alpha));
        if (!canvasGroup.IsMissing())
        {
            canvasGroup.Alpha = alpha;
        }
    }
}
