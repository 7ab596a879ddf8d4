/*
 * Compares a moment in UTC with the clock, at once when the moment is set and then at every
 * refresh interval of unscaled time. A refresh works out the time left and tells listeners when
 * the whole second or the length of the text has changed, or the moment has passed. Subclasses
 * hook in through the two virtual methods, which raise the events.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Tells how long it is until a moment, and when it has come.</summary>
public class CountdownTimer : Component
{
    [InTemplate] private float _refreshInterval = .5f;

    private DateTime _dateTime;
    private float _tick;
    private int _invokeCallbackCount = 1;
    private int _oldLength;
    private int _oldTotalSecond;

    public Listeners<(TimeSpan Left, string Text)> ValueChangedEvent { get; } = new();

    public Listeners LengthChangedEvent { get; } = new();

    /// <summary>Once for every moment that lay ahead when it was set.</summary>
    public Listeners ExpiredEvent { get; } = new();

    /// <summary>What is left.</summary>
    public TimeSpan TimeSpan { get; private set; }

    [NotInTemplate]
    public DateTime DateTime
    {
        get => _dateTime;
        set
        {
            _dateTime = value;
            // Makes the next two Updates refresh too: with an interval of .5 the tick starts at 1,
            // and each refresh takes .5 off.
            _tick = 2 * _refreshInterval;
            if (value > Time.UtcNow)
            {
                _invokeCallbackCount = 1;
            }
            UpdateUI();
        }
    }

    protected void UpdateUI()
    {
        TimeSpan = _dateTime - Time.UtcNow;
        var text = Format();
        var seconds = (int)TimeSpan.TotalSeconds;
        // The cast cuts towards zero, so 1.9 seconds left counts as 1.
        if (seconds != _oldTotalSecond)
        {
            _oldTotalSecond = seconds;
            OnValueChanged(TimeSpan, text);
        }
        if (text.Length != _oldLength)
        {
            _oldLength = text.Length;
            OnLengthChanged();
        }
        if (TimeSpan < TimeSpan.Zero && _invokeCallbackCount >= 1)
        {
            // Counted down before the call, so when a listener sets a new moment ahead, the event
            // stays armed for it.
            _invokeCallbackCount--;
            ExpiredEvent.Invoke();
        }
    }

    protected string Format() => ExtensionUtils.GetTimeLeft(_dateTime);

    protected virtual void OnValueChanged(TimeSpan timeSpan, string text) => ValueChangedEvent.Invoke((timeSpan, text));

    protected virtual void OnLengthChanged()
    {
        this.RebuildLayout_ForChildren(Transform);
        LengthChangedEvent.Invoke();
    }

    protected override void Update()
    {
        _tick += Time.UnscaledDelta;
        if (_tick >= _refreshInterval)
        {
            _tick -= _refreshInterval;
            UpdateUI();
        }
    }
}
