using System.Linq;
using Core;
using Newtonsoft.Json.Linq;
using Plenk.Codec;
using Tovren.Common;
using Tovren.State;

namespace Mobu;

/// <summary>A battle that is being fought, from its first message. Its fighters follow the battle's state.</summary>
public partial class BattleGameInfo : IBattleGameInfo
{
    public IFighterInfo[] fighters { get; set; }

    public string viewerId { get; set; }

    public BattleState battleState { get; set; }

    public string uuid { get; set; }

    public string firstClientId { get; set; }

    public int firstTeamId { get; set; }

    public string secondClientId { get; set; }

    public int secondTeamId { get; set; }

    public string battleType { get; set; }

    /// <summary>When the turn ends in which the battle was joined, in Unix milliseconds; 0 when that isn't known.</summary>
    public long turnEndsAt { get; private init; }

    /// <param name="bs">With its players and fighters linked.</param>
    public BattleGameInfo(BattleState bs)
    {
        battleState = bs;
        uuid = bs.BattleInfo.BattleUuid;
        battleType = bs.BattleInfo.BattleType ?? BattleType.unknown;
        (firstClientId, firstTeamId) = Seat(bs, 0);
        (secondClientId, secondTeamId) = Seat(bs, 1);
        fighters = bs.Players.SelectMany(player => player.Fighters).Where(fighter => fighter.Info.IsMobu()).Select(fighter => new FerrikFighterInfo(fighter)).ToArray();
    }

    /// <summary>Reads the message with which the battle's server begins, and gets the link ready for what follows it.</summary>
    /// <returns>Null when the message is none.</returns>
    public static BattleGameInfo FromJObject(JObject jData)
    {
        if (jData?.ToObject<BattleStateData>(Json.Plain) is not { data: not null } start)
        {
            return null;
        }
        start.Preprocess();
        var state = BattleState.Deserialize(new ByteReader(start.data));
        state.myIndex = System.Math.Max(0, start.playerIndex);
        state.startMessageIndex = start.currentIndex;
        state.cardPlayHints = start.cardPlayHints.ConvertAll(hint => CardPlayHint.Deserialize(new ByteReader(hint)));
        state.ApplyDataToFighters(start.topRanks);
        BattleConnector.instance.BeginNewBattle(state.startMessageIndex);
        return new BattleGameInfo(state) { turnEndsAt = start.turnEndsAt };
    }

    public IFighterInfo[] GetFighters() => fighters;

    public IFighterInfo GetFighterIndex(int idx) => fighters?.ElementAtOrDefault(idx);

    public int GetTotalFighter() => fighters?.Length ?? 0;

    private static (string user, int team) Seat(BattleState state, int seat) =>
        state.Players.Count > seat ? (state.Players[seat].Info.UserId, state.Players[seat].Info.teamIdInt ?? -1) : (null, -1);
}
