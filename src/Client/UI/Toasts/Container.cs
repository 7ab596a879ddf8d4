/*
 * Keeps the toast views of one screen area in two lists, one for those on show and one for those
 * free to be used again. A caller asks CanShow, takes a free view from Obtain or makes one, passes
 * it to Show and later to Hide. Subclasses add their motion in OnShow and OnHide.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu.Toast.Core;

public interface IContainer
{
    Transform Transform { get; }

    Type Type { get; }

    void SetMaxToast(int amount);

    void Show(IToastView view);

    void Hide(IToastView view);

    IToastView Obtain(Type dataType);

    bool CanShow(IToastData data);
}

/// <summary>A part of the screen in which toasts appear. It keeps their views for the next ones.</summary>
public abstract class Container : Component, IContainer
{
    private readonly List<IToastView> _showingViews = [];
    private readonly List<IToastView> _cachedViews = [];

    public int maxShowingToast = 3;

    public virtual Type Type => GetType();

    /// <summary>
    /// A lower limit removes nothing from the screen; it only holds back new toasts until enough
    /// have gone.
    /// </summary>
    public virtual void SetMaxToast(int amount) => maxShowingToast = amount;

    public virtual void Show(IToastView view)
    {
        view.Transform.SetParent(Transform, keepWorldPlace: false);
        _showingViews.Add(view);
        OnShow(view);
    }

    public virtual void Hide(IToastView view)
    {
        _showingViews.Remove(view);
        _cachedViews.Add(view);
        OnHide(view);
    }

    public virtual IToastView Obtain(Type dataType)
    {
        var index = _cachedViews.FindIndex(view => view.DataType == dataType);
        if (index < 0)
        {
            return null;
        }
        var found = _cachedViews[index];
        // Taken out of the cache, so that one view cannot serve two toasts at once.
        _cachedViews.RemoveAt(index);
        return found;
    }

    public virtual bool CanShow(IToastData data) => _showingViews.Count < maxShowingToast;

    protected abstract void OnShow(IToastView view);

    protected abstract void OnHide(IToastView view);
}
