using Engine;

namespace Mobu;

/// <summary>How many copies of an item are taken, out of all that the player has. Held buttons go on.</summary>
public class ChangeQuantityView : ButtonsUpDown
{
    private int _owned;
    private bool _isLocked;

    /// <summary>All that may be taken are.</summary>
    public bool IsExhausted => IsReachedMax && _max < _owned;

    /// <param name="limit">How many may be taken.</param>
    public void Setup(int current, int limit, int owned, bool isLocked)
    {
        (_owned, _isLocked) = (owned, isLocked);
        Setup(current, 0, limit);
    }

    protected override void Created()
    {
        base.Created();
        Repeat(_btnIncrease);
        Repeat(_btnDecrease);
    }

    protected override void ValueChanged()
    {
        _txtValue.SafeText($"{_value.Format()}/{_owned.Format()}");
        _btnDecrease.SafeInteractable(CanDecrease && !_isLocked);
        _btnIncrease.SafeInteractable(CanIncrease && !_isLocked);
    }

    private static void Repeat(Button button)
    {
        var hold = button.Owner.GetOrAdd<HoldToRun>();
        hold.target = button.Owner;
        hold.callback.Add(() =>
        {
            if (button.Interactable)
            {
                button.Click.Invoke();
            }
        });
    }
}
