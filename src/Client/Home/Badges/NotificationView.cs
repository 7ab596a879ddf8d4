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

    protected override void Enabled()
    {
        Follow(true);
        CheckNotify();
    }

    protected override void Disabled() => Follow(false);

    /// <summary>Starts or ends listening to what the mark is about. It does so only while it can be seen.</summary>
    protected virtual void Follow(bool isFollowing)
    {
    }

    protected void FollowState<T>(bool isFollowing)
        where T : ResponseData
    {
        if (isFollowing)
        {
            GameServerAPI.RegisterStateChangeEvent<T>(OnStateChanged);
        }
        else
        {
            GameServerAPI.UnregisterStateChangeEvent<T>(OnStateChanged);
        }
    }

    /// <summary>Sets the count.</summary>
    protected abstract void DoCheckNotify();

    /// <summary>Shows the result.</summary>
    protected virtual void OnCheckedNotify()
    {
    }

    private void OnStateChanged<T>(T old, T now) => CheckNotify();
}

/// <summary>A dot that is there while something waits.</summary>
public abstract class NotificationBadge : NotificationView
{
    [InTemplate] private SceneObject _badge;

    protected override void OnCheckedNotify() => _badge.SafeActive(IsShow);
}

/// <summary>A mark with the number of things that wait.</summary>
public abstract class NotificationBadgeCount : NotificationView
{
    [InTemplate] private SceneObject _badge;
    [InTemplate] private Label _txtNumber;
    [InTemplate] private int _showLimitCount = 99;

    protected override void OnCheckedNotify()
    {
        _txtNumber.SafeText(Math.Min(Count, _showLimitCount));
        _badge.SafeActive(IsShow);
    }
}
