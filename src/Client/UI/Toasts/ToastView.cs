/*
 * Defines what the manager needs from a toast's visible object: FillData, then Show, and Hide when
 * its time is up, a round that repeats when the view is used again. ToastViewBase ties this to one
 * type of data and passes the calls on to hooks.
 */
using System;
using Engine;

namespace Mobu.Toast.Core;

public interface IToastView
{
    string TemplateName { get; set; }

    SceneObject Owner { get; }

    Transform Transform { get; }

    /// <summary>The toasts that it can show.</summary>
    Type DataType { get; }

    IContainer Container { get; set; }

    void FillData(IToastData toastData);

    void Show();

    void Hide();
}

public abstract class ToastView : Component, IToastView
{
    public virtual string TemplateName { get; set; }

    [NotInTemplate]
    public virtual IContainer Container { get; set; }

    /// <summary>
    /// A view used as a template must override this, since it becomes a dictionary key, which
    /// cannot be null.
    /// </summary>
    public virtual Type DataType => null;

    public virtual void FillData(IToastData toastData)
    {
    }

    public virtual void Show()
    {
    }

    public virtual void Hide()
    {
    }
}

/// <summary>A view of one kind of toast.</summary>
public abstract class ToastViewBase<T> : ToastView
    where T : class, IToastData
{
    protected T data { get; private set; }

    public override Type DataType => typeof(T);

    public override void FillData(IToastData toastData)
    {
        // Throws for another type of toast; the manager avoids that by matching DataType with the
        // data's own type.
        data = (T)toastData;
        OnFilledData();
    }

    public override void Show() => OnShow();

    public override void Hide() => OnHide();

    protected abstract void OnFilledData();

    protected virtual void OnShow()
    {
    }

    protected virtual void OnHide()
    {
    }
}
