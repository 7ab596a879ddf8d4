using System;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>How many of something, with buttons for one less, one more and all. The number can be typed too.</summary>
public class QuantityUpDown : ButtonsUpDown
{
    [InTemplate] private Button _btnMax;
    [InTemplate] private InputField _typed;

    public Button ButtonIncrease => _btnIncrease;

    public Button ButtonDescrease => _btnDecrease;

    public Button ButtonMax => _btnMax;

    public Listeners MaxClickedEvent { get; } = new();

    public void OnClick_Max()
    {
        MaxClickedEvent.Invoke();
        IncreaseTo(_max);
    }

    public override void Refresh()
    {
        MinChanged();
        MaxChanged();
    }

    protected override void Created()
    {
        base.Created();
        _btnMax.SetClickListener(OnClick_Max);
        _txtValue = _typed.Label;
        _typed.Changed.Add(Type);
        _typed.EditEnded.Add(_ => ShowNumber());
    }

    protected override void ValueChanged()
    {
        ShowNumber();
        Refresh();
    }

    protected override void MinChanged() => _btnDecrease.SafeInteractable(CanDecrease);

    protected override void MaxChanged()
    {
        _btnIncrease.SafeInteractable(CanIncrease);
        _btnMax.SafeInteractable(!IsReachedMax);
    }

    private void ShowNumber() => _typed.SetQuietly(_value.ToString(CultureInfo.InvariantCulture));

    /// <summary>An emptied field counts as the least until something is typed into it.</summary>
    private void Type(string text)
    {
        var number = long.TryParse(text, CultureInfo.InvariantCulture, out var typed) ? (int)Math.Clamp(typed, _min, Math.Max(_min, _max)) : _min;
        if (number != _value)
        {
            Value = number;
        }
        if (text.Length > 0)
        {
            ShowNumber();
        }
        else
        {
            _typed.SetQuietly("");
        }
    }
}
