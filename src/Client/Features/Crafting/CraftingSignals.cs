namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class CraftRuneClickSignal;

public class CraftMaxClickSignal;

public class DisenchantSignal;

public class ItemCraftSignal
{
    public ItemInfo item;
    public int quantity;
}
