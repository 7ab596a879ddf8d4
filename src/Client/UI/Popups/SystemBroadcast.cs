/*
 * Plays text messages one at a time. ShowBroadcast only fills a queue with copies of the prefab
 * item; Update waits while the current item fades, then destroys it and runs the next, or hides
 * the view when the queue is empty. An item lowers its own alpha and clears IsFading at its end,
 * which is the sign the view waits for.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace UIManagement.Helper;

public class BroadCastItemData
{
    /// <summary>Seconds.</summary>
    public float duration = 3;
    public string message;
}

public class BroadCastTextItemData : BroadCastItemData;

/// <summary>A message that fades away.</summary>
public class BroadcastTextItem : Component
{
    public Label txtMessage;

    private BroadCastItemData _data;
    private double _beginTime;

    public bool IsFading { get; private set; }

    public void Init(BroadCastItemData data)
    {
        _data = data;
        txtMessage.Text = data.message ?? "";
        // Queued items wait inactive, so that they don't show before Run.
        Owner.Active = false;
    }

    public void Run()
    {
        IsFading = true;
        _beginTime = Time.RealNow;
        Owner.Active = true;
        txtMessage.Alpha = 0;
    }

    protected override void Update()
    {
        if (!IsFading)
        {
            return;
        }
        var left = _data.duration - (float)(Time.RealNow - _beginTime);
        // With a duration of 3, one second in, 2 are left and alpha is .67. A duration of zero
        // avoids the division and ends at the first Update.
        txtMessage.Alpha = _data.duration > 0 ? Math.Clamp(left / _data.duration, 0, 1) : 0;
        IsFading = left > 0;
    }
}

/// <summary>Shows messages one after the other and closes itself after the last.</summary>
public class SystemBroadcast : BaseUIView
{
    public BroadcastTextItem prefabItem;
    public Transform container;

    private readonly Queue<BroadcastTextItem> _items = [];
    private BroadcastTextItem _currentItem;

    public void ShowBroadcast(string message, float duration = 3, int loopTime = 1) =>
        ShowBroadcast(new BroadCastTextItemData { message = message, duration = duration }, loopTime);

    public void ShowBroadcast(BroadCastItemData data, int loopTime = 1)
    {
        // Zero or less still shows the message once. The copies share one data object.
        for (var i = 0; i < Math.Max(1, loopTime); i++)
        {
            var item = prefabItem.Owner.Copy(container.Owner).Get<BroadcastTextItem>();
            item.Init(data);
            _items.Enqueue(item);
        }
    }

    protected override void Enabled() => prefabItem.Owner.Active = false;

    protected override void Update()
    {
        if (_currentItem is { IsFading: true })
        {
            return;
        }
        _currentItem?.Owner.Destroy();
        // An empty queue sets _currentItem to null, so the item destroyed above is not touched
        // again.
        if (_items.TryDequeue(out _currentItem))
        {
            _currentItem.Run();
        }
        else
        {
            Hide(ViewTransitionType.FadeOut);
        }
    }
}
