/*
 * Steps the pureness that the filter asks for up and down between 0 and 7, where 0 stands for all.
 * Step changes the rule, runs the filter and redraws the label and the buttons.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>How many parts share a class.</summary>
public class MobuFilterByPurenessView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByPureness>(filter)
{
    private const int kMaxPureness = 7;

    private Button BtnPrev { get; } = linker.UnsafeGet<Button>(0);

    private Button BtnNext { get; } = linker.UnsafeGet<Button>(1);

    public override void Init()
    {
        BtnPrev.AddClickListener(() => Step(-1));
        BtnNext.AddClickListener(() => Step(1));
    }

    public override void UpdateView()
    {
        linker.UnsafeGet<Label>(2).SafeText(Rule.value == 0 ? I2L.all : Rule.value);
        // These two lines alone keep the value in range, as Step doesn't check it. At 0 only the
        // next button works, at 7 only the previous one.
        BtnPrev.Interactable = Rule.value > 0;
        BtnNext.Interactable = Rule.value < kMaxPureness;
    }

    public override bool IsDirty() => Rule.value > 0;

    private void Step(int step)
    {
        Change(rule => rule.value += step);
        UpdateView();
    }
}
