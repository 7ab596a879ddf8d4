/*
 * Checks how the client reads a battle that is starting and battles from the history. A start
 * message carries the server's state as bytes, with ranks, hints and genes beside it, and becomes
 * a BattleGameInfo. The history comes in an older and a newer JSON form, and both must lead to the
 * same style of packed fighter id, made of type, number and owner. The last test covers the rules
 * that follow from a battle's type name.
 */
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using Xunit;
using Sent = Mobu.Rules.Model;

namespace Mobu.Tests.Net;

/// <summary>Battles as they begin and as they are remembered.</summary>
public sealed class BattleRecordTests
{
    /// <summary>
    /// Used for the fighters and for the message's genes, and checked as 0x1F in the gene store.
    /// </summary>
    private const string Gene = "0x1F";

    private static Sent.FighterState Fighter(uint player, string id, string code) => new()
    {
        PlayerIndex = player,
        Hp = 300,
        IsAlive = true,
        Info = new() { Id = id, FighterCode = code, Level = 7, Genes = Gene, CharacterClass = new(default, 2) },
    };

    [Fact]
    public void A_battle_begins_with_what_the_server_says()
    {
        using var host = new Host();
        var state = new Sent.BattleState
        {
            BattleInfo = new() { BattleType = "ranked_pvp", BattleUuid = "b-1" },
            Players = [new() { Info = new() { UserId = "ann", TeamId = "12" } }, new() { Info = new() { UserId = "tree", TeamId = "none" } }],
            PlayerSecrets = [new(), new()],
            Fighters = [Fighter(1, "tree", "Chimera"), Fighter(0, "kavri_9_ann", "Mobu")],
        };
        // The state is a byte array, while each hint is an array of plain numbers. JArray(3) holds
        // the single number 3 and is not an array of length 3, so only the first player has a rank
        // and the second gets 0. The unknown key must not disturb the reading.
        var message = new JObject
        {
            ["data"] = Sent.Writer.Bytes(state),
            ["card_play_hints"] = new JArray { new JArray(Sent.Writer.Bytes(new Sent.CardPlayHint { CardId = 5 }).Select(part => (int)part)) },
            ["current_index"] = 4,
            ["top_ranks"] = new JArray(3),
            ["genes"] = new JObject { ["kavri_9_ann"] = Gene },
            ["team_ids"] = new JArray(12),
            ["unknown"] = new JObject(),
        };
        var battle = BattleGameInfo.FromJObject(message);
        // The team id "none" is no number and becomes -1.
        Assert.Equal(("b-1", "ranked_pvp", "ann", 12, "tree", -1), (battle.uuid, battle.battleType, battle.firstClientId, battle.firstTeamId, battle.secondClientId, battle.secondTeamId));
        Assert.Equal((0, 4, 5), (battle.battleState.myIndex, battle.battleState.startMessageIndex, (int)battle.battleState.cardPlayHints.Single().CardId));
        Assert.Equal([3, 0], battle.battleState.Players.Select(player => player.Info.topRank));
        // The chimera comes first in the list but is left out, so the Mobu is the single fighter
        // and indexes 1 and -1 both give null.
        var fighter = Assert.Single(battle.GetFighters());
        Assert.Equal(("kavri_9_ann", 7, 300u, MobuClass.Bird), (fighter.packedId, fighter.level, fighter.hp, fighter.@class));
        Assert.Null(battle.GetFighterIndex(1));
        Assert.Null(battle.GetFighterIndex(-1));
        Assert.Null(BattleGameInfo.FromJObject(null));
        var isKnown = false;
        // The message has already put the genes in the store, so the callback runs before the call
        // returns and the flag can be checked at once.
        MobuMixer.Vessa.Helper.GeneStore.instance.GetGenesAsync("kavri_9_ann", genes => isKnown = genes == 0x1F);
        Assert.True(isKnown);
    }

    [Fact]
    public void Both_forms_of_the_past_name_their_fighters()
    {
        using var host = new Host();
        // mobu_type may be a number or a text; both go into the id as they are. user_fighters
        // belong to the first client id and second_client_fighters to the second.
        var old = Json.Plain.Read<BattleHistoriesData>(
            """
            {"battles":[{"battle_uuid":"b","client_ids":["ann","bo"],"battle_type_string":"ranked_pvb",
              "user_fighters":[{"mobu_id":1,"mobu_type":0,"gene":"0x1"}],"second_client_fighters":[{"mobu_id":2,"mobu_type":"kavri"}]}]}
            """).Find("b");
        Assert.Equal(["0_1_ann", "kavri_2_bo"], old.GetFighters().Select(fighter => fighter.packedId));
        // Without team ids in the data the first one is 0. There are two fighters, so index 2 is
        // past the end and gives null.
        Assert.Equal(("0_1_ann", 0, null), (old.firstTeamFighters.Single().packedId, old.firstTeamId, old.GetFighterIndex(2)));

        var page = Json.Shared.Read<BattleHistories>(
            """
            {"_items":[{"gameData":{"uuid":"b","gameMode":"Blitz","battleEndReason":"Afk","players":[{"userID":"Ann","topRank":3,"team":{"fighters":[{"mobuID":9,"mobuType":"kavri","genes":"0x2"}]}},{"userID":"Bo"}]}}]}
            """);
        // Run before the lookups. The fighter's own entry does not name its owner, yet PackedId
        // has to end in the player's id.
        page.Preprocess();
        var game = page.Find("b").gameData;
        // User ids are matched without regard to case, but the packed id keeps the spelling of the
        // data, Ann. An unknown user gets index 0, the same as the first player.
        Assert.Equal(("kavri_9_Ann", 1, 0, "Bo"), (game.GetMyPlayer("ANN").GetFighters()[0].PackedId, game.GetPlayerIndex("bo"), game.GetPlayerIndex("nobody"), game.GetOpponentPlayer("ann").userID));
        // Bo has no topRank and counts as 0.
        Assert.Equal([3, 0], game.GetTopRanks());
        Assert.Null(page.Find("c"));
    }

    [Theory]
    [InlineData("tutorial_replay", true, false, false, true)]
    [InlineData("challenge_pvp", false, false, false, false)]
    [InlineData("ranked_pvb", false, true, false, true)]
    [InlineData("pve", false, true, true, true)]
    [InlineData("PVE", false, true, false, false)]
    public void The_kind_of_a_battle_tells_its_rules(string type, bool isTutorial, bool hasReward, bool isPvE, bool isVsMachine) =>
        Assert.Equal((isTutorial, hasReward, isPvE, isVsMachine), (BattleType.isTutorial(type), BattleType.hasReward(type), BattleType.IsPvE(type), BattleType.isVsMachine(type)));
}
