/*
 * Creates, changes, shows and finds player profiles. A player without a name counts as having no
 * profile, and this one test drives the replies, the search and Find. Reply builds the view that
 * others may see, and Mine adds the fields meant for the player alone. Names pass through
 * CheckName and avatars through CheckAvatar before they are stored.
 */
using System;
using System.Linq;

namespace Mobu.Server;

internal static class Profiles
{
    private const int longestName = 48;

    private sealed record Changes(string? Name, string? Avatar);
    /// <summary>
    /// The last three have defaults so that Reply can leave out the name changes and the ban, which
    /// only Mine fills in.
    /// </summary>
    private sealed record ProfileReply(
        string UserID, string? Name, string Avatar, SeasonRank Rank, int Tier, int Level, int CraftingLevel, long LastOnline,
        string? KavriAddress, Wallet[]? Addresses, int? TimesOfNameChanged = null, long? BanUntil = null, bool IsScholar = false);
    private sealed record Wallet(string Address, string Type);

    public static void Map(Routes game)
    {
        // A banned player gets his profile too: its ban is told, and leads back to the login.
        game.Signed.Get("/users/me/profiles", Mine);
        // The name is checked only while there is none, so a repeated request keeps the first name
        // and succeeds whatever it sends.
        game.Post("/users/me/profiles", call =>
        {
            // Who asks twice, because the first answer got lost, keeps the profile.
            call.Me.Name ??= CheckName(call.Body<Changes>().Name);
            return Mine(call);
        });
        game.Patch("/users/me/profiles", Change);
        game.Open.Get("/users/{id}/profiles", call => Reply(call, Find(call, call.Route("id"))));
        game.Open.Get("/users/profiles", call =>
        {
            // An id or address must match exactly, a name may match in part and in any case. An
            // empty keyword finds nobody instead of everybody.
            string keyword = (call.Query("keyword") ?? "").Trim();
            return call.Page(call.World.Players.Values
                .Where(player => player.Name != null && keyword != ""
                    && (player.ID == keyword || player.KavriAddress == keyword || player.Name.Contains(keyword, StringComparison.OrdinalIgnoreCase)))
                .Select(player => Reply(call, player)));
        });
    }

    private static object Change(Call call)
    {
        var changes = call.Body<Changes>();
        if (call.Me.Name == null)
        {
            throw Missing;
        }
        // Checked before the avatar is stored, so a bad name leaves the whole profile unchanged. A
        // field that is null isn't touched.
        string? name = changes.Name == null ? null : CheckName(changes.Name);
        if (changes.Avatar != null)
        {
            call.Me.Avatar = CheckAvatar(changes.Avatar, call);
        }
        // Compared after trimming, so sending the present name again isn't counted. The first
        // name, given on creation, isn't counted either.
        if (name != null && name != call.Me.Name)
        {
            call.Me.Name = name;
            call.Me.TimesOfNameChanged++;
        }
        return Mine(call);
    }

    /// <returns>A player who has a profile.</returns>
    public static Player Find(Call call, string id) =>
        call.World.Players.TryGetValue(id, out var player) && player.Name != null ? player : throw Missing;

    /// <summary>
    /// The throwing form of FitName, and returns the trimmed name to store: " Ann " becomes "Ann".
    /// Blank names, those over 48 characters after trimming and those with control characters are
    /// refused.
    /// </summary>
    public static string CheckName(string? name) => FitName(name) ?? throw ApiError.Unfit("ERR_NAME_LENGTH", $"A name has 1 to {longestName} characters.");

    /// <returns>Null for what can be nobody's name.</returns>
    public static string? FitName(string? name) => name?.Trim() is { Length: > 0 and <= longestName } fit && !fit.Any(char.IsControl) ? fit : null;

    /// <summary>Two numbers or item ids: the avatar and its border.</summary>
    private static string CheckAvatar(string text, Call call)
    {
        // Takes exactly two pieces, parted by either sign, and stores them with a semicolon: "3:7"
        // becomes "3;7". The pieces are kept as sent, without the prefix that Owns adds for its
        // lookup.
        if (text.Split(';', ':') is not [var avatar, var border] || !Owns(avatar, "avatar_") || !Owns(border, "border_"))
        {
            throw ApiError.Unfit("ERR_AVATAR_NOT_OWNED", "You don't own this avatar or border.");
        }
        return $"{avatar};{border}";

        bool Owns(string choice, string kind)
        {
            // A bare "3" is looked up as "avatar_3" or "border_3", and a full id as it is. Holding
            // the item is enough, and so is a cosmetic row that is unlocked.
            string id = choice.StartsWith(kind, StringComparison.Ordinal) ? choice : kind + choice;
            return call.Items[id] > 0 || (call.Tables.Cosmetics.TryGetValue(id, out var row) && row.Unlocked);
        }
    }

    /// <summary>
    /// Throws for a nameless player, which also answers the first visit of a new one.
    /// </summary>
    private static object Mine(Call call) => Reply(call, call.Me.Name == null ? throw Missing : call.Me) with
    {
        TimesOfNameChanged = call.Me.TimesOfNameChanged,
        BanUntil = call.Me.BanUntil,
    };

    private static ProfileReply Reply(Call call, Player player)
    {
        var (rank, tier) = Ranks.Of(player.Vstar, call.Tables);
        return new(
            player.ID, player.Name, player.Avatar, rank, tier, Levels.Of(player, call.Tables), Crafting.LevelOf(player, call.Tables),
            States.LastSeen(player, call.Seconds), player.KavriAddress,
            player.KavriAddress == null ? null : [new(player.KavriAddress, "seedphrase")], IsScholar: player.Roles.Contains("scholar"));
    }

    /// <summary>The client makes a profile when it reads exactly this code.</summary>
    private static ApiError Missing => new(404, "ERR_PROFILE_NOT_FOUND", "There is no such player.");
}
