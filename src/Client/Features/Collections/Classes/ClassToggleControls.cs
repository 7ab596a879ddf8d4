using System;
using System.Collections.Generic;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>The tabs of a collection: everything, what belongs to no class, and each class. One of them is always chosen.</summary>
public class ClassToggleControls
{
    private readonly VormBehaviourPool _pool;
    private readonly Action<ClassToggleControl> _onAction;

    /// <summary>In the order of the tabs.</summary>
    private readonly List<ClassToggleControl> _controls = [];

    /// <param name="onAction">Gets the tab that the player has chosen.</param>
    public ClassToggleControls(VormBehaviourPool pool, Action<ClassToggleControl> onAction)
    {
        (_pool, _onAction) = (pool, onAction);
        InitControls();
        SetActiveControl(ClassToggleControl.kAllId, notify: false);
    }

    public void InitControls()
    {
        int[] ids = [ClassToggleControl.kAllId, (int)MobuClass.None, .. GameDefines.MobuClasses.Select(mobuClass => (int)mobuClass)];
        _controls.AddRange(ids.Select(id => new ClassToggleControl(_pool.Get<ComponentLinker>(), id, OnToggleChanged)));
    }

    public ClassToggleControl GetControl(int id) => _controls.Find(control => control.Id == id);

    public ClassToggleControl GetActiveControl() => _controls.Find(control => control.Toggle.IsOn);

    public void SetActiveControl(int id, bool notify)
    {
        if (GetControl(id) is { } control)
        {
            SetActiveControl(control, notify);
        }
    }

    public void SetActiveControl(ClassToggleControl chosen, bool notify)
    {
        foreach (var control in _controls)
        {
            control.Toggle.SetQuietly(control == chosen);
            control.Toggle.Interactable = control != chosen;
        }
        if (notify)
        {
            _onAction?.Invoke(chosen);
        }
    }

    public void OnToggleChanged(ClassToggleControl control) => SetActiveControl(control, notify: true);
}
