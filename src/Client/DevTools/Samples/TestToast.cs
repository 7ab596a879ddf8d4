/*
 * Queues sample toasts of three kinds and, two seconds after the start, sets the manager's maximum
 * to three. One static counter numbers the messages, so the numbers run on across the kinds and
 * across instances.
 */
using System;
using System.Collections;
using Engine;
using Mobu.Toast.Core;
using Mobu.Toast.Tovren;

/// <summary>For developers: tries the toasts out.</summary>
public class TestToast : Component
{
    private const int MostToasts = 3;

    private static int s_count = 1;

    public void ShowPopup() => ToastManager.Queue(new PopupToast(4, $"Message {s_count++}"), typeof(PopupContainer));

    /// <summary>
    /// NextSingle gives 0 up to but not including 1, so the first argument starts at 1 and stays
    /// below 4: 0.5 gives 2.5.
    /// </summary>
    public void ShowSimple() => ToastManager.Queue(new SimpleToast(1 + 3 * Random.Shared.NextSingle(), $"Message {s_count++}"));

    public void ShowClickable() => ToastManager.Queue(new ClickableToast(3, $"Click me! {s_count++}", clicked =>
        ToastManager.Queue(new SimpleToast(2, "You click to: " + clicked.Message))));

    protected override void Start() => Run(LimitToasts());

    private static IEnumerator LimitToasts()
    {
        yield return new WaitSeconds(2);
        ToastManager.SetMaxToast(MostToasts);
    }
}
