/*
 * Pairs toasts that carry one sentence with the views that write it into a label. Classes with no
 * body of their own still matter: the manager picks template and cached view by the exact type of
 * the data, so each type can have its own look. A click runs from the view's OnClickButton through
 * Click to the listeners of OnClick.
 */
using System;
using Engine;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>A toast with one sentence.</summary>
public abstract class MessageToast : ToastData
{
    protected MessageToast(string message, float duration) => (Message, Duration) = (message, duration);

    public string Message { get; }
}

/// <summary>What just happened, in most places of the game.</summary>
public class NotificationToast(string message, float duration) : MessageToast(message, duration);

public class CompletedToast(string message, float duration) : MessageToast(message, duration);

/// <summary>
/// Duration comes first here and in SimpleToast, but second in NotificationToast and
/// CompletedToast.
/// </summary>
public class PopupToast(float duration, string message) : MessageToast(message, duration);

public class SimpleToast(float duration, string message) : MessageToast(message, duration);

/// <summary>A toast that answers to a click, and stays until its time is up.</summary>
public class ClickableToast : MessageToast
{
    /// <summary>
    /// A null onClick adds no listener, and Click then does nothing.
    /// </summary>
    public ClickableToast(float duration, string message, Action<ClickableToast> onClick)
        : base(message, duration) => OnClick += onClick;

    public event Action<ClickableToast> OnClick;

    internal void Click() => OnClick?.Invoke(this);
}

public abstract class MessageToastView<T> : ToastViewBase<T>
    where T : MessageToast
{
    public Label txtMessage;

    protected override void OnFilledData() => txtMessage.SafeText(data.Message);
}

public class NotificationToastView : MessageToastView<NotificationToast>;

public class CompletedToastView : MessageToastView<CompletedToast>;

public class PopupToastView : MessageToastView<PopupToast>;

public class SimpleToastView : MessageToastView<SimpleToast>;

public class ClickableToastView : MessageToastView<ClickableToast>
{
    /// <summary>
    /// A view is used again for later toasts, so the click goes to the one it was last filled with.
    /// </summary>
    public void OnClickButton() => data.Click();
}
