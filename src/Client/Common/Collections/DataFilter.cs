using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>
/// The items of a list that pass a set of rules, in the order of the list. To change a rule take it with
/// <see cref="GetRuleAndModify"/>, set it, then <see cref="Apply"/>: only what comes after the first change is worked out anew.
/// </summary>
public class DataFilter<T>
    where T : class
{
    private readonly Dictionary<Type, DataFilterRule<T>> _rules = [];
    private readonly List<T> _filteredItems = [];

    /// <summary>The rules that the last run went through, one after the other.</summary>
    private readonly List<DataFilterRule<T>> _chain = [];
    private IReadOnlyList<T> _baseItems;
    private bool _hasNewItems;

    public DataFilter() => FilteredItems = _filteredItems.AsReadOnly();

    /// <summary>After every run.</summary>
    public Listeners OnChange { get; } = new();

    /// <summary>Null before there is a list.</summary>
    public IReadOnlyList<T> BasedItems => _baseItems;

    /// <summary>Always shows the last result.</summary>
    public ReadOnlyCollection<T> FilteredItems { get; }

    public int Count => _filteredItems.Count;

    /// <summary>Another one whenever changed rules let others through. What <see cref="SetItems"/> brings or takes away answers the same.</summary>
    public int Question { get; private set; }

    public T Get(int index) => _filteredItems[index];

    public void SetItems(IReadOnlyList<T> items, bool apply = true)
    {
        (_baseItems, _hasNewItems) = (items, true);
        MarkAllModified();
        if (apply)
        {
            Apply();
        }
    }

    /// <summary>The rule of this class; a new one when there is none.</summary>
    public R EnsureRule<R>()
        where R : DataFilterRule<T>, new()
    {
        if (!_rules.TryGetValue(typeof(R), out var rule))
        {
            _rules[typeof(R)] = rule = new R { Enable = true, IsModified = true };
        }
        return (R)rule;
    }

    public R GetRuleAndModify<R>()
        where R : DataFilterRule<T>, new()
    {
        var rule = EnsureRule<R>();
        rule.IsModified = true;
        return rule;
    }

    public void RemoveRule<R>()
        where R : DataFilterRule<T>
    {
        _rules.Remove(typeof(R));
        MarkAllModified();
    }

    public void RemoveAllRule() => _rules.Clear();

    public IReadOnlyCollection<DataFilterRule<T>> GetRules() => _rules.Values;

    public IReadOnlyCollection<DataFilterRule<T>> GetRulesAndModify()
    {
        MarkAllModified();
        return GetRules();
    }

    public void MarkAllModified()
    {
        foreach (var rule in _rules.Values)
        {
            rule.IsModified = true;
        }
    }

    public void EnableAllRules(bool value)
    {
        foreach (var rule in _rules.Values)
        {
            rule.Enable = value;
        }
    }

    /// <summary>When a rule fails, the result stays as it was, and the next run begins with that rule.</summary>
    public ReadOnlyCollection<T> Apply()
    {
        var rules = _rules.Values.Where(rule => rule.Enable).OrderBy(rule => rule.Priority).ThenBy(rule => rule.GetType().Name, StringComparer.Ordinal).ToList();
        var unchanged = rules.Zip(_chain).TakeWhile(pair => pair.First == pair.Second && !pair.First.IsModified).Count();
        _chain.RemoveRange(unchanged, _chain.Count - unchanged);
        var result = _chain.LastOrDefault()?.Items ?? _baseItems ?? [];
        foreach (var rule in rules.Skip(unchanged))
        {
            result = rule.Filter(result);
            rule.IsModified = false;
            _chain.Add(rule);
        }
        Question += _hasNewItems || _filteredItems.SequenceEqual(result) ? 0 : 1;
        _hasNewItems = false;
        _filteredItems.Clear();
        _filteredItems.AddRange(result);
        OnChange.Invoke();
        return FilteredItems;
    }
}
