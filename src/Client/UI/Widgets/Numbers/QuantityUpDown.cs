using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>How many of something, with buttons for one less, one more and all.</summary>
public class QuantityUpDown : ButtonsUpDown
{
    [InTemplate] private Button _btnMax;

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
    }

    protected override void ValueChanged()
    {
        _txtValue.Text = _value.ToString(CultureInfo.InvariantCulture);
        Refresh();
    }

    protected override void MinChanged() => _btnDecrease.SafeInteractable(CanDecrease);

    protected override void MaxChanged()
    {
        _btnIncrease.SafeInteractable(CanIncrease);
        _btnMax.SafeInteractable(!IsReachedMax);
    }
}
