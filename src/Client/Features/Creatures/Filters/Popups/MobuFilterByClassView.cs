/*
 * Offers a box for each class and one for all of them, with MobuClass.None as the key for all.
 * Init builds the boxes and has to run before UpdateView; a choice replaces the rule's whole set
 * and runs the filter.
 */
using System;
using System.Linq;
using Core;

namespace Mobu;

public class MobuFilterByClassView(ComponentLinker linker, DataFilter<MobuData> filter) : MobuFilterView<MobuFilterByClass>(filter)
{
    private MobuFilterBoxes<MobuClass> _boxes;

    public override void Init()
    {
        _boxes = new(linker, MobuClass.None, classes => Change(rule => rule.classes = classes));
        _boxes.Add(MobuClass.None, null, I2L.SafeGet("all_class"));
        // None already has its box as the one for all, and adding it again would replace that
        // entry.
        foreach (var mobuClass in Enum.GetValues<MobuClass>().Where(mobuClass => mobuClass != MobuClass.None))
        {
            _boxes.Add(mobuClass, $"class/{mobuClass}", mobuClass.LName());
        }
        _boxes.HideTemplate();
    }

    public override void UpdateView() => _boxes.Show(Rule.classes);

    public override bool IsDirty() => !Rule.classes.SetEquals([MobuClass.None]);
}
