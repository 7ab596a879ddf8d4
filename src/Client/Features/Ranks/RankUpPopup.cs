/*
 * Fills a popup with the player's rank and a list of rewards. OnBeforeShow takes the ViewData
 * given by the opener and passes on to FillData, which reads rank, tier and stars from
 * UserRankData itself, so only the rewards come from outside.
 */
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player has reached a rank for the first time this season.</summary>
public class RankUpPopup : BaseUIView
{
    [InTemplate] private Label _txtRank;
    [InTemplate] private Image _imgRank;
    [InTemplate] private Label _txtVstar;
    [InTemplate] private ItemView _refItemView;
    [InTemplate] private SceneObject _rewards;
    [InTemplate] private GridLayout _grid;

    /// <summary>So many fit beside each other.</summary>
    private const int MostInRow = 5;

    private readonly List<ItemView> _itemViews = [];
    private ViewData _viewData;

    public class ViewData
    {
        public List<ItemQuantity> rewards = [];
    }

    protected override void OnBeforeShow(object initData)
    {
        _viewData = initData as ViewData;
        // Init data that is null or of another type skips the filling, and labels and rewards keep
        // what they had.
        if (_viewData != null)
        {
            FillData();
        }
    }

    private void FillData()
    {
        if (Locators.DataSystem.Get<UserRankData>().yourRank is { } own)
        {
            _txtRank.SafeText(own.LRankTier());
            _txtVstar.SafeText(own.Stars);
            UIHelper.LoadSpriteAsync(_imgRank, Locators.DataSystem.Get<VstarRankInfos>().Get(own.rank, own.tier)?.image);
        }
        // Five rewards fill one row, a sixth opens the second; the count of rows stops at two.
        _grid.Rows = _viewData.rewards.Count > MostInRow ? 2 : 1;
        Utils.ShowCachedViews(_refItemView, _viewData.rewards.ToUserItems(), _itemViews, (view, item) => view.Setup(item));
        _rewards.SafeActive(_viewData.rewards.Count > 0);
    }
}
