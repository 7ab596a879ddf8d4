/*
 * Lets the player pick starters, kavri or both, through two toggles. Both lead to Choose, which
 * first makes sure that one is on and then rebuilds the rule's kinds from them.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>One kind is always chosen.</summary>
public class MobuFilterByMobuTypeView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByType>(filter)
{
    private Toggle ToggleStarter { get; } = linker.UnsafeGet<Toggle>(0);

    private Toggle ToggleKavri { get; } = linker.UnsafeGet<Toggle>(1);

    public override void Init()
    {
        ToggleStarter.Changed.Add(_ => Choose(other: ToggleKavri));
        ToggleKavri.Changed.Add(_ => Choose(other: ToggleStarter));
    }

    public override void UpdateView()
    {
        ToggleStarter.SetQuietly(Rule.mobuTypes.Contains(MobuType.starter));
        ToggleKavri.SetQuietly(Rule.mobuTypes.Contains(MobuType.kavri));
    }

    public override bool IsDirty() => Rule.mobuTypes.Count != 2;

    private void Choose(Toggle other)
    {
        // With only starters on, switching them off turns kavri on, and the rule gets kavri alone.
        // This comes before Change, which reads the toggles.
        if (!ToggleStarter.IsOn && !ToggleKavri.IsOn)
        {
            other.SetQuietly(true);
        }
        Change(rule =>
        {
            rule.mobuTypes.Clear();
            if (ToggleStarter.IsOn)
            {
                rule.mobuTypes.Add(MobuType.starter);
            }
            if (ToggleKavri.IsOn)
            {
                rule.mobuTypes.Add(MobuType.kavri);
            }
        });
    }
}
