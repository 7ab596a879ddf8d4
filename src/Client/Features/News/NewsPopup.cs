/*
 * Shows the news of NewsService as a row of tabs with one piece open below. Each showing fills the
 * tabs anew from the service's list, opens a piece, and only then listens to the tabs. Show fills
 * in the text and banner and marks the piece as read.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.News;

/// <summary>What has happened in the valley: a tab for each piece, and the one that is open.</summary>
public class NewsPopup : BaseUIView
{
    public ScrollRect scrollRect;
    public ToggleImageComp togglePrefab;
    public Label title;
    public Label content;
    public Image banner;
    public SceneObject bannerWindow;
    public SceneObject empty;

    private readonly List<ToggleImageComp> toggles = [];

    private static List<NewsItem> newsInfos => NewsService.instance.Items;

    /// <summary>
    /// The prefab only serves as the pattern for the tabs.
    /// </summary>
    protected override void Created() => togglePrefab.SafeActive(false);

    protected override void OnShown()
    {
        // Tabs are used again at the next showing; an old listener would still open the news it
        // was made for.
        toggles.ForEach(tab => tab.RemoveAllListener());
        Utils.ShowCachedViews(togglePrefab, newsInfos, toggles, (tab, news) =>
        {
            tab.Owner.Name = $"news-{news.id}";
            tab.SetContent(I2L.SafeGet(news.tabName, news.tabName));
        });
        empty.SafeActive(newsInfos.Count == 0);
        // With the ids 3, 5 and 8 and only 3 read, 5 opens; when all are read, 3 does.
        var first = newsInfos.Find(news => !NewsService.IsRead(news)) ?? newsInfos.FirstOrDefault();
        if (first == null)
        {
            title.SafeText("");
            content.SafeText("");
            bannerWindow.SafeActive(false);
            return;
        }
        // Tabs and news share their order, so one index serves both. No listener is attached yet,
        // so this does not call Show a second time.
        toggles[newsInfos.IndexOf(first)].IsOn = true;
        Show(first);
        foreach (var (tab, news) in toggles.Zip(newsInfos))
        {
            tab.AddListener(isOn =>
            {
                if (isOn)
                {
                    Show(news);
                }
            });
        }
    }

    private void Show(NewsItem news)
    {
        title.SafeText(I2L.SafeGet(news.title, news.title));
        // Moments are converted after the translation, because the translated text may contain
        // them too.
        content.SafeText(TimestampUtils.ConvertTimestampToLocal(I2L.SafeGet(news.content, news.content), "news"));
        bannerWindow.SafeActive(news.banner.IsOk());
        if (news.banner.IsOk())
        {
            UIHelper.LoadSpriteAsync(banner, news.banner);
        }
        scrollRect.ToStart();
        NewsService.instance.SetReadIfNot(news);
    }
}
