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
