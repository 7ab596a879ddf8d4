using Engine;

namespace Mobu;

/// <summary>Clicks and looks of buttons that may be missing.</summary>
public static partial class ObjectExtensions
{
    public static void AddClickListener(this Button button, Action action) => button.OrNull()?.Click.Add(action);

    /// <summary>Replaces what code listened with; what the template bound stays.</summary>
    public static void SetClickListener(this Button button, Action action)
    {
        button.OrNull()?.Click.RemoveAll();
        button.AddClickListener(action);
    }

    /// <summary>A button that is off also looks asleep, if it can.</summary>
    public static void SetEnable(this Button button, bool enable)
    {
        button.SafeEnable(enable);
        button.SetGrayscale(enable ? 0 : 1);
    }

    /// <param name="percent">From 0, full colour, to 1.</param>
    public static void SetGrayscale(this Button button, float percent) => button.SafeGetComponent<UIGrayScale>()?.SetGrayscaleForce(percent);
}
