/*
 * Switches that hide equipment having a certain property, and the interface through which a filter
 * popup can reset them. FilterToggle holds the switch and the logic, and a subclass only answers
 * MatchProperty. The subclasses form opposite pairs such as craftable and uncraftable, so an item
 * has exactly one property of a pair, and with both switches off it fails one of the two rules.
 */
namespace Mobu;

/// <summary>A choice in the filter of a collection.</summary>
public interface IFilterToggle
{
    /// <summary>It hides something.</summary>
    bool IsDirty { get; }

    /// <summary>Hides nothing any more.</summary>
    void Reset();
}

/// <summary>Whoever has the property is shown only while it is on. All others always are.</summary>
public abstract class FilterToggle<T> : DataFilterRule<T>, IFilterToggle
    where T : class, IEquipment
{
    /// <summary>
    /// On from the start, so adding a new rule to a filter hides nothing.
    /// </summary>
    public bool include = true;

    public virtual bool IsDirty => !include;

    public virtual void Reset() => include = true;

    /// <summary>
    /// MatchProperty is only asked while the switch is off. With include false in
    /// FilterByCraftable, a craftable item fails and an uncraftable one passes.
    /// </summary>
    public override bool IsMatch(T item) => include || !MatchProperty(item);

    protected abstract bool MatchProperty(T item);
}

public class FilterByCraftable<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => item.IsCraftable;
}

public class FilterByUncraftable<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => !item.IsCraftable;
}

public class FilterByDisenchantable<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => item.IsDisenchantable;
}

public class FilterByUndisenchantable<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => !item.IsDisenchantable;
}

/// <summary>On the chain.</summary>
public class FilterByKavri<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => item.Item().isNft;
}

/// <summary>Off the chain.</summary>
public class FilterBySeal<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => !item.Item().isNft;
}

public class FilterByOwned<T> : FilterToggle<T>
    where T : class, IEquipment
{
    /// <summary>
    /// Ownership is looked up at each check and not stored in the rule.
    /// </summary>
    protected override bool MatchProperty(T item) => GameServerAPI.UserItems.HasItem(item.ItemId);
}

public class FilterByUnowned<T> : FilterToggle<T>
    where T : class, IEquipment
{
    protected override bool MatchProperty(T item) => !GameServerAPI.UserItems.HasItem(item.ItemId);
}
