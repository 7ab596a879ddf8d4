/*
 * Puts charms on a creature's parts and takes them off. A player who came with a charm clicks a
 * card, and OnEquipCharm runs both checks, asks before replacing and then equips. Otherwise
 * SlotOnSelectCharm opens the collection, and Take handles the choice. Equipping and removing both
 * change mobuConfig.charmPoints first and then call Renew, which marks the config as changed and
 * redraws the slot from it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using UIManagement;

namespace Mobu;

/// <summary>Charms on and off.</summary>
public partial class EnhanceMobuCards
{
    /// <summary>Whether the charm that the player came with can hang there, and if not, why.</summary>
    public (bool isValid, string message) IsValidToEquip(CharmSlot slot)
    {
        // Without a charm to place there is nothing to object to, so the result is true. A slot
        // without a card is refused with no reason given.
        if (viewData.charmToEquip is not { } charm || slot.cardInfo == null)
        {
            return (viewData.charmToEquip == null, "");
        }
        if (!charm.Fits(slot.cardInfo))
        {
            return (false, I2L.SafeGet("card_not_compatible_with_charm"));
        }
        // The charm that it replaces gives its points back to the classes that it took them from.
        var freed = slot.charmPointData.points ?? [];
        // A charm of class None is paid from the points of all classes, another one only from the
        // class of the card: with 1 point left there and 2 freed, a charm of 3 fits and one of 4
        // doesn't.
        var free = charm.@class == MobuClass.None
            ? GetTotalRemainPotentialPoint() + freed.Values.Sum()
            : GetRemainPotentialPoint(slot.cardInfo.partClass) + freed.GetValueOrDefault(slot.cardInfo.partClass);
        return free < charm.potentialPoint ? (false, I2L.SafeGet("not_enough_points")) : (true, "");
    }

    /// <summary>Whether there is a copy of it that hangs nowhere yet.</summary>
    public (bool isValid, string message) IsValidToEquipCharm(CharmSlot slot)
    {
        var id = viewData.charmToEquip.itemId;
        if (slot.charmInfo != null)
        {
            return slot.charmInfo.itemId == id ? (false, I2L.SafeGet("already_equipped_charm")) : (true, "");
        }
        return IsEachCopyWorn(id) ? (false, I2L.SafeGet("no_unequipped_copies_available")) : (true, "");
    }

    /// <summary>Nothing happens where it doesn't fit.</summary>
    public void EquipCharmToSlot(CharmSlot slot, CharmInfo charm)
    {
        if (charm == slot.charmInfo)
        {
            return;
        }
        // The charm that it replaces gives its points back first.
        var replaced = mobuConfig.charmPoints.GetValueOrDefault(slot.partType);
        // The empty entry stands in during the try, so that the old charm's points don't count as
        // spent.
        mobuConfig.charmPoints[slot.partType] = new();
        if (mobuConfig.TryEquipCharm(charm, slot.partType))
        {
            Renew(slot, charm);
        }
        else if (replaced == null)
        {
            // The part had no entry before, so the empty one goes again. After a failed try the
            // slot isn't redrawn and the config isn't marked as changed.
            mobuConfig.charmPoints.Remove(slot.partType);
        }
        else
        {
            mobuConfig.charmPoints[slot.partType] = replaced;
        }
    }

    public void SlotOnRemoved(CharmSlot slot)
    {
        // An empty entry, not a removed one, because Renew reads this key and would throw if it
        // were missing.
        mobuConfig.charmPoints[slot.partType] = new();
        Renew(slot, null);
    }

    /// <summary>Lets the player pick a charm that fits.</summary>
    public void SlotOnSelectCharm(CharmSlot slot)
    {
        var (isEsport, partClass) = (ClientData.CommonData.IsEsportMode, slot.partInfo.@class);
        var data = new CharmCollectionView.ViewData
        {
            viewMode = CharmCollectionView.ViewMode.Equip,
            showQuantity = !isEsport,
            showToggleUnequip = !isEsport,
            transitionInName = "transition_switch",
            keepSelectedClass = false,
            filterClasses = [partClass, MobuClass.None],
            onSelect = (collection, charm) => Take(collection, slot, charm),
        };
        // The add button shows only on a slot without a charm, so there are no points to give back
        // here, unlike in IsValidToEquip.
        var (total, ofClass) = (GetTotalRemainPotentialPoint(), GetRemainPotentialPoint(partClass));
        var fitting = Locators.DataSystem.Get<CharmInfos>().Where(charm => charm.Fits(slot.cardInfo)).ToList();
        // This looks at charms that fit the card, owned or not, to tell a card that no charm suits
        // from a player who is out of points.
        data.emptyTerm = fitting.Count == 0 ? "no_charm_for_card" : total == 0 ? "not_enough_points" : null;
        // In esport mode a charm needn't be owned. The cost is measured as in IsValidToEquip:
        // against all points for class None, otherwise against those of the part's class.
        data.dataFilter.SetItems(fitting.Where(charm =>
            (isEsport || GameServerAPI.UserItems.GetQuantity(charm.itemId) > 0)
            && !UserItemService.instance.IsItemExpired(charm.itemId)
            && !HttpConstants.Current.common.excludeEquipCharmRegexes.Any(pattern => Regex.IsMatch(charm.itemId, pattern))
            && charm.potentialPoint <= (charm.@class == MobuClass.None ? total : ofClass)).ToList());
        UIManager.Open(UINames.Home.CharmCollection, data);
    }

    /// <summary>A click on a card while the player places a charm.</summary>
    public void OnEquipCharm(CharmSlot slot)
    {
        var (isValid, message) = IsValidToEquip(slot);
        if (isValid)
        {
            (isValid, message) = IsValidToEquipCharm(slot);
        }
        if (!isValid)
        {
            // The refusal of a slot without a card has an empty message, and only one that passes
            // IsOk opens a popup.
            if (message.IsOk())
            {
                UIManager.ShowMessagePopup(I2L.error, message);
            }
        }
        else if (slot.charmInfo == null)
        {
            Place();
        }
        else
        {
            UIManager.ShowConfirmPopup(I2L.SafeGet("warning"), I2L.SafeGet("confirm_replace_this_charm"), false, I2L.SafeGet("replace"), isYes =>
            {
                if (isYes)
                {
                    Place();
                }
            });
        }

        void Place()
        {
            EquipCharmToSlot(slot, viewData.charmToEquip);
            UpdateSlotsAlpha();
            // Asked after equipping, because the count reads the charms in the slots, which Renew
            // has just updated.
            if (IsEachCopyWorn(viewData.charmToEquip.itemId))
            {
                viewData.onLastCharmToEquip?.Invoke();
            }
        }
    }

    private bool IsEachCopyWorn(string id)
    {
        // This creature is left out of the stored configs and counted by its slots instead, which
        // also hold changes made here; counting both would double its charms. With 3 owned, 1 on
        // another creature and 2 in these slots, each copy is worn. A charm that isn't found among
        // the player's items gives false.
        var worn = GameServerAPI.MobuConfigs.Items.Where(config => config.Id != mobuData.PackedId).Sum(config => config.CountCharm(id))
            + slots.Count(slot => slot.charmInfo?.itemId == id);
        return GameServerAPI.UserItems.Find(id) is { } owned && worn >= owned.quantity;
    }

    /// <summary>One that another creature wears has to be taken from it first.</summary>
    private void Take(CharmCollectionView collection, CharmSlot slot, CharmInfo charm)
    {
        // With the toggle on, the charm goes straight into the slot. Otherwise the popup takes
        // over, and it closes the collection through onTaken.
        if (collection.ToggleUnequip.IsOn)
        {
            EquipCharmToSlot(slot, charm);
            collection.Hide();
            return;
        }
        UIManager.Open(UINames.Home.MobuTakeCharmPopup, new MobuTakeCharmPopup.ViewData { charmInfo = charm, takeToMobu = mobuData, takeToPartType = slot.partType, onTaken = collection.Hide });
    }

    /// <summary>
    /// Call it after the part's entry in charmPoints has been set, since the slot shows the points
    /// found there.
    /// </summary>
    private void Renew(CharmSlot slot, CharmInfo charm)
    {
        mobuConfigDirty = true;
        slot.SetupItem(charm, mobuConfig.charmPoints[slot.partType]);
        UpdateRemainPPUI();
    }
}
