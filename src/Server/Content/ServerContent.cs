/*
 * Reads the server's JSON files when it is constructed, one for each property, and keeps the rows
 * in memory. If a read throws, no object comes into being. The properties can't be set again, but
 * their lists and dictionaries are shared by all requests, so callers should treat them as
 * read-only.
 */
using System.Collections.Generic;
using System.IO;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>The server's own rows in <c>content/server</c>: what it offers, sends and pays out.</summary>
internal sealed class ServerContent(string contentFolder)
{
    public NewcomerRow Newcomer { get; } = Read<NewcomerRow>(contentFolder, "newcomer");
    /// <summary>
    /// SpecialAccountRow.Of takes the first row whose prefix fits, so a longer prefix must stand
    /// before a shorter one that it begins with.
    /// </summary>
    public List<SpecialAccountRow> SpecialAccounts { get; } = Read<List<SpecialAccountRow>>(contentFolder, "special-accounts");
    /// <summary>
    /// At least one row is needed: SpecialAccountRow.Shape takes the first as the other party of
    /// its loans.
    /// </summary>
    public List<MadeUpPlayerRow> Players { get; } = Read<List<MadeUpPlayerRow>>(contentFolder, "players");
    public List<OpponentRow> Opponents { get; } = Read<List<OpponentRow>>(contentFolder, "opponents");
    public Dictionary<string, BattleRewardRow> BattleRewards { get; } = Read<Dictionary<string, BattleRewardRow>>(contentFolder, "battle-rewards");
    public Dictionary<string, LessonRow> Lessons { get; } = Read<Dictionary<string, LessonRow>>(contentFolder, "lessons");
    public List<MailRow> Mails { get; } = Read<List<MailRow>>(contentFolder, "mails");
    public List<MissionRow> Missions { get; } = Read<List<MissionRow>>(contentFolder, "missions");
    public List<ShopRow> Shops { get; } = Read<List<ShopRow>>(contentFolder, "shops");
    public List<DailyEventRow> DailyEvents { get; } = Read<List<DailyEventRow>>(contentFolder, "daily-events");
    public List<BlessingRow> Blessings { get; } = Read<List<BlessingRow>>(contentFolder, "blessings");
    public List<BadgeRow> Badges { get; } = Read<List<BadgeRow>>(contentFolder, "badges");
    public List<NewsRow> News { get; } = Read<List<NewsRow>>(contentFolder, "news");

    /// <summary>Overrides of the client's settings, with "{server}" for this server's address.</summary>
    public JObject Configuration { get; } = Read<JObject>(contentFolder, "configuration");

    /// <summary>
    /// The name is that of the file without its ending: "news" reads server/news.json in the
    /// content folder.
    /// </summary>
    private static T Read<T>(string folder, string name) => Json.ReadFile<T>(Path.Combine(folder, "server", name + ".json"));
}
