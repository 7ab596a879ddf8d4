/*
 * Holds one page of the newer battle history as Newtonsoft.Json fills it, from the page down to
 * players, teams, fighters and rewards. The field names are the JSON names, so renaming a field
 * cuts it off from its data. Apart from HasPlayer nothing is computed here;
 * BattleHistoryExtensions fills in PackedId and answers questions with null checks.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>A page of battles in the newer form, with what they gave.</summary>
public class BattleHistories : ResponseData
{
    public string _etag;
    /// <summary>
    /// Stays null when the answer carries no list, as do the other lists here, because none has an
    /// initial value.
    /// </summary>
    public List<HistoryInfo> _items;
    public Metadata _metadata;

    /// <summary>
    /// Newtonsoft.Json reads an enum from its number or its name, so both the order and the
    /// spelling of these members matter. Practice is 0 and is also what a missing field yields.
    /// </summary>
    public enum GameMode
    {
        Practice,
        Ranked,
        Challenge,
        Sandbox,
        Gauntlet,
        Blitz,
        PVE,
        Haunted,
    }

    public enum OpponentType
    {
        Bot,
        Human,
        Chimera,
    }

    public enum EndReason
    {
        Normal,
        Surrender,
        Afk,
    }

    public class HistoryInfo
    {
        public GameData gameData;
        public RewardMeta rewardMeta;
        public string _etag;
    }

    public class Metadata
    {
        public int limit;
        public int offset;
        public int total;
        public bool hasNext;
    }

    public class GameData
    {
        public string uuid;
        public GameMode gameMode;
        public OpponentType opponentType;
        public List<Player> players;
        public PveInfo pveInfo;

        // Unix seconds.
        public long startedAt;
        public long endedAt;

        /// <summary>The winner's place among the players; any other number is a draw.</summary>
        public int winner;
        public EndReason battleEndReason;
        public int turnEndAt;

        /// <summary>
        /// False for a null list as well as for an empty one.
        /// </summary>
        public bool HasPlayer => players is { Count: > 0 };
    }

    public class Player
    {
        public string userID;
        public string rank;
        public int tier;
        public int elo;
        public int vstar;
        public Team team;
        public int topRank;
        public int totalCardPlayed;
    }

    public class PveInfo
    {
        public int nodeID;
        public int chimeraTeamID;
    }

    public class Team
    {
        public int id;
        public string name;
        public List<Fighter> fighters;
        public double remainPercentTotalHp;
    }

    public class Fighter
    {
        public int mobuID;
        public string mobuType;
        public string name;
        public string genes;
        public int position;
        public Charms charms;
        /// <summary>
        /// Kept as raw JSON, so no particular shape is required of it when the page is read.
        /// </summary>
        public JToken runes;

        /// <summary>
        /// Not part of the JSON. It is null until Preprocess builds it from mobuType, mobuID and
        /// the userID of the player who holds the fighter.
        /// </summary>
        [JsonIgnore]
        public string PackedId;
    }

    /// <summary>The charm on each part.</summary>
    public class Charms
    {
        public string eyes;
        public string mouth;
        public string ears;
        public string horn;
        public string back;
        public string tail;
    }

    public class RewardMeta
    {
        public List<Reward> rewards;
        public List<Reward> deltaRewards;
    }

    public class Reward
    {
        public string userId;
        public int oldVstar;
        public int newVstar;
        public int oldElo;
        public int newElo;
        public string result;
        public List<ItemInfo> items;
    }
}
