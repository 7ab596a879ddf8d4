using System;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>How many of something, with buttons for one less, one more and all. The number can be typed too.</summary>
public class QuantityUpDown : ButtonsUpDown
{
    [InTemplate] private Button _btnMax;
    [InTemplate] private Label _txtMax;
    [InTemplate] private InputField _typed;

    /// <summary>How many the player can pay, where he can ask for more. The last button leads there.</summary>
    [NotInTemplate] public int Payable { get; set; } = int.MaxValue;

    public Button ButtonIncrease => _btnIncrease;

    public Button ButtonDescrease => _btnDecrease;

    public Button ButtonMax => _btnMax;

    private bool IsTooMuch => Payable >= _min && _value > Payable;

    public Listeners MaxClickedEvent { get; } = new();

    public void OnClick_Max()
    {
        MaxClickedEvent.Invoke();
        if (IsTooMuch)
        {
            Value = Payable;
        }
        else
        {
            IncreaseTo(Math.Min(_max, Payable));
        }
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
        _btnMax.SafeInteractable(Payable >= _min && _value != Math.Min(_max, Payable));
        _txtMax.SafeText(I2L.SafeGet(IsTooMuch ? "what_i_can_pay" : "max"));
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
