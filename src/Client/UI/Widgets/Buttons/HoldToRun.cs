using System;
using Engine;

namespace Mobu;

/// <summary>Repeats what a button does while it is held, faster and faster.</summary>
public class HoldToRun : Component
{
    private const double HoldTime = 1;

    /// <summary>More calls in one frame would only stop the game.</summary>
    private const int MostDoublings = 10;

    public SceneObject target;
    public Listeners callback = new();

    /// <summary>Not used: a hold always begins after a second.</summary>
    public float delay = 1;

    private double _startTime = -1;

    /// <summary>Adds a listener of the pointer to an object.</summary>
    public static void SetupHoldButton(SceneObject target, PointerKind kind, Action<PointerEvent> callback) =>
        target.GetOrAdd<EventTrigger>().On(kind).Add(callback);

    protected override void Start()
    {
        SetupHoldButton(target, PointerKind.Down, _ => _startTime = _startTime < 0 ? Time.RealNow : _startTime);
        SetupHoldButton(target, PointerKind.Up, _ => _startTime = -1);
    }

    /// <summary>A button that goes off is told of no release.</summary>
    protected override void Disabled() => _startTime = -1;

    protected override void Update()
    {
        // The wheel may have moved the list below it on, and another thing stands here soon.
        if (!Pointer.IsOver(target))
        {
            _startTime = -1;
        }
        var held = Time.RealNow - _startTime;
        if (_startTime < 0 || held < HoldTime)
        {
            return;
        }
        for (var times = 1 << Math.Min(MostDoublings, (int)(held / 2)); times > 0; times--)
        {
            callback?.Invoke();
        }
    }
}
