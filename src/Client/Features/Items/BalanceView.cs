using Engine;
using UIManagement;

namespace Mobu;

/// <summary>How much the player has of an item, at every moment.</summary>
public class BalanceView : Component
{
    public string itemId;
    public Image icon;
    public Label quantity;

    public void OnClickGetMore() => UIManager.ShowPanel(UINames.Home.Shop);

    protected override void Created()
    {
        GameServerAPI.RegisterStateChangeEvent<UserItemsData>(OnItemsChanged);
        UIHelper.LoadSpriteAsync(icon, Locators.DataSystem.Get<ItemInfos>().Get(itemId)?.image);
    }

    protected override void Enabled() => Refresh();

    protected override void Destroyed()
    {
        if (!Main.quitting)
        {
            GameServerAPI.UnregisterStateChangeEvent<UserItemsData>(OnItemsChanged);
        }
    }

    private void OnItemsChanged(UserItemsData old, UserItemsData now) => Refresh();

    private void Refresh() => quantity.SafeText(GameServerAPI.UserItems.GetQuantity(itemId));
}
