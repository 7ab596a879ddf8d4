/*
 * Turns the answers of two history services into one shape that the list can show and replay. Each
 * From finds the player's index, 0 or 1, and puts his side first in Sides, while the data kept for
 * the replay stays in the service's numbering. Replay later hands that data on, together with the
 * id and whether the battle was an adventure.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>A battle as the player's history shows it, whichever of the two services told of it.</summary>
public sealed class PastBattle
{
    public string Uuid { get; private init; }

    /// <summary>Such as "ranked_pvb".</summary>
    public string Type { get; private init; }

    /// <summary>Unix seconds.</summary>
    public long EndedAt { get; private init; }

    public BattleResultType Result { get; private init; }

    /// <summary>The player's own side comes first.</summary>
    public PastSide[] Sides { get; private init; }

    /// <summary>
    /// Winner in here is an index as the service gave it, to be read with MyIndex; it doesn't
    /// follow the order of Sides.
    /// </summary>
    private BattleReplayData View { get; init; }

    private bool IsAdventure { get; init; }

    public static PastBattle From(BattleHistories.GameData game)
    {
        var me = GameServerAPI.LoginState.userID;
        var own = game.GetPlayerIndex(me);
        var players = game.players ?? [];
        PastSide SideOf(int place)
        {
            // Null for a place outside the list, as when the foe of an adventure isn't among the
            // players.
            var player = players.ElementAtOrDefault(place);
            var fighters = player.GetFighters();
            // Chimeras are looked for only on the other side, and only if it has no fighters.
            var foes = fighters.Count == 0 && place != own ? game.pveInfo?.chimeraTeamID : null;
            // The name is the chimera team's if there is one, else the team's own for an id that
            // is no uuid, else a text made from the user id. Members "a,b,a" give the chimeras a
            // and b.
            return new(
                player?.userID,
                foes is { } team ? Utils.GetChimeraTeamName(team) : player?.userID.isUuid() == false ? player.team?.name : NameOf(player?.userID),
                fighters.ConvertAll(fighter => ToMobu(fighter.PackedId, fighter.genes)),
                foes is { } shown ? Locators.DataSystem.Get<ChimeraTeamInfos>().Get(shown)?.members.Split(',').Distinct().ToList() ?? [] : []);
        }
        // Where the player is missing, no side can be called his own, so the result is a draw and
        // Sides is empty.
        return new()
        {
            Uuid = game.uuid,
            Type = TypeOf(game),
            EndedAt = game.endedAt,
            Result = game.HasPlayer ? ResultOf(game.winner, own) : BattleResultType.Draw,
            Sides = game.HasPlayer ? [SideOf(own), SideOf(1 - own)] : [],
            View = new() { MyIndex = own, ViewerId = me, Winner = game.winner, TopRanks = game.GetTopRanks() },
            IsAdventure = game.gameMode == BattleHistories.GameMode.PVE,
        };
    }

    public static PastBattle From(BattleHistoryInfo battle)
    {
        var me = GameServerAPI.LoginState.userID;
        // The index is 1 only if the second id matches, whatever its case; otherwise the player
        // counts as the first.
        var own = string.Equals(battle.secondClientId, me, System.StringComparison.OrdinalIgnoreCase) ? 1 : 0;
        // Listed in the service's order and turned below. The chimeras belong to the second side
        // here.
        PastSide[] sides =
        [
            new(battle.firstClientId, NameOf(battle.firstTeamId), battle.firstTeamFighters.ConvertAll(fighter => ToMobu(fighter.packedId, fighter.gene)), []),
            new(battle.secondClientId, NameOf(battle.secondTeamId), battle.second_client_fighters.ConvertAll(fighter => ToMobu(fighter.packedId, fighter.gene)), battle.chimeras),
        ];
        return new()
        {
            Uuid = battle.uuid,
            Type = battle.battleType,
            EndedAt = battle.ended_time,
            Result = ResultOf(battle.winner, own),
            Sides = [sides[own], sides[1 - own]],
            View = new() { MyIndex = own, ViewerId = me, Winner = battle.winner, TopRanks = battle.top_ranks },
            IsAdventure = battle.chimeras.Count > 0,
        };
    }

    /// <returns>Why it can't be shown; null once it begins.</returns>
    public Task<string> Replay() => BattleReplayController.Replay(Uuid, IsAdventure, View);

    /// <summary>
    /// The switch binds tighter than the plus, so it picks the suffix alone: mode PVE against a bot
    /// gives "pve_pvb", and against an opponent of another type just "pve".
    /// </summary>
    private static string TypeOf(BattleHistories.GameData game) => game.gameMode.ToString().ToLowerInvariant() + game.opponentType switch
    {
        BattleHistories.OpponentType.Human => "_pvp",
        BattleHistories.OpponentType.Bot => "_pvb",
        _ => "",
    };

    /// <summary>
    /// With own at 1, a winner of 1 is a win and 0 a loss; a number that is neither, such as -1, is
    /// a draw.
    /// </summary>
    private static BattleResultType ResultOf(int winner, int own) =>
        winner == own ? BattleResultType.Win : winner == 1 - own ? BattleResultType.Lose : BattleResultType.Draw;

    /// <summary>
    /// A null id puts an empty text in place of {id}.
    /// </summary>
    private static string NameOf(object id) => I2L.team_id.Replace("{id}", $"{id}");

    /// <summary>
    /// Type, id and owner all come out of the packed id; the genes travel beside it.
    /// </summary>
    private static MobuData ToMobu(string packedId, string genes)
    {
        var (type, id, owner) = BaseMobuData.UnpackId(packedId);
        return new() { mobuType = type, id = id, userID = owner, genes = genes };
    }
}

/// <param name="Name">Until the player's own is known, or where there is no player.</param>
/// <param name="Chimeras">For a side without creatures.</param>
public sealed record PastSide(string UserId, string Name, List<MobuData> Fighters, List<string> Chimeras);
