using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Shows what the player received: items as cells, creatures as cards.</summary>
public class RewardsView : BaseUIView
{
    /// <summary>Room below the rewards, with and without the way to the teams.</summary>
    private const float GuideRoom = 230, PlainRoom = 10;

    private const int FewestColumns = 4, MostColumns = 5;

    public Transform paper;
    public SceneObject imageTitle;
    public Label tmpTitle;
    public Label tmpDescription;
    public Label tmpAction;
    public Label tmpClose;
    public Button buttonAction;
    public Button buttonClose;
    public Button buttonTeamGuide;
    public ListUserItemView listView;
    public GridLayout gridLayout;
    public MobuItemView mobuViewTemplate;

    private readonly List<MobuItemView> mobuViews = [];
    private ViewData viewData;

    public class ViewData
    {
        /// <summary>Without one a picture stands in its place.</summary>
        public string title;
        public string description = I2L.reward_received;
        public List<UserItem> items = [];
        public Action onHide;

        /// <summary>Without it a click closes nothing.</summary>
        public string closeText = I2L.tap_to_close;
        public string actionButtonText;
        public Action actionButtonCallback;
    }

    public static void ShowPopup(ViewData viewData) => UIManager.Open(UINames.Home.Rewards, viewData);

    public void OnClickAction()
    {
        viewData.actionButtonCallback?.Invoke();
        Hide();
    }

    protected override void OnBeforeShow(object initData)
    {
        var others = viewData;
        viewData = (ViewData)initData;
        if (others != null)
        {
            // They are still open: the player sees both, and whoever waits for either hears that they are closed.
            viewData.items = others.items.Concat(viewData.items).Sum();
            viewData.onHide = others.onHide + viewData.onHide;
        }
        var hasTitle = !string.IsNullOrEmpty(viewData.title);
        imageTitle.SafeActive(!hasTitle);
        tmpTitle.SafeActive(hasTitle);
        tmpTitle.SafeText(viewData.title);
        tmpDescription.SafeText(viewData.description);
        var canClose = !string.IsNullOrEmpty(viewData.closeText);
        tmpClose.SafeText(viewData.closeText);
        tmpClose.SafeActive(canClose);
        buttonClose.SafeEnable(canClose);
        tmpAction.SafeText(viewData.actionButtonText);
        buttonAction.SafeActive(!string.IsNullOrEmpty(viewData.actionButtonText));
        var items = viewData.items.FindAll(item => !MobuItemView.IsMobu(item.itemID) && item.quantity > 0);
        ShowColumns(Math.Clamp(items.Count, FewestColumns, MostColumns));
        listView.Setup(items, selectable: false);
        foreach (var cell in gridLayout.Owner.GetAllBelow<ItemView>())
        {
            // "Full" is said of what the player has, not of a first one that he gets.
            cell.noticeMax.SafeActive(false);
            if (canClose)
            {
                cell.OnClicked.Add(_ => Hide());
            }
        }
        ShowMobus(viewData.items.Where(item => MobuItemView.IsMobu(item.itemID)).Select(item => item.Item()).Where(item => item != null).ToList());
    }

    protected override void OnShown() => this.RebuildLayout_ForParents(gridLayout.Transform);

    protected override void OnHided()
    {
        var closed = viewData;
        viewData = null;
        closed.onHide?.Invoke();
    }

    /// <summary>The paper grows with them.</summary>
    private void ShowColumns(int count)
    {
        paper.SetWidth(paper.Size.X + ((count - gridLayout.Columns) * (gridLayout.CellSize.X + gridLayout.Spacing.X)));
        gridLayout.Columns = count;
    }

    private void ShowMobus(List<ItemInfo> mobus)
    {
        buttonTeamGuide.SafeActive(mobus.Count > 0);
        gridLayout.Padding = gridLayout.Padding with { Bottom = mobus.Count > 0 ? GuideRoom : PlainRoom };
        Utils.ShowCachedViews(mobuViewTemplate, mobus, mobuViews, (view, item) => view.Setup(item));
    }
}
