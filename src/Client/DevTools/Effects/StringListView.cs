using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Vfx;

/// <summary>A list of names of which one is chosen, by mouse or with the arrows.</summary>
public class StringListView : Component
{
    public Toggle template;
    public ScrollRect scroll;

    private readonly List<Toggle> toggles = [];

    public Listeners<string> onValueChange { get; } = new();

    public void Setup(IReadOnlyList<(string Text, Color Color)> items) => Utils.ShowCachedViews(template, items, toggles, (toggle, item) =>
    {
        toggle.Owner.Name = item.Text;
        // Of all lists that share a group only one has a choice.
        toggle.Group = GetAbove<ToggleGroup>();
        toggle.Changed.RemoveAll();
        toggle.Changed.Add(OnToggleChange);
        SetUpItem(item.Text, item.Color, toggle);
    });

    /// <param name="toggle">The one of that name unless it is given.</param>
    public void SetUpItem(string id, Color color, Toggle toggle = null)
    {
        toggle ??= toggles.Find(known => known.Owner.Name == id);
        if (toggle?.Owner.GetBelow<Label>(inactive: true) is { } label)
        {
            (label.Text, label.Color) = (id, color);
        }
    }

    protected override void Created() => template.SafeActive(false);

    protected override void Update()
    {
        var chosen = toggles.FindIndex(toggle => toggle.IsOn);
        if (chosen >= 0 && Input.IsReleased(Key.Down))
        {
            Choose(chosen + 1);
        }
        else if (chosen >= 0 && Input.IsReleased(Key.Up))
        {
            Choose(chosen - 1);
        }
    }

    private void OnToggleChange(bool isOn)
    {
        if (isOn)
        {
            onValueChange.Invoke(toggles.First(toggle => toggle.IsOn).Owner.Name);
        }
    }

    private void Choose(int index)
    {
        if (toggles.ElementAtOrDefault(index) is { Owner.Active: true } toggle)
        {
            toggle.IsOn = true;
            scroll.VerticalPosition = 1 - index / (toggles.Count - 1f);
        }
    }
}
