/*
 * Shows how many runes and charms are about to be taken apart and which materials come of it, then
 * hands the answer to the caller's callback as true or false. It takes nothing apart itself;
 * DisenchantingView sends the request once the answer is yes.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using Mobu.Crafting;
using UIManagement;

namespace Mobu;

/// <summary>Asks before runes and charms are gone for good.</summary>
public class DisenchantConfirmPopup : BaseUIView
{
    public Label txtMessage;
    public GainedItemView refItemView;

    private readonly List<GainedItemView> _itemViews = [];
    private ViewData _data;

    /// <summary>
    /// Relies on _data from OnBeforeShow. The callback may be null, and then the answer goes
    /// nowhere.
    /// </summary>
    public void OnClick_Yes() => HideAfter(() => _data.callback?.Invoke(true));

    public void OnClick_No() => HideAfter(() => _data.callback?.Invoke(false));

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        txtMessage.SafeText(I2L.SafeGet("disenchant_confirm")
            .Replace("{totalRune}", _data.runes.ToString(CultureInfo.InvariantCulture))
            .Replace("{totalCharm}", _data.charms.ToString(CultureInfo.InvariantCulture)));
        Utils.ShowCachedViews(refItemView, _data.items, _itemViews, static (view, item) => view.Setup(item.Item(), item.quantity, 0));
    }

    public class ViewData
    {
        public int runes;
        public int charms;

        /// <summary>What they turn into.</summary>
        public List<UserItem> items = [];
        public Action<bool> callback;
    }
}
