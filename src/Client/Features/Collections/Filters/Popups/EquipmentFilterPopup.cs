/*
 * Connects the switches of a filter popup to the rules of a DataFilter that the opener hands over
 * in ViewData. OnBeforeShow lets the subclass add its own choices, adds the shared ones and then
 * shows the state of them all. A flipped switch goes through Change, which alters the rule,
 * applies the filter and reads every switch back from the rules. The rules thus hold the state and
 * the switches only mirror it.
 */
using System;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What a collection shows. Every choice works at once, behind the popup as well.</summary>
public abstract class EquipmentFilterPopup<T> : BaseUIView
    where T : class, IEquipment
{
    private ComponentLinker _linker;

    /// <summary>Shows in every switch what the rules say.</summary>
    private Action _showChoices;

    protected abstract string FoundText { get; }

    protected DataFilter<T> Filter { get; private set; }

    protected override void Created()
    {
        _linker = Get<ComponentLinker>();
        _linker.UnsafeGet<Button>(0).AddClickListener(HideAndDestroy);
        _linker.UnsafeGet<Button>(1).AddClickListener(Clear);
    }

    protected override void OnBeforeShow(object initData)
    {
        var data = (ViewData)initData;
        Filter = data.filter;
        // The filter belongs to the opener and can outlive the popup, so OnBeforeHide has to
        // remove this handler again.
        Filter.OnChange.Add(ShowTotal);
        AddChoices();
        var (crafting, owning, chain) = (Group(7), Group(8), Group(9));
        Add<FilterByCraftable<T>>(crafting, 0);
        Add<FilterByUncraftable<T>>(crafting, 1);
        Add<FilterByDisenchantable<T>>(crafting, 2);
        Add<FilterByUndisenchantable<T>>(crafting, 3);
        Add<FilterByKavri<T>>(chain, 0);
        Add<FilterBySeal<T>>(chain, 1);
        // Without the group its two switches are not connected, and this popup does not touch the
        // rules for owned and unowned.
        owning.Owner.Active = data.showOwningGroup;
        if (data.showOwningGroup)
        {
            Add<FilterByOwned<T>>(owning, 0);
            Add<FilterByUnowned<T>>(owning, 1);
        }
        // Runs after the Add calls, since each of them appends its switch to this delegate; before
        // the first one it is null.
        _showChoices();
        ShowTotal();
    }

    protected override void OnBeforeHide() => Filter.OnChange.Remove(ShowTotal);

    /// <summary>The choices of this collection alone.</summary>
    protected abstract void AddChoices();

    protected virtual void Reset()
    {
        // Only rules that are an IFilterToggle go back to their defaults. Others, such as a
        // keyword, stay as they are, and a subclass must reset its own.
        foreach (var rule in Filter.GetRulesAndModify())
        {
            (rule as IFilterToggle)?.Reset();
        }
    }

    protected ComponentLinker Group(int slot) => _linker.UnsafeGet<ComponentLinker>(slot);

    protected void Add<TRule>(Toggle toggle, Func<TRule, bool> get, Action<TRule, bool> set)
        where TRule : DataFilterRule<T>, new()
    {
        toggle.Changed.Add(isOn => Change<TRule>(rule => set(rule, isOn)));
        // Must not raise Changed, as that would lead through Change back to here. The rule is
        // looked up at each call and not captured.
        _showChoices += () => toggle.SetQuietly(get(Filter.EnsureRule<TRule>()));
    }

    protected void Change<TRule>(Action<TRule> change)
        where TRule : DataFilterRule<T>, new()
    {
        change(Filter.GetRuleAndModify<TRule>());
        Filter.Apply();
        // One change can affect several switches, as with a button that flips a whole group, so
        // all are refreshed.
        _showChoices();
    }

    private void Add<TRule>(ComponentLinker group, int slot)
        where TRule : FilterToggle<T>, new() =>
        Add<TRule>(group.UnsafeGet<Toggle>(slot), rule => rule.include, (rule, isOn) => rule.include = isOn);

    private void ShowTotal() => _linker.UnsafeGet<Label>(2).Text = FoundText.Replace("{number}", $"{Filter.Count}");

    private void Clear()
    {
        Reset();
        Filter.Apply();
        _showChoices();
    }

    public class ViewData
    {
        public DataFilter<T> filter;
        public bool showOwningGroup = true;
    }
}
