/*
 * Sums up other marks in one dot and recounts whenever the count of a child changes. Start signs
 * on to the children from the template, AddChild to those that come later, and both recount at
 * once. Subclasses decide in CheckNotifyInChildren how the children's counts become 1 or 0.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A dot that sums up what other marks say.</summary>
public abstract class NotificationViewGroup : NotificationBadge
{
    [InTemplate] protected List<NotificationView> _notifications = [];

    public void AddChild(NotificationView child)
    {
        child.OnValueChanged.Add(OnChildChanged);
        _notifications.Add(child);
        CheckNotify();
    }

    protected override void Start()
    {
        _notifications.ForEach(child => child.OnValueChanged.Add(OnChildChanged));
        CheckNotify();
    }

    protected override void DoCheckNotify() => CheckNotifyInChildren();

    protected abstract void CheckNotifyInChildren();

    private void OnChildChanged(bool isShowing) => CheckNotify();
}

public class NotificationGroupAny : NotificationViewGroup
{
    protected override void CheckNotifyInChildren() => Count = _notifications.Exists(child => child.Count > 0) ? 1 : 0;
}

public class NotificationGroupAll : NotificationViewGroup
{
    /// <summary>
    /// TrueForAll holds for an empty list, so a group without children counts 1 here, while the
    /// other group counts 0.
    /// </summary>
    protected override void CheckNotifyInChildren() => Count = _notifications.TrueForAll(child => child.Count > 0) ? 1 : 0;
}
