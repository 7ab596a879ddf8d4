/*
 * Two item cells for the crafting screen. MaterialView shows an item, an empty slot or a locked
 * one, and its Update counts a timed lock down and opens the slot when the time has come.
 * ResourceView shows a stock and what would remain of it.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>What a craft takes, or a slot for something that helps it.</summary>
public class MaterialView : ItemView
{
    public SceneObject empty;
    public SceneObject locked;
    public Label tmpLock;

    [NotInTemplate] public MaterialItem material;

    public class MaterialItem
    {
        /// <summary>Null for an empty slot.</summary>
        public string itemID;

        /// <summary>Hidden when negative.</summary>
        public int quantity = -1;
        /// <summary>
        /// Update sets this to false when the wait is over, in the very object that was passed to
        /// Setup.
        /// </summary>
        public bool levelLocked;
        /// <summary>
        /// Shown as it is. Null marks a lock that only waits for unlockTime.
        /// </summary>
        public string unlock;
        public DateTime unlockTime;
    }

    private bool Waits => material?.unlockTime > Time.UtcNow;

    public void Setup(MaterialItem shown)
    {
        material = shown;
        Setup(Locators.DataSystem.Get<ItemInfos>().Get(shown.itemID ?? ""));
        SetQuantity(item == null ? -1 : shown.quantity);
        rawImage.SafeActive(item != null);
        // A locked slot without an item shows only the lock, not the empty picture as well.
        empty.SafeActive(item == null && !shown.levelLocked);
        locked.SafeActive(shown.levelLocked);
        tmpLock.SafeText(shown.unlock);
    }

    protected override void Update()
    {
        // Slots that are open, or locked with a text of their own, have nothing to count down.
        if (material is not { levelLocked: true, unlock: null })
        {
            return;
        }
        if (Waits)
        {
            tmpLock.SafeText(I2L.utility_slot_unlocks_in.Replace("{span}", ExtensionUtils.GetTimeLeft(material.unlockTime)));
        }
        else
        {
            // Cleared before Setup, which reads it to hide the lock. The test at the top then
            // fails, so this runs once for each lock.
            material.levelLocked = false;
            Setup(material);
        }
    }
}

/// <summary>How much the player has of something, and what a craft leaves of it.</summary>
public class ResourceView : ItemView
{
    public SceneObject remainder;
    public Label tmpRemain;

    public void Setup(string itemID, int owned, int remaining)
    {
        Setup(Locators.DataSystem.Get<ItemInfos>().Get(itemID));
        SetQuantity(owned);
        // With 5 owned and a need of 8, remaining is -3: the stock turns to the error colour and
        // the remainder is hidden.
        SetQuantityColor(remaining < 0 ? Theme.Current.Color("error") : Color.White);
        remainder.SafeActive(remaining >= 0);
        tmpRemain.SafeText(remaining);
    }
}
