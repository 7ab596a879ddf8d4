/*
 * Ties three toggles to the three flags of the equipment rule. A click changes one flag and runs
 * the filter, and UpdateView carries the flags back to the toggles.
 */
using Core;
using Engine;

namespace Mobu;

public class MobuFilterByEquipmentView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByEquipment>(filter)
{
    private Toggle ToggleRune { get; } = linker.UnsafeGet<Toggle>(0);

    private Toggle ToggleCharm { get; } = linker.UnsafeGet<Toggle>(1);

    private Toggle ToggleNone { get; } = linker.UnsafeGet<Toggle>(2);

    public override void Init()
    {
        ToggleRune.Changed.Add(isOn => Change(rule => rule.hasRune = isOn));
        ToggleCharm.Changed.Add(isOn => Change(rule => rule.hasCharm = isOn));
        ToggleNone.Changed.Add(isOn => Change(rule => rule.hasNone = isOn));
    }

    public override void UpdateView()
    {
        ToggleRune.SetQuietly(Rule.hasRune);
        ToggleCharm.SetQuietly(Rule.hasCharm);
        ToggleNone.SetQuietly(Rule.hasNone);
    }

    /// <summary>
    /// The flags start as true and then let all creatures pass, so a single one switched off counts
    /// as a change.
    /// </summary>
    public override bool IsDirty() => Rule is not { hasRune: true, hasCharm: true, hasNone: true };
}
