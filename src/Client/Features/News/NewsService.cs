/*
 * Fetches the news, keeps it sorted by id, and tells which pieces are unread. The ids already read
 * live in UserNewsData, apart from the items, so a new Fetch does not make old news unread.
 * ChangedEvent follows both a reply and a reading, so that listeners can ask for the count again.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

public class NewsItem
{
    public int id;
    public string title;
    public string content;
    public string tabName;
    public string banner;
}

/// <summary>What the makers have to tell, and what of it the player has read.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public class NewsService : VessaSingleton<NewsService>
{
    public Listeners ChangedEvent { get; } = new();

    public List<NewsItem> Items { get; private set; } = [];

    public static bool FeatureAvailable => !HttpConstants.Current.featureSetting.IsHidden(FeatureInfo.FeatureNews);

    public bool HasUnread => GetUnreadCount() > 0;

    private static UserNewsData Viewed => Locators.DataSystem.Get<UserNewsData>();

    public static bool IsRead(NewsItem news) => Viewed.viewedNewIds.Contains(news.id);

    /// <summary>
    /// A hidden feature counts 0 whatever was fetched, and HasUnread is false with it.
    /// </summary>
    public int GetUnreadCount() => !FeatureAvailable ? 0 : Items.FindAll(news => !IsRead(news)).Count;

    public void SetReadIfNot(NewsItem news)
    {
        Viewed.viewedNewIds.Add(news.id);
        // Marked after the change and before the event, so listeners already find the piece read.
        Viewed.MarkDirty();
        ChangedEvent.Invoke();
    }

    public void Fetch(Action onComplete = null) => GameServerAPI.Dispatch(FluxActions.GetNews(), reply =>
    {
        // A failed reply leaves the earlier items in place, but onComplete and ChangedEvent still
        // run.
        if (reply.IsSucceed)
        {
            // A reply that cannot be read as a page, or has no items, gives an empty list, never
            // null.
            Items = [.. (Json.TryRead<NewsPage>(reply.response)?.items ?? []).OrderBy(news => news.id)];
            // Their pictures are there when the player opens them.
            Items.FindAll(news => news.banner.IsOk()).ForEach(news => MasterAssetDB.LoadSpriteAsync(news.banner, null));
        }
        onComplete?.Invoke();
        ChangedEvent.Invoke();
    });

    private class NewsPage
    {
        public List<NewsItem> items;
    }
}
