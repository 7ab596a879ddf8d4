using System;
using Engine;

namespace Mobu;

public interface INotificationView
{
    bool IsShow { get; }

    void CheckNotify();

    void DoCheckNotify();

    void OnCheckedNotify();
}

/// <summary>A mark that something waits for the player. Each kind counts for itself what there is.</summary>
public abstract class NotificationView : Component, INotificationView
{
    private const double TicksPerSecond = 10_000;

    private int _count;

    /// <summary>Told whenever the count changes, with whether anything waits.</summary>
    public Listeners<bool> OnValueChanged { get; } = new();

    [NotInTemplate] public virtual bool IsShow { get; set; }

    public long CheckedTime { get; private set; }

    [NotInTemplate]
    public int Count
    {
        get => _count;
        set
        {
            var changed = value != _count;
            _count = value;
            IsShow = value > 0;
            if (changed)
            {
                OnValueChanged.Invoke(IsShow);
            }
        }
    }

    public virtual void CheckNotify()
    {
        DoCheckNotify();
        OnCheckedNotify();
        CheckedTime = (long)(Time.RealNow * TicksPerSecond);
    }

    void INotificationView.DoCheckNotify() => DoCheckNotify();

    void INotificationView.OnCheckedNotify() => OnCheckedNotify();

    protected override void Created() => Follow();

    protected override void Enabled() => CheckNotify();

    /// <summary>Signs on to what the mark is about.</summary>
    protected virtual void Follow()
    {
    }

    protected void FollowState<T>()
        where T : ResponseData => GameServerAPI.On<T>(this, (_, _) => CheckIfSeen());

    /// <summary>A mark that is switched off counts when it comes back.</summary>
    protected void CheckIfSeen()
    {
        if (IsRunning)
        {
            CheckNotify();
        }
    }

    /// <summary>Sets the count.</summary>
    protected abstract void DoCheckNotify();

    /// <summary>Shows the result.</summary>
    protected virtual void OnCheckedNotify()
    {
    }
}

/// <summary>A dot that is there while something waits.</summary>
public abstract class NotificationBadge : NotificationView
{
    [InTemplate] private SceneObject _badge;

    protected override void OnCheckedNotify() => _badge.SafeActive(IsShow);
}

/// <summary>The same with the number of things that wait.</summary>
public abstract class NotificationBadgeCount : NotificationBadge
{
    [InTemplate] private Label _txtNumber;
    [InTemplate] private int _showLimitCount = 99;

    protected override void OnCheckedNotify()
    {
        _txtNumber.SafeText(Math.Min(Count, _showLimitCount));
        base.OnCheckedNotify();
    }
}
