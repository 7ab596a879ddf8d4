using Core.UIScrollView;

namespace Core;

/// <summary>The cells of one kind that wait, and the names that their objects get.</summary>
internal sealed class ItemPool(ItemTemplate template, System.Func<ItemTemplate, ScrollViewItem> create)
    : Pool<ScrollViewItem>(() => create(template))
{
    public ScrollViewItem Template => template.view;

    public NumberedNames Names { get; } = new($"item_{template.id}_");

    public string IdleName { get; } = $"item_{template.id}_deactivated";
}
