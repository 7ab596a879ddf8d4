/*
 * Fetches the badges of the player's wallet, then their pictures. LoadProfileBadgesJob asks the
 * game server for the list, stores it as a new UserBadgeData and only then starts
 * LoadProfileBadgeImagesJob, which reads that record back from the data system. Each picture is
 * added to the record when its own download completes, so a badge can be listed before its sprite
 * is there, or without ever getting one.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Newtonsoft.Json.Linq;

namespace Mobu;

public class BadgeInfo
{
    public string id;
    public string name;
    public string description;
    public string imageUrl;
    public long obtainedAt;
}

/// <summary>The badges of the player's wallet, and their pictures as they come.</summary>
public class UserBadgeData : Data
{
    public List<BadgeInfo> badgeInfos = [];

    [Newtonsoft.Json.JsonIgnore]
    public Dictionary<string, Sprite> badgeSprites = [];
}

public class LoadProfileBadgesJob : OptionalLoadJob
{
    protected override async Task Load()
    {
        var address = GameServerAPI.ProfileState?.kavriAddress;
        // Leaving here, or on an empty reply, keeps the stored badges as they were.
        if (!HttpConstants.Current.common.enableProfileBadge || string.IsNullOrEmpty(address))
        {
            return;
        }
        var reply = await GameServerAPI.DispatchAsync(FluxActions.GetProfileBadges(address));
        if (string.IsNullOrEmpty(reply.response))
        {
            return;
        }
        // A step missing from this path gives null, which is stored as an empty list and so
        // replaces the earlier badges.
        var badges = JObject.Parse(reply.response)["data"]?["badges"]?["results"]?.ToObject<List<BadgeInfo>>(Json.Shared);
        Locators.DataSystem.Set(new UserBadgeData { badgeInfos = badges ?? [] });
        new LoadProfileBadgeImagesJob().Start();
    }
}

/// <summary>Pictures that were loaded once lie on this machine, a quarter of their size.</summary>
public class LoadProfileBadgeImagesJob : Job
{
    private const float Scale = .25f;

    private static string Folder => Path.Combine(DataStorageUtils.DataFolder, "badges");

    protected override void Execute()
    {
        var data = Locators.DataSystem.Get<UserBadgeData>();
        if (data.badgeInfos.Count == 0)
        {
            return;
        }
        Directory.CreateDirectory(Folder);
        foreach (var badge in data.badgeInfos.Where(badge => !string.IsNullOrEmpty(badge.id) && !string.IsNullOrEmpty(badge.imageUrl)))
        {
            // The id comes from outside and must stay a file of this folder.
            var path = Path.Combine(Folder, Uri.EscapeDataString(badge.id) + ".png");
            // The escaped id "a/b" is looked up as "a%2Fb.png". A file found here is loaded in
            // place of the web address.
            var isKnown = File.Exists(path);
            var download = new DownloadImageJob(isKnown ? "file://" + path : badge.imageUrl);
            download.OnComplete += _ => Keep(data, badge.id, path, isKnown, download.result);
            download.Start();
        }
    }

    private static void Keep(UserBadgeData data, string id, string path, bool isKnown, Texture picture)
    {
        if (picture == null)
        {
            return;
        }
        // A picture from disk was scaled when it was saved. Scaling it again would leave .25 *
        // .25, a sixteenth.
        if (!isKnown)
        {
            var scale = new ScaleTextureJob(picture, Scale);
            scale.Start();
            picture = scale.result;
            AtomicFile.Write(path, picture.ToPng());
        }
        data.badgeSprites[id] = new Sprite(picture);
    }
}
