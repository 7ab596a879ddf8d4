/*
 * Ties four toggles to the flags of the status rule: owned, delegated, morphed and delegating. A
 * click writes one flag and runs the filter. UpdateView also reads the delegation rule, which can
 * turn off and lock the two toggles for delegation.
 */
using Core;

namespace Mobu;

/// <summary>What the opener of the list hides can't be chosen.</summary>
public class MobuFilterByStatusView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByStatus>(filter)
{
    private StatefulToggle ToggleOwned { get; } = linker.UnsafeGet<StatefulToggle>(0);

    private StatefulToggle ToggleDelegated { get; } = linker.UnsafeGet<StatefulToggle>(1);

    private StatefulToggle ToggleMorphed { get; } = linker.UnsafeGet<StatefulToggle>(2);

    private StatefulToggle ToggleDelegating { get; } = linker.UnsafeGet<StatefulToggle>(3);

    public override void Init()
    {
        ToggleOwned.onValueChanged.Add(isOn => Change(rule => rule.isOwned = isOn));
        ToggleDelegated.onValueChanged.Add(isOn => Change(rule => rule.isDelegated = isOn));
        ToggleMorphed.onValueChanged.Add(isOn => Change(rule => rule.isMorphed = isOn));
        ToggleDelegating.onValueChanged.Add(isOn => Change(rule => rule.isDelegating = isOn));
    }

    public override void UpdateView()
    {
        var hidden = Filter.EnsureRule<MobuFilterByDelegation>();
        ToggleOwned.SetIsOnWithoutNotify(Rule.isOwned);
        ToggleMorphed.SetIsOnWithoutNotify(Rule.isMorphed);
        // A hidden kind shows as off while the rule's own flag stays as it was. With isDelegated
        // true and HideDelegated true the toggle is off, yet the rule still says true.
        ToggleDelegated.SetIsOnWithoutNotify(Rule.isDelegated && !hidden.HideDelegated);
        ToggleDelegating.SetIsOnWithoutNotify(Rule.isDelegating && !hidden.HideDelegating);
        ToggleDelegated.SetUsable(!hidden.HideDelegated);
        ToggleDelegating.SetUsable(!hidden.HideDelegating);
    }

    /// <summary>
    /// Asks the rule and not the toggles, so a kind that the opener hides doesn't count as the
    /// player's choice.
    /// </summary>
    public override bool IsDirty() => Rule is not { isOwned: true, isDelegated: true, isMorphed: true, isDelegating: true };
}
