/*
 * Shows the cards from CardInfos in a scroll list and hands the one that is clicked to the
 * opener's callback. Created wires the widgets, OnBeforeShow fills the filter and copies a toggle
 * for each part on offer, and from then on Select and Search change one rule each. Both end in
 * Renew, which applies the shared filter and gives it to the list. Cells and clicks look their
 * card up in that same filter by the item's index.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Lets the player pick one card of all that there are.</summary>
public class PartFilterView : BaseUIView
{
    private const string CellType = "card";

    private readonly DataFilter<CardInfo> filter = new();
    private readonly Dictionary<PartType, Toggle> partToggles = [];
    private ComponentLinker _linker;
    private ViewData _data;

    private ScrollView ScrollView => _linker.UnsafeGet<ScrollView>(1);

    protected override void Created()
    {
        _linker = Get<ComponentLinker>();
        _linker.UnsafeGet<Button>(0).AddClickListener(HideAndDestroy);
        _linker.UnsafeGet<InputField>(4).Changed.Add(Search);
        ScrollView.FuncItemType = _ => CellType;
        ScrollView.ActionItemDisplay = item => item.Owner.GetBelow<CardView>().SetCardInfo(filter.Get(item.Index), null);
        ScrollView.ActionItemSelection = Pick;
    }

    protected override void OnBeforeShow(object initData)
    {
        // Without a ViewData the defaults hold: each part is offered, and both type flags are on.
        _data = initData as ViewData ?? new();
        var rule = filter.GetRuleAndModify<CardFilterByType>();
        (rule.isNft, rule.isStarter) = (_data.isNft, _data.isStarter);
        filter.SetItems([.. Locators.DataSystem.Get<CardInfos>()]);
        var template = _linker.UnsafeGet<SceneObject>(3);
        foreach (var partType in Enum.GetValues<PartType>().Where(type => type != PartType.None && (_data.allowPartType is PartType.None || type == _data.allowPartType)))
        {
            MakeToggle(template.Copy(_linker.UnsafeGet<SceneObject>(2)), partType);
        }
        template.Active = false;
        // Select also does the first Apply, so the items and the type rule have to be set before
        // it. With no part prescribed, the list starts with Eyes.
        Select(_data.allowPartType == PartType.None ? PartType.Eyes : _data.allowPartType);
    }

    private void MakeToggle(SceneObject copy, PartType partType)
    {
        var parts = copy.Get<ComponentLinker>();
        parts.UnsafeGet<Image>(1).SafeSprite(partType.GetGoldenSprite());
        parts.UnsafeGet<Label>(2).SafeText(partType.LName());
        partToggles[partType] = parts.UnsafeGet<Toggle>(0);
        partToggles[partType].Changed.Add(_ => Select(partType));
    }

    private void Select(PartType partType)
    {
        foreach (var (type, toggle) in partToggles)
        {
            // Set quietly, because a toggle's Changed handler is Select itself.
            toggle.SetQuietly(type == partType);
            // The chosen toggle can't be clicked again, so the player can't switch it off and
            // leave no part chosen.
            toggle.Interactable = type != partType;
        }
        filter.GetRuleAndModify<CardFilterByPartType>().partType = partType;
        Renew();
    }

    private void Search(string text)
    {
        filter.GetRuleAndModify<CardFilterByKeyword>().keyword = text;
        Renew();
    }

    private void Renew()
    {
        filter.Apply();
        ScrollView.Show(filter);
    }

    private void Pick(ScrollViewItem item)
    {
        // Without a callback a click does nothing, and the popup stays open.
        if (_data.onSelected != null)
        {
            _data.onSelected(filter.Get(item.Index));
            HideAndDestroy();
        }
    }

    public class ViewData
    {
        public Action<CardInfo> onSelected;

        /// <summary>None offers all of them.</summary>
        public PartType allowPartType = PartType.None;
        public bool isNft = true;
        public bool isStarter = true;
    }
}
