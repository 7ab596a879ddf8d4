using System;
using Engine;

namespace Mobu;

/// <summary>The seconds that are left in a turn.</summary>
public class ClockView : Component
{
    /// <summary>The server tells whole seconds, so within a turn one or two seem to come back.</summary>
    private const float Rounding = 2;

    public Label tmpText;

    /// <summary>Full at the start of a turn.</summary>
    public Image ring;
    public Color ringColor = Color.White;
    public Color alertColor = Color.White;

    private float duration;
    private float fullDuration = 1;
    private int durationInt = -1;
    private int alertBelow;

    /// <summary>Gets the new number of whole seconds.</summary>
    public event Action<int> onChanged;

    /// <param name="alertSeconds">From here on it gets urgent; 0 for never.</param>
    public void Restart(float seconds, int alertSeconds)
    {
        if (seconds > duration + Rounding)
        {
            fullDuration = seconds;
        }
        (duration, alertBelow) = (seconds, alertSeconds);
        Show();
    }

    public bool ShouldAlert(int seconds) => alertBelow >= 1 && seconds > 0 && seconds <= alertBelow;

    protected override void FixedUpdate()
    {
        duration -= Time.UnscaledDelta;
        Show();
    }

    private void Show()
    {
        if (!ring.IsMissing())
        {
            ring.FillAmount = Math.Clamp(duration / fullDuration, 0, 1);
        }
        if ((int)duration == durationInt)
        {
            return;
        }
        durationInt = (int)duration;
        tmpText.SafeText(durationInt > 0 ? $"{durationInt}" : "");
        ring.SafeColor(ShouldAlert(durationInt) ? alertColor : ringColor);
        if (ShouldAlert(durationInt))
        {
            AudioManager.instance.PlaySfxSound("countdown");
        }
        onChanged?.Invoke(durationInt);
    }
}
