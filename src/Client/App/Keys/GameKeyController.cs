using System.Collections.Generic;
using Engine;
using MobuCore.Singleton;
using UIManagement;

namespace Mobu;

public enum GameKeyActionType
{
    Back,
    Confirm,
    Left,
    Right,
    Up,
    Down,
}

/// <summary>Lets keys press the buttons of the view that the player looks at.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed class GameKeyController : VessaSingleton<GameKeyController>
{
    /// <summary>Seconds after a press in which keys are ignored.</summary>
    private const float DELAY_DETECTION = .3f;

    private readonly Dictionary<BaseUIView, List<GameKeyObserver>> _dictObserver = [];
    private float _timer;

    private static BaseUIView CurrentView => UIManager.InstanceExists ? UIManager.GetCurrentView() : null;

    /// <summary>Whether the key belongs to a button in front or to the text that is being typed, and so to nobody else.</summary>
    public static bool IsTaken(GameKeyActionType type, Key key) =>
        Selection.HasUsed(key) || CurrentView is { } view && UnsafeInstance?._dictObserver.GetValueOrDefault(view)?.Exists(observer => observer.type == type) == true;

    public void Register(GameKeyObserver observer)
    {
        if (ViewOf(observer) is not { } view)
        {
            return;
        }
        foreach (var gone in new List<BaseUIView>(_dictObserver.Keys))
        {
            if (gone.IsMissing())
            {
                _dictObserver.Remove(gone);
            }
        }
        if (!_dictObserver.TryGetValue(view, out var observers))
        {
            _dictObserver[view] = observers = [];
        }
        observers.Add(observer);
    }

    public void Deregister(GameKeyObserver observer)
    {
        foreach (var (view, observers) in _dictObserver)
        {
            observers.RemoveAll(other => other == observer);
            if (observers.Count == 0)
            {
                _dictObserver.Remove(view);
            }
        }
    }

    /// <summary>Presses the button that asked for the key last, of those that the player could press.</summary>
    public void OnKeyListener(GameKeyActionType type)
    {
        if (CurrentView is { } view && _dictObserver.GetValueOrDefault(view)?.FindLast(observer => observer.type == type && CanPress(observer)) is { } observer)
        {
            FireButton(observer);
        }
    }

    public void FireButton(GameKeyObserver observer)
    {
        if (CanPress(observer))
        {
            _timer = DELAY_DETECTION;
            observer.button.Click.Invoke();
        }
    }

    private static bool CanPress(GameKeyObserver observer) => observer.button is { IsInteractable: true, Owner.ActiveInHierarchy: true };

    protected override void Update()
    {
        if (Tutorial.TutorialManager.TakesKeys || UIManager.IsWaiting)
        {
            return;
        }
        if (_timer > 0)
        {
            _timer -= Time.UnscaledDelta;
            return;
        }
        Check(GameKeyActionType.Back, Key.Escape);
        Check(GameKeyActionType.Left, Key.Left);
        Check(GameKeyActionType.Right, Key.Right);
        Check(GameKeyActionType.Up, Key.Up);
        if (!Check(GameKeyActionType.Down, Key.Down) && !Check(GameKeyActionType.Confirm, Key.Return))
        {
            Check(GameKeyActionType.Confirm, Key.KeypadEnter);
        }
    }

    /// <summary>The view that the button stands on, which another one may cover by now. A button beside all views belongs to the one in front.</summary>
    private static BaseUIView ViewOf(GameKeyObserver observer)
    {
        var view = observer.GetAbove<BaseUIView>(inactive: true);
        while (view != null && view.layer.IsMissing())
        {
            view = view.Owner.Parent?.GetAbove<BaseUIView>(inactive: true);
        }
        return view ?? CurrentView;
    }

    private bool Check(GameKeyActionType type, Key key)
    {
        if (!Input.IsReleased(key) || Selection.HasUsed(key))
        {
            return false;
        }
        OnKeyListener(type);
        return true;
    }
}
