/*
 * A row that chooses a number from 0 up to Max, or all. The plus and minus buttons make the choice
 * a counted number, while buttonAll and buttonNone go through Take, which clears _isCounted. Kept
 * combines that flag with Value, and ValueChanged shows the flag by dimming the number.
 */
using Engine;

namespace Mobu;

/// <summary>How many copies of each item of one rarity the player keeps.</summary>
public class RarityFilterView : ButtonsUpDown
{
    private const float Dim = .6f;

    public Image rarityImg;
    public Label rarityTxt;
    public Button buttonAll;
    public Button buttonNone;

    /// <summary>
    /// False after All or None. Kept then gives int.MaxValue unless the value is at its minimum, so
    /// None still means 0.
    /// </summary>
    private bool _isCounted = true;

    public Rarity Rarity { get; private set; }

    /// <summary>"All" means also those that come later.</summary>
    public int Kept => _isCounted || IsReachedMin ? Value : int.MaxValue;

    public void Setup(Rarity rarity, int max)
    {
        Rarity = rarity;
        rarityTxt.SafeText(I2L.SafeGet("rarity_" + rarity.ToString().ToLowerInvariant(), rarity.ToString()));
        rarityImg.SafeSprite(MasterAssetDB.GetSprite($"rarity/{rarity}.png"));
        Setup(0, 0, max);
    }

    protected override void Created()
    {
        base.Created();
        buttonAll.AddClickListener(() => Take(Max));
        buttonNone.AddClickListener(() => Take(Min));
        IncreaseClickedEvent.Add(() => _isCounted = true);
        DecreaseClickedEvent.Add(() => _isCounted = true);
    }

    protected override void ValueChanged()
    {
        _txtValue.SafeText(_value);
        _txtValue.SafeAlpha(_isCounted ? 1 : Dim);
        _btnDecrease.SafeInteractable(CanDecrease);
        buttonNone.SafeInteractable(CanDecrease);
        _btnIncrease.SafeInteractable(CanIncrease);
        buttonAll.SafeInteractable(CanIncrease);
    }

    /// <summary>
    /// A new Max can change CanIncrease even when the value stays, so the buttons are set again.
    /// </summary>
    protected override void MaxChanged() => ValueChanged();

    private void Take(int value)
    {
        // Set before Value, because ValueChanged and Kept both read it once the value changes.
        _isCounted = false;
        Value = value;
    }
}
