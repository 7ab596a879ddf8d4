/*
 * Keeps a number and tells of its changes. Increase and Decrease stop at the bounds and call the
 * ValueChanged hook, then the event of the direction, then ValueChangedEvent, and last the action
 * for a bound that was reached. Setting Value runs only the hook and ValueChangedEvent, and Setup
 * runs the hook alone. Subclasses draw themselves in the hooks, which run after the field has been
 * set.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>A whole number between two bounds that goes up and down in steps.</summary>
public class NumericUpDown : Component
{
    [InTemplate] protected int _min;
    [InTemplate] protected int _max = 1;
    [InTemplate] protected int _value;
    [InTemplate] protected int _step = 1;

    public Action ReachedMaxEvent { get; set; }

    public Action ReachedMinEvent { get; set; }

    public Listeners ValueChangedEvent { get; } = new();

    public Listeners ValueIncreaseEvent { get; } = new();

    public Listeners ValueDecreaseEvent { get; } = new();

    [NotInTemplate]
    public int Min
    {
        get => _min;
        set
        {
            if (_min != value)
            {
                _min = value;
                MinChanged();
            }
            // Stands outside the test above, so that a value set below the bound is brought back
            // even when the bound stays the same.
            if (_value < _min)
            {
                Value = _min;
            }
        }
    }

    [NotInTemplate]
    public int Max
    {
        get => _max;
        set
        {
            if (_max != value)
            {
                _max = value;
                MaxChanged();
            }
            if (_value > _max)
            {
                Value = _max;
            }
        }
    }

    [NotInTemplate]
    public int Step
    {
        get => _step;
        set
        {
            _step = value;
            StepChanged();
        }
    }

    /// <summary>Taken as it is, also outside the bounds.</summary>
    [NotInTemplate]
    public int Value
    {
        get => _value;
        set
        {
            _value = value;
            ValueChanged();
            ValueChangedEvent.Invoke();
        }
    }

    public bool CanIncrease => _value < _max;

    public bool CanDecrease => _min < _value;

    public bool IsReachedMax => _max == _value;

    public bool IsReachedMin => _value == _min;

    /// <summary>Begins anew, and tells nobody.</summary>
    public void Setup(int value, int min, int max)
    {
        (_min, _max) = (min, Math.Max(min, max));
        // Math.Clamp throws if the lower bound is above the upper one, so max has been raised to
        // min before.
        _value = Math.Clamp(value, _min, _max);
        ValueChanged();
    }

    /// <summary>
    /// Added as long, because the sum could overflow an int. Value 8 with step 5 and max 10 gives
    /// 10.
    /// </summary>
    public void Increase() => IncreaseTo((int)Math.Min((long)_value + _step, _max));

    public void Decrease()
    {
        if (IsReachedMin)
        {
            return;
        }
        Take((int)Math.Max((long)_value - _step, _min), ValueDecreaseEvent);
        if (IsReachedMin)
        {
            ReachedMinEvent?.Invoke();
        }
    }

    /// <summary>Brings the buttons up to date.</summary>
    public virtual void Refresh() { }

    /// <summary>
    /// Lets a subclass jump further than one step. The number is not clamped here, so the caller
    /// keeps it within the bounds.
    /// </summary>
    protected void IncreaseTo(int value)
    {
        if (IsReachedMax)
        {
            return;
        }
        Take(value, ValueIncreaseEvent);
        if (IsReachedMax)
        {
            ReachedMaxEvent?.Invoke();
        }
    }

    protected virtual void ValueChanged() { }

    protected virtual void MinChanged() { }

    protected virtual void MaxChanged() { }

    protected virtual void StepChanged() { }

    private void Take(int value, Listeners way)
    {
        // Stored before anyone is told, so that listeners read the new number.
        _value = value;
        ValueChanged();
        way.Invoke();
        ValueChangedEvent.Invoke();
    }
}
