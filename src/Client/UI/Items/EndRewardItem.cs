namespace Mobu;

/// <summary>A reward of a list, as "x20".</summary>
public class EndRewardItem : ItemView
{
    public override void SetQuantity(int quantity) => SetQuantity(quantity < 0 ? "" : "x" + quantity.Format());
}
