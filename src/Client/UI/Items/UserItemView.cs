/*
 * Binds a cell to the item id in itemId, which must be set before Created runs: Reload draws it
 * once, then changes of the player's items redraw it.
 */
using Mobu;

namespace Home.HomePvE;

/// <summary>Shows one item of the player, at every moment.</summary>
public class UserItemView : ItemView
{
    public string itemId;

    public void Reload()
    {
        Setup(GameServerAPI.UserItems.SafeFind(itemId));
        Owner.Active = true;
    }

    protected override void Created()
    {
        base.Created();
        GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
        Reload();
    }

    private void OnItemsChanged(UserItemsData old, UserItemsData now)
    {
        // An unchanged item is not drawn again, and one missing from the new data leaves the cell
        // as it is.
        if (now?.Find(itemId) is { } item && !item.Equals(userItem))
        {
            Setup(item);
        }
    }
}
