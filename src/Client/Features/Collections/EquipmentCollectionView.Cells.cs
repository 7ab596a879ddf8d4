/*
 * Wires a cell's buttons and pointer once when it is created, and repaints it whenever it is
 * displayed. Both ask the filter for the item at the cell's current index. The equip button leads
 * from a list of suitable creatures through Give to the chosen one's profile; the unequip button
 * opens the wearers. The cells are redrawn when either screen closes.
 */
using System.Globalization;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What each cell shows and what its buttons do.</summary>
public abstract partial class EquipmentCollectionView<TView, T>
{
    protected T ItemOf(ScrollViewItem cell) => Filter.Get(cell.Index);

    protected static CollectionFoot FootOf(ScrollViewItem cell) => cell.Owner.GetBelow<CollectionFoot>(inactive: true);

    protected virtual void SetupCell(ScrollViewItem cell)
    {
        var (foot, season) = (FootOf(cell), cell.Get<SimpleEquipmentView>().Linker.Get<Label>("TxtSeason"));
        // The item is looked up at the click, not now, because the same cell shows other items as
        // its index changes.
        foot.equip.AddClickListener(() => ChooseWearer(ItemOf(cell)));
        foot.unequip.AddClickListener(() => OpenWearers(ItemOf(cell), _ => ReloadUI()));
        var pointer = cell.Get<HoverEventReceiver>();
        pointer.OnEnter = _ => foot.LookAt(true, season);
        pointer.OnExit = _ => foot.LookAt(false, season);
    }

    protected virtual void ShowUpgrade(CollectionFoot foot, T item)
    {
    }

    protected virtual void Display(ScrollViewItem cell)
    {
        var item = ItemOf(cell);
        var (foot, (owned, free, equipped)) = (FootOf(cell), item.Copies());
        Fill(cell, item);
        // A reused cell still has the look of its last item. The reset must come before the early
        // return for Equip mode, which sets only the quantity.
        foot.HideButtons();
        foot.newBadge.Active = false;
        cell.Get<UIGrayScale>().SetGrayscaleForce(false);
        if (Data.viewMode == ViewMode.Equip)
        {
            // Counts free copies while the toggle is on and worn ones while it is off; null hides
            // the label.
            foot.ShowQuantity(Data.showQuantity ? Available((ToggleUnequip.IsOn ? free : equipped).ToString(CultureInfo.InvariantCulture)) : null);
            return;
        }
        var (isCollection, isOver) = (Data.viewMode == ViewMode.Collection, UserItemService.instance.IsItemExpired(item.ItemId));
        // Esport mode asks for neither ownership nor expiry. Otherwise an item with 3 copies and
        // none free still shows the button, but disabled by the next line.
        foot.equip.SafeActive(isCollection && (IsEsport || (owned > 0 && !isOver && _excludeEquipRule.IsMatch(item))));
        foot.equip.Interactable = IsEsport || free > 0;
        foot.unequip.SafeActive(isCollection && (IsEsport || owned > 0));
        foot.unequip.Interactable = equipped > 0;
        // With 1 free copy out of 3 the number reads "1/3".
        foot.ShowQuantity(owned > 0 && !IsEsport ? Available($"{free}/{owned}") : null);
        if (!IsEsport)
        {
            foot.newBadge.Active = UserItemService.instance.IsNew(ItemType, item.ItemId);
            cell.Get<UIGrayScale>().SetGrayscaleForce(owned == 0 || isOver);
            ShowUpgrade(foot, item);
        }
    }

    protected static string Available(string number) => I2L.avail_number_short.Replace("{number}", number);

    private void ChooseWearer(T item)
    {
        var creatures = new DataFilter<MobuData>();
        ChooseWearers(creatures, item);
        // The rules go in before the creatures, so the count below already leaves out those on
        // delegation.
        creatures.GetRuleAndModify<MobuFilterByDelegation>().HideDelegating = true;
        creatures.SetItems(GameServerAPI.MobusData.Items);
        if (creatures.Count == 0)
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.SafeGet("no_mobu_to_equip_item_iventory"));
            return;
        }
        var data = new MyMobusView.ViewData { filter = creatures, showSyncButton = false, onSelectMobu = (list, creature) => Give(list, creature, item) };
        UIManager.Open(UINames.Home.MyMobus, data, _ => ReloadUI());
    }

    private void Give(MyMobusView creatures, MobuData creature, T item)
    {
        // Counted again at each choice, since the list stays open behind the profile and the
        // copies may have run out meanwhile.
        if (IsEsport || item.Copies().free > 0)
        {
            UIManager.Open(UINames.Home.MobuProfile, Equip(creature, item, creatures.Hide));
            return;
        }
        creatures.Hide();
        UIManager.ShowMessagePopup(I2L.error, I2L.SafeGet("no_unequipped_copies_available"));
    }
}
