/*
 * Gathers the filter groups around the one filter that the opener passes in. OnBeforeShow builds
 * the groups, each on its own part of the layout, and a choice in one changes the filter directly.
 * The popup listens to the filter to keep the count of creatures current. On the way out it writes
 * to isFiltering whether any group differs from its defaults.
 */
using System.Collections.Generic;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Chooses which creatures a list shows. Each choice works at once.</summary>
public class MobusFilterPopup : BaseUIView
{
    private readonly List<IMobuFilterView> filterViews = [];
    private ComponentLinker _linker;
    private MyMobusView.FilterData _data;

    protected override void Created()
    {
        _linker = Get<ComponentLinker>();
        _linker.UnsafeGet<Button>(0).AddClickListener(Close);
        _linker.UnsafeGet<Button>(1).AddClickListener(Clear);
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (MyMobusView.FilterData)initData;
        var filter = _data.dataFilter;
        filter.OnChange.Add(this, ShowCount);
        filterViews.AddRange([
            new MobuFilterByPartView(Group(3), filter), new MobuFilterByCollectionView(Group(4), filter), new MobuFilterByMobuTypeView(Group(5), filter),
            new MobuFilterByClassView(Group(7), filter), new MobuFilterByPurenessView(Group(6), filter), new MobuFilterByEquipmentView(Group(8), filter),
            new MobuFilterByStatusView(Group(9), filter),
        ]);
        // Init makes the boxes and slots that UpdateView then sets, so the order matters.
        filterViews.ForEach(view => view.Init());
        filterViews.ForEach(view => view.UpdateView());
        ShowCount();
    }

    private ComponentLinker Group(int slot) => _linker.UnsafeGet<ComponentLinker>(slot);

    private void ShowCount() => _linker.UnsafeGet<Label>(2).SafeText(I2L.SafeGet("mobu_found").Replace("{number}", $"{_data.dataFilter.Count}"));

    private void Close()
    {
        _data.isFiltering = filterViews.Exists(view => view.IsDirty());
        HideAndDestroy();
    }

    private void Clear()
    {
        filterViews.ForEach(view => view.Clear());
        // The groups only put fresh rules in, so the filter runs once for all of them. The views
        // are drawn from the new rules afterwards.
        _data.dataFilter.Apply();
        filterViews.ForEach(view => view.UpdateView());
        _data.isFiltering = false;
    }
}
