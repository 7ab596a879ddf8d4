namespace Mobu;

/// <summary>A group of choices in the filter of creatures. Each has a rule of its own.</summary>
public interface IMobuFilterView
{
    void Init();

    /// <summary>Shows what the rule says.</summary>
    void UpdateView();

    /// <summary>Back to the choices that hide nothing. The caller applies the filter.</summary>
    void Clear();

    bool IsDirty();
}

/// <summary>What the groups share: the filter, and their rule in it.</summary>
public abstract class MobuFilterView<TRule>(DataFilter<MobuData> filter) : IMobuFilterView
    where TRule : DataFilterRule<MobuData>, new()
{
    protected DataFilter<MobuData> Filter { get; } = filter;

    protected TRule Rule => Filter.EnsureRule<TRule>();

    public abstract void Init();

    public abstract void UpdateView();

    public abstract bool IsDirty();

    public void Clear()
    {
        Filter.RemoveRule<TRule>();
        Filter.EnsureRule<TRule>();
    }

    /// <summary>The filter runs anew with the changed rule.</summary>
    protected void Change(System.Action<TRule> change)
    {
        change(Filter.GetRuleAndModify<TRule>());
        Filter.Apply();
    }
}
