using System;
using System.Collections.Generic;
using Core;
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
    public event Action ChangedEvent;

    public List<NewsItem> Items { get; private set; } = [];

    public static bool FeatureAvailable => !HttpConstants.Current.featureSetting.IsHidden(FeatureInfo.FeatureNews);

    public bool HasUnread => GetUnreadCount() > 0;

    private static UserNewsData Viewed => Locators.DataSystem.Get<UserNewsData>();

    public int GetUnreadCount() => !FeatureAvailable ? 0 : Items.FindAll(item => !Viewed.viewedNewIds.Contains(item.id)).Count;

    public void Fetch(Action onComplete = null) => GameServerAPI.Dispatch(FluxActions.GetNews(), reply =>
    {
        if (reply.IsSucceed && Json.TryRead<NewsPage>(reply.response) is { items: { } items })
        {
            Items = items;
            ChangedEvent?.Invoke();
        }
        onComplete?.Invoke();
    });

    private class NewsPage
    {
        public List<NewsItem> items;
    }
}
