using System.Collections.Generic;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>The player's creatures, what they wear, and the teams.</summary>
public static partial class FluxActions
{
    public static FluxAction GetMyMobus(object mobuType, int offset = 0, int limit = 100) => GetMyMobus(mobuType, offset, limit, 0);

    /// <param name="pureness">The least number of parts of one class; 0 asks for all.</param>
    public static FluxAction GetMyMobus(object mobuType, int offset, int limit, int pureness, string name = null, bool hasRune = false, bool hasCharm = false,
        bool hasNoEquipment = false, List<string> cards = null, List<MobuClass> mobuClasses = null, List<long> ids = null)
    {
        string[] equipments = [hasRune ? "rune" : null, hasCharm ? "charm" : null, hasNoEquipment ? "nothing" : null];
        return Request(Type.GetMyMobus, HttpMethod.Get, string.Concat(
            $"{Game}/users/me/fighters?mobuType={MobuTypeUtils.GetString(mobuType)}&offset={offset}&limit={limit}",
            pureness > 0 ? $"&pureness={pureness}" : "",
            string.IsNullOrEmpty(name) ? "" : "&name=" + Escape(name),
            EncodeUrlArray("equipments", equipments),
            EncodeUrlArray("cards", cards ?? []),
            EncodeUrlArray("mobuClasses", mobuClasses ?? []),
            EncodeUrlArray("ids", ids ?? [])));
    }

    public static FluxAction GetMyMobu(object mobuType, long id) =>
        Request(Type.GetMyMobu, HttpMethod.Get, $"{Game}/users/me/fighters/{id}?mobuType={MobuTypeUtils.GetString(mobuType)}");

    /// <summary>A creature of any player.</summary>
    public static FluxAction GetMobu(object mobuType, long id, string userID) =>
        OpenRequest(Type.GetMobu, HttpMethod.Get, $"{Game}/fighters/{id}?mobuType={MobuTypeUtils.GetString(mobuType)}");

    public static FluxAction GetMyMobuConfigs(int offset = 0, int limit = 100) =>
        Request(Type.GetMyMobuConfigs, HttpMethod.Get, $"{Game}/users/me/fighters/configs?offset={offset}&limit={limit}");

    public static FluxAction GetMyMobuConfig(string packedId)
    {
        var (mobuType, id, _) = BaseMobuData.UnpackId(packedId);
        return Request(Type.GetMyMobuConfig, HttpMethod.Get, ConfigAddress(mobuType, id));
    }

    public static FluxAction UpsertMobuConfig(string packedId, MobuConfig config)
    {
        var (mobuType, id, _) = BaseMobuData.UnpackId(packedId);
        return UpsertMobuConfig(mobuType, id, config);
    }

    public static FluxAction UpsertMobuConfig(MobuType mobuType, long id, MobuConfig config)
    {
        var sent = Json.Copy(config);
        (sent.mobuID, sent.mobuType, sent.isCurrent) = (id, mobuType, true);
        return Request(Type.UpsertMobuConfig, HttpMethod.Post, ConfigAddress(mobuType, id), sent);
    }

    public static FluxAction CreateTeam(TeamData teamData) => Request(Type.CreateTeam, HttpMethod.Post, Game + "/users/me/teams", Lineup(teamData));

    public static FluxAction UpdateTeam(TeamData teamData) =>
        Request(Type.UpdateTeam, HttpMethod.Put, $"{Game}/users/me/teams/{teamData.id}", Lineup(teamData));

    public static FluxAction DeleteTeam(int teamID)
    {
        var action = Request(Type.DeleteTeam, HttpMethod.Delete, $"{Game}/users/me/teams/{teamID}");
        action["teamID"] = teamID;
        return action;
    }

    public static FluxAction GetMyTeams(int offset = 0, int limit = 100) =>
        Request(Type.GetMyTeams, HttpMethod.Get, $"{Game}/users/me/teams?limit={limit}&offset={offset}");

    public static FluxAction GetMyTeam(int teamID) => Request(Type.GetMyTeam, HttpMethod.Get, $"{Game}/users/me/teams/{teamID}");

    public static FluxAction UpgradePartMobu(int mobuId, PartType partType) =>
        Request(Type.UpgradePartMobu, HttpMethod.Put, Game + "/users/me/starter-mobus", new { mobuID = mobuId, partType = partType.ToString().ToLowerInvariant() });

    public static FluxAction AwakenMobu(int mobuId) =>
        Request(Type.AwakenMobu, HttpMethod.Put, Game + "/users/me/starter-mobus", new { mobuID = mobuId });

    public static FluxAction GetMilestoneMobu(int mobuId) =>
        Request(Type.GetMilestoneMobu, HttpMethod.Get, $"{Game}/users/me/starter-mobus/{mobuId}/milestone");

    public static FluxAction ClaimMilestoneMobu(int mobuId) =>
        Request(Type.ClaimMilestoneMobu, HttpMethod.Post, $"{Game}/rpc/users/me/starter-mobus/{mobuId}/claim-upgrade-milestone");

    private static string ConfigAddress(MobuType mobuType, long id) => $"{Game}/users/me/fighters/{id}/configs?mobuType={mobuType}";

    private static object Lineup(TeamData team) =>
        new { team.name, fighters = team.fighters.Select(fighter => new { fighter.id, fighter.mobuType, fighter.position }).ToList() };
}
