using System;
using Engine;

namespace UIManagement;

/// <summary>The base of every screen, panel and popup.</summary>
public partial class BaseUIView : Component
{
    public virtual void Hide() => throw new NotImplementedException();

    protected virtual void OnBeforeShow(object initData)
    {
    }

    protected virtual void OnBeforeHide()
    {
    }

    protected virtual void OnShown()
    {
    }

    protected virtual void OnHided()
    {
    }

    protected virtual void OnFreezingChanged()
    {
    }
}
