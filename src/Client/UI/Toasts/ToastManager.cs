/*
 * Queues toasts and shows each in a view that is taken from its container's cache or copied from a
 * template. The static methods pass their calls to the single instance, and DoQueue only adds to
 * the waiting list. The Poll coroutine then calls UpdateToasts, which starts waiting toasts
 * through ShowToast and ends those whose time is up. The manager keeps the pairs of data and view,
 * while the containers keep the views and decide whether there is room.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Toast.Core;

public interface IToastManager
{
    void SetMaxShowingToast(int amount);

    void SetMaxShowingToast(int amount, Type containerType);

    void DoQueue(IToastData data);

    void DoLock();

    void DoUnlock();
}

/// <summary>Moves waiting toasts onto the screen while their container has room, and takes them off when their time is up.</summary>
public abstract class ToastManager : Component, IToastManager
{
    private const float PollInterval = .05f;

    /// <summary>
    /// Keyed by the type of toast data that the template's view shows; filled once in Created.
    /// </summary>
    private readonly Dictionary<Type, SceneObject> _templates = [];
    private readonly List<IToastData> _waitingShowDatas = [];
    private readonly List<(IToastData Data, IToastView View)> _showingToasts = [];
    private bool _lockToast;

    /// <summary>The first one takes what names no other.</summary>
    public List<Container> containers = [];
    public int maxShowingToast = 3;

    private static ToastManager s_instance;

    /// <summary>Comes from its template when somebody first has something to say.</summary>
    public static ToastManager Instance
    {
        get
        {
            if (s_instance.IsMissing())
            {
                // Created sets s_instance, so it has to run within this call for the getter to
                // return the new manager.
                Templates.Create("ToastManager");
            }
            return s_instance;
        }
    }

    protected abstract List<SceneObject> ToastViews { get; }

    public static void Queue(IToastData data) => Instance.DoQueue(data);

    public static void Queue(IToastData data, Type containerType)
    {
        data.ContainerType = containerType;
        Instance.DoQueue(data);
    }

    /// <summary>New toasts wait; those on the screen run out.</summary>
    public static void Lock() => Instance.DoLock();

    public static void Unlock() => Instance.DoUnlock();

    public static void SetMaxToast(int amount) => Instance.SetMaxShowingToast(amount);

    public static void SetMaxToast(int amount, Type containerType) => Instance.SetMaxShowingToast(amount, containerType);

    public virtual void SetMaxShowingToast(int amount)
    {
        maxShowingToast = amount;
        containers.ForEach(container => container.SetMaxToast(amount));
    }

    public virtual void SetMaxShowingToast(int amount, Type containerType) => GetContainer(containerType).SetMaxToast(amount);

    public virtual void DoQueue(IToastData data)
    {
        _waitingShowDatas.Add(data);
        Log.Info("Toast", $"Queue toast: {data.GetType().Name}-[{data.SessionId}]");
    }

    public virtual void DoLock() => _lockToast = true;

    public virtual void DoUnlock() => _lockToast = false;

    protected override void Created()
    {
        // A second manager removes itself and leaves at once, so the first keeps the instance and
        // its queue.
        if (!s_instance.IsMissing())
        {
            Owner.Destroy();
            return;
        }
        s_instance = this;
        Owner.KeepAcrossScenes();
        foreach (var template in ToastViews.Where(template => template != null))
        {
            if (template.Get<ToastView>() is { } view)
            {
                // If two templates show the same type of data, the later one in the list wins.
                _templates[view.DataType] = template;
            }
        }
        // Replaces the limit that each container had of its own.
        SetMaxShowingToast(maxShowingToast);
    }

    /// <summary>
    /// Poll ends when it finds its owner inactive, so enabling starts it anew.
    /// </summary>
    protected override void Enabled() => Run(Poll());

    private IEnumerator Poll()
    {
        while (Owner.Active)
        {
            if (_waitingShowDatas.Count + _showingToasts.Count > 0)
            {
                UpdateToasts();
            }
            yield return new WaitSeconds(PollInterval);
        }
    }

    private void UpdateToasts()
    {
        // The loop runs over a copy because it removes from the list. The filter is asked again
        // for each toast, after the earlier ones were shown: with room for three and five waiting,
        // three go up and two stay. A full container does not hold up toasts for another one.
        foreach (var data in _waitingShowDatas.ToList().Where(data => !_lockToast && GetContainer(data.ContainerType).CanShow(data)))
        {
            _waitingShowDatas.Remove(data);
            ShowToast(data);
        }
        // The lock is not asked here, so toasts on the screen still run out while it is set.
        foreach (var (data, view) in _showingToasts.ToList().Where(toast => toast.Data.ExpiredTime < Time.RealNow))
        {
            global::Core.CallQueue.Guard(view.Hide);
            view.Owner.Active = false;
            _showingToasts.Remove((data, view));
            // Handing the view back puts it into the container's cache, so it is made inactive
            // first.
            view.Container.Hide(view);
            Log.Info("Toast", "Hide toast view: " + view.Owner.Name);
        }
    }

    private void ShowToast(IToastData data)
    {
        var container = GetContainer(data.ContainerType);
        var view = container.Obtain(data.GetType()) ?? CreateToastView(data, container);
        if (view == null)
        {
            // The toast has already left the waiting list, so without a view it is dropped and not
            // tried again.
            Log.Warning("Toast", $"Cannot create View for toast: {data.GetType().Name}-[{data.SessionId}]");
            return;
        }
        view.Owner.Name = $"{view.TemplateName}-[{data.SessionId}]";
        view.Owner.Active = true;
        // One that fails to fill itself still has to go when its time is up, and hold up no other.
        global::Core.CallQueue.Guard(() => view.FillData(data));
        // Time spent waiting does not count: a toast of 4 seconds shown at 100 goes at the first
        // poll after 104.
        data.ExpiredTime = Time.RealNow + data.Duration;
        container.Show(view);
        _showingToasts.Add((data, view));
        // A view used again still has its old place among the container's children, so it is moved
        // behind the others as the newest.
        view.Transform.MoveLast();
        global::Core.CallQueue.Guard(view.Show);
        Log.Info("Toast", "Show toast view: " + view.Owner.Name);
    }

    /// <summary>
    /// Compares exact types, so a subclass does not match its base. No type, or one that no
    /// container has, leads to the first container, so the list must not be empty.
    /// </summary>
    private Container GetContainer(Type containerType) =>
        containers.Find(container => containerType != null && container.GetType() == containerType) ?? containers[0];

    /// <summary>
    /// Returns null if no template shows this type of data; ShowToast then logs a warning.
    /// </summary>
    private IToastView CreateToastView(IToastData data, Container container)
    {
        if (!_templates.TryGetValue(data.GetType(), out var template))
        {
            return null;
        }
        var view = template.Copy(container.Owner).Get<ToastView>();
        (view.TemplateName, view.Container) = (template.Name, container);
        return view;
    }
}
