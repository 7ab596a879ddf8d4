using Engine;

namespace Mobu;

/// <summary>A number between a button that lowers it and one that raises it.</summary>
public abstract class ButtonsUpDown : NumericUpDown
{
    [InTemplate] protected Label _txtValue;
    [InTemplate] protected Button _btnIncrease;
    [InTemplate] protected Button _btnDecrease;

    public Label Text => _txtValue;

    /// <summary>Also told at the bounds, where nothing changes.</summary>
    public Listeners IncreaseClickedEvent { get; } = new();

    public Listeners DecreaseClickedEvent { get; } = new();

    public void OnClick_Increase()
    {
        IncreaseClickedEvent.Invoke();
        Increase();
    }

    public void OnClick_Decrease()
    {
        DecreaseClickedEvent.Invoke();
        Decrease();
    }

    protected override void Created()
    {
        _btnIncrease.SetClickListener(OnClick_Increase);
        _btnDecrease.SetClickListener(OnClick_Decrease);
    }
}
