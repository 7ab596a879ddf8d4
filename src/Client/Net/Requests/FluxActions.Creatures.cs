/*
 * Builds the actions that read and change the player's creatures, their equipment and the teams. A
 * creature is named by its type and id together, which callers pass separately or as a packed id
 * that is split here. Tells and Changes mark which belongings an answer brings or a request may
 * leave outdated; upgrading and awakening use the wider Growth, as they touch more than the
 * creature. Deleting a team also puts its id on the action, in the same form that ForgetTeam uses
 * without a request.
 */
using System.Collections.Generic;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>The player's creatures, what they wear, and the teams.</summary>
public static partial class FluxActions
{
    /// <summary>Teams hold copies of their members.</summary>
    internal const Belongings Growth = Belongings.Creatures | Belongings.Teams | Belongings.Items;

    /// <summary>
    /// The fourth argument picks the longer overload. Without that 0 the method would call itself
    /// without end.
    /// </summary>
    public static FluxAction GetMyMobus(object mobuType, int offset = 0, int limit = 100) => GetMyMobus(mobuType, offset, limit, 0);

    /// <param name="pureness">The least number of parts of one class; 0 asks for all.</param>
    public static FluxAction GetMyMobus(object mobuType, int offset, int limit, int pureness, string name = null, bool hasRune = false, bool hasCharm = false,
        bool hasNoEquipment = false, List<string> cards = null, List<MobuClass> mobuClasses = null, List<long> ids = null)
    {
        // A filter that is off leaves a null in its place, so EncodeUrlArray is handed nulls among
        // the names and must cope with them.
        string[] equipments = [hasRune ? "rune" : null, hasCharm ? "charm" : null, hasNoEquipment ? "nothing" : null];
        // Filters left at their defaults stay out of the address: pureness 4 adds "&pureness=4",
        // while 0 adds nothing. The name is escaped because a "&" in it would otherwise begin a
        // new parameter.
        return Request(Type.GetMyMobus, HttpMethod.Get, string.Concat(
            $"{Game}/users/me/fighters?mobuType={MobuTypeUtils.GetString(mobuType)}&offset={offset}&limit={limit}",
            pureness > 0 ? $"&pureness={pureness}" : "",
            string.IsNullOrEmpty(name) ? "" : "&name=" + Escape(name),
            EncodeUrlArray("equipments", equipments),
            EncodeUrlArray("cards", cards ?? []),
            EncodeUrlArray("mobuClasses", mobuClasses ?? []),
            EncodeUrlArray("ids", ids ?? []))).Tells(Belongings.Creatures);
    }

    public static FluxAction GetMyMobu(object mobuType, long id) =>
        Request(Type.GetMyMobu, HttpMethod.Get, $"{Game}/users/me/fighters/{id}?mobuType={MobuTypeUtils.GetString(mobuType)}").Tells(Belongings.Creatures);

    /// <summary>A creature of any player.</summary>
    public static FluxAction GetMobu(object mobuType, long id, string userID) =>
        OpenRequest(Type.GetMobu, HttpMethod.Get, $"{Game}/fighters/{id}?mobuType={MobuTypeUtils.GetString(mobuType)}");

    public static FluxAction GetMyMobuConfigs(int offset = 0, int limit = 100) =>
        Request(Type.GetMyMobuConfigs, HttpMethod.Get, $"{Game}/users/me/fighters/configs?offset={offset}&limit={limit}").Tells(Belongings.Equipment);

    public static FluxAction GetMyMobuConfig(string packedId)
    {
        // The address needs the type as well as the id; the third part of the packed id plays no
        // role in it.
        var (mobuType, id, _) = BaseMobuData.UnpackId(packedId);
        return Request(Type.GetMyMobuConfig, HttpMethod.Get, ConfigAddress(mobuType, id)).Tells(Belongings.Equipment);
    }

    public static FluxAction UpsertMobuConfig(string packedId, MobuConfig config)
    {
        var (mobuType, id, _) = BaseMobuData.UnpackId(packedId);
        return UpsertMobuConfig(mobuType, id, config);
    }

    public static FluxAction UpsertMobuConfig(MobuType mobuType, long id, MobuConfig config)
    {
        // Works on a copy, since the lines below write the creature's identity into the config and
        // the caller's own object must stay as it was.
        var sent = Json.Copy(config);
        (sent.mobuID, sent.mobuType, sent.isCurrent) = (id, mobuType, true);
        return Request(Type.UpsertMobuConfig, HttpMethod.Post, ConfigAddress(mobuType, id), sent).Changes(Belongings.Equipment);
    }

    public static FluxAction CreateTeam(TeamData teamData) => Request(Type.CreateTeam, HttpMethod.Post, Game + "/users/me/teams", Lineup(teamData)).Changes(Belongings.Teams);

    /// <summary>
    /// The id travels in the address; Lineup leaves it out of the body.
    /// </summary>
    public static FluxAction UpdateTeam(TeamData teamData) =>
        Request(Type.UpdateTeam, HttpMethod.Put, $"{Game}/users/me/teams/{teamData.id}", Lineup(teamData)).Changes(Belongings.Teams);

    public static FluxAction DeleteTeam(int teamID)
    {
        var action = Request(Type.DeleteTeam, HttpMethod.Delete, $"{Game}/users/me/teams/{teamID}").Changes(Belongings.Teams);
        // Kept on the action so that the store can tell which team to drop without reading it from
        // the reply. ForgetTeam sets the same key, so both have to change together.
        action["teamID"] = teamID;
        return action;
    }

    /// <summary>What the store does after that, for a team that is gone already.</summary>
    internal static FluxAction ForgetTeam(int teamID) => new((int)Type.DeleteTeam) { ["teamID"] = teamID, response = "{}" };

    public static FluxAction GetMyTeams(int offset = 0, int limit = 100) =>
        Request(Type.GetMyTeams, HttpMethod.Get, $"{Game}/users/me/teams?limit={limit}&offset={offset}").Tells(Belongings.Teams);

    public static FluxAction GetMyTeam(int teamID) => Request(Type.GetMyTeam, HttpMethod.Get, $"{Game}/users/me/teams/{teamID}").Tells(Belongings.Teams);

    /// <summary>
    /// Shares method and address with AwakenMobu; the partType in the body is what makes it an
    /// upgrade of one part. It is sent in lower case, whatever the enum's spelling.
    /// </summary>
    public static FluxAction UpgradePartMobu(int mobuId, PartType partType) =>
        Request(Type.UpgradePartMobu, HttpMethod.Put, Game + "/users/me/starter-mobus", new { mobuID = mobuId, partType = partType.ToString().ToLowerInvariant() })
            .Changes(Growth);

    /// <summary>
    /// Sends no partType, unlike the upgrade of a part at the same address.
    /// </summary>
    public static FluxAction AwakenMobu(int mobuId) =>
        Request(Type.AwakenMobu, HttpMethod.Put, Game + "/users/me/starter-mobus", new { mobuID = mobuId }).Changes(Growth);

    public static FluxAction GetMilestoneMobu(int mobuId) =>
        Request(Type.GetMilestoneMobu, HttpMethod.Get, $"{Game}/users/me/starter-mobus/{mobuId}/milestone");

    /// <summary>
    /// Marks the items alone: claiming hands out a reward and leaves the creature and its teams as
    /// they were.
    /// </summary>
    public static FluxAction ClaimMilestoneMobu(int mobuId) =>
        Request(Type.ClaimMilestoneMobu, HttpMethod.Post, $"{Game}/rpc/users/me/starter-mobus/{mobuId}/claim-upgrade-milestone").Changes(Belongings.Items);

    /// <summary>
    /// Reading a config and saving it use this one address, by GET and by POST.
    /// </summary>
    private static string ConfigAddress(MobuType mobuType, long id) => $"{Game}/users/me/fighters/{id}/configs?mobuType={mobuType}";

    /// <summary>
    /// Sends just what places a member, as the fighters in a team are whole copies of creatures.
    /// ToList reads them at once, so a later change to the lineup doesn't reach a request that is
    /// already built.
    /// </summary>
    private static object Lineup(TeamData team) =>
        new { team.name, fighters = team.fighters.Select(fighter => new { fighter.id, fighter.mobuType, fighter.position }).ToList() };
}
