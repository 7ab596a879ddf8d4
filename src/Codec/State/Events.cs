namespace Plenk.State.Event;

/// <summary>A field, list element or map value gets a new value; its container still holds the old one.</summary>
public sealed class FieldUpdateEventArgs<TValue, TContainer>(uint tag, TValue newValue, TValue oldValue, TContainer container)
{
    public uint Tag { get; } = tag;
    public TValue NewValue { get; } = newValue;
    public TValue OldValue { get; } = oldValue;
    public TContainer Container { get; } = container;
}

/// <summary>A union changes its case; it still holds the old one.</summary>
public sealed class VariantUpdateEventArgs<TContainer>(
    uint newTag, IState newVariant, uint oldTag, IState oldVariant, TContainer container)
{
    public uint NewTag { get; } = newTag;
    public IState NewVariant { get; } = newVariant;
    public uint OldTag { get; } = oldTag;
    public IState OldVariant { get; } = oldVariant;
    public TContainer Container { get; } = container;
}

/// <summary>An item is about to be appended to a list.</summary>
public sealed class ListPushEventArgs<TItem, TList>(uint tag, TItem item, TList list)
{
    public uint Tag { get; } = tag;
    public TItem Item { get; } = item;
    public TList List { get; } = list;
}

/// <summary>The last item is about to leave a list.</summary>
public sealed class ListPopEventArgs<TItem, TList>(uint tag, TItem item, TList list)
{
    public uint Tag { get; } = tag;
    public TItem Item { get; } = item;
    public TList List { get; } = list;
}

/// <summary>A value is about to be stored under a new key.</summary>
public sealed class MapInsertEventArgs<TValue, TMap>(uint tag, TValue value, TMap map)
{
    public uint Tag { get; } = tag;
    public TValue Value { get; } = value;
    public TMap Map { get; } = map;
}

/// <summary>A key is about to leave a map.</summary>
public sealed class MapRemoveEventArgs<TValue, TMap>(uint tag, TValue value, TMap map)
{
    public uint Tag { get; } = tag;
    public TValue Value { get; } = value;
    public TMap Map { get; } = map;
}
