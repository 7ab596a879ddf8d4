/*
 * Counts down to the end of a maintenance. Show takes the remaining seconds once from the UTC
 * clock, Update subtracts the real time passed since then and calls back when nothing is left.
 */
using Engine;

namespace Mobu;

/// <summary>The servers rest: why, and for how long.</summary>
public class MaintenancePopup : Component
{
    public Label textMessage;
    public Label textRemain;

    private int _beginRemainTime;
    private double _beginTime;
    private Action _onTimerEnd;

    public void Show(long from, long to, string message, Action timerEndCallback)
    {
        Owner.Active = true;
        _onTimerEnd = timerEndCallback;
        textMessage.SafeText(message);
        _beginRemainTime = (int)(to - Time.UtcNow.ToUnixTimeS());
        _beginTime = Time.RealNow;
    }

    public void Hide() => Owner.Active = false;

    protected override void Update()
    {
        var remaining = (int)(_beginRemainTime - (Time.RealNow - _beginTime));
        if (remaining > 0)
        {
            textRemain.SafeText(ExtensionUtils.GetTimeLeft(remaining));
            return;
        }
        // Cleared before the call: later frames come here too and must not call again, and a
        // callback that calls Show keeps the new one.
        var callback = _onTimerEnd;
        _onTimerEnd = null;
        callback?.Invoke();
        textRemain.SafeText("");
    }
}
