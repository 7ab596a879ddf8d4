/*
 * Shows a list of recommended teams and, after a click on one, its page in the same view.
 * OnBeforeShow fills the list from the master data and gives each entry OnItemClicked as its
 * callback. That picks the rows of the clicked guide and hands them to guideInfo, which builds the
 * page. ShowPage switches between the two.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Teams that go well together. A click on one opens its page.</summary>
public class TeamGuideView : BaseUIView
{
    public Label txtTitle;
    public TeamGuideItemView refItem;
    public SceneObject guideList;
    public GuideInfoView guideInfo;

    private readonly List<TeamGuideItemView> itemViews = [];

    protected override void Created() => refItem.SafeActive(false);

    protected override void OnBeforeShow(object initData)
    {
        txtTitle.SafeText(I2L.SafeGet("team_guide", "Team Guide"));
        // The list comes first at each opening, even if a page was open when the view was last
        // closed.
        ShowPage(false);
        var guides = Locators.DataSystem.Get<GuideInfos>().OrderBy(guide => guide.displayOrder).ToList();
        Utils.ShowCachedViews(refItem, guides, itemViews, (view, guide) => view.SetInfo(guide, OnItemClicked));
    }

    public void OnItemClicked(GuideInfo guide)
    {
        ShowPage(true);
        // Rows are matched by guideId; their order is left to SetData, which sorts them.
        guideInfo.SetData(Locators.DataSystem.Get<GuideDisplayInfos>().Where(row => row.guideId == guide.guideId));
    }

    /// <summary>The page closes first.</summary>
    public void OnClick_Close()
    {
        // Whether the page is active tells where the player is, so the first close leads back to
        // the list and the second leaves the view.
        if (guideInfo.Owner.Active)
        {
            ShowPage(false);
        }
        else
        {
            Hide();
        }
    }

    private void ShowPage(bool isPage)
    {
        // One is shown exactly when the other is hidden, which OnClick_Close relies on.
        guideList.SafeActive(!isPage);
        guideInfo.SafeActive(isPage);
    }
}

/// <summary>A team in the list of the guide.</summary>
public class TeamGuideItemView : Component
{
    public Label txtTitle;
    public Image mobu1;
    public Image mobu2;
    public Image mobu3;

    /// <summary>
    /// Gets the guide back on a click, so one handler serves the whole list.
    /// </summary>
    private Action<GuideInfo> _onClicked;

    [NotInTemplate] public GuideInfo info { get; private set; }

    public void SetInfo(GuideInfo guide, Action<GuideInfo> onClicked)
    {
        (info, _onClicked) = (guide, onClicked);
        txtTitle.SafeText(I2L.SafeGet(guide.text));
        LoadMobu(guide.mobu1, mobu1);
        LoadMobu(guide.mobu2, mobu2);
        LoadMobu(guide.mobu3, mobu3);
    }

    public void OnClick() => _onClicked?.Invoke(info);

    private static void LoadMobu(string address, Image image)
    {
        if (!string.IsNullOrWhiteSpace(address))
        {
            image.SetSpriteFromMasterAssetDB(address);
        }
    }
}
