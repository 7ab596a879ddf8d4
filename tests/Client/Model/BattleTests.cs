/*
 * Checks what the client works out from a battle's state: who owns which cards, what may be seen
 * or played, and which statuses and rune effects show. The constructor builds one battle for each
 * test, since xUnit makes a new instance every time, and then links its fighters and cards.
 * Lookups of game rows go through the Locator to a data system that starts here and is filled by
 * the tests that need rows. Dispose puts the static settings back, because they would otherwise
 * reach the next test.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Plenk.Collections;
using Xunit;

namespace Mobu.Tests.Model;

// Inside, since the game data has rows of the same names one namespace up.
using Tovren.Common;
using Tovren.State;

/// <summary>Two players; fighters 0 and 2 belong to the first, 1 to the second. Cards 5, 7 and 9 are fighter 0's.</summary>
public sealed class BattleTests : IDisposable
{
    private readonly Host host = new();
    private readonly DataSystem data = new();
    private readonly BattleState battle;

    public BattleTests()
    {
        // Registered before the battle is built, so that code which looks up rows through the
        // Locator finds this data system.
        Locator<DataSystem>.Set(data);
        battle = new BattleState
        {
            Players = [new(), new()],
            PlayerSecrets = [new() { Statuses = [Status("Mine")] }, new() { Statuses = [Status("Theirs")] }],
            Fighters = [Fighter(0, 0), Fighter(1, 0), Fighter(0, 1)],
            Statuses = [Status("Sleep", 0)],
            CardDict = Map(new uint[] { 5, 7, 9 }.Select(id => (id, new CardState { Info = new() { Id = id }, FighterIndex = 0u }))),
        };
        battle.Players[0].NewDiscardPile = Map([(7u, true), (5u, true)]);
        battle.PlayerSecrets[0].NewDiscardPile = Map([(9u, true)]);
        // Card 77 is in the hand but not in CardDict; it must keep its place in the list as a
        // null.
        battle.PlayerSecrets[0].NewCardsInHand = Map([(5u, true), (77u, true)]);
        battle.PlayerSecrets[0].FighterSecrets = Map([(0u, new FighterSecretState { Shield = 2, NewCardsInHand = Map([(9u, true)]) })]);
        // Top ranks go by player index: the first player gets 4, and the second has no entry and
        // reads 0. Both calls work on the finished lists, so they come after the piles and secrets
        // are set.
        battle.ApplyDataToFighters([4]);
        battle.SetPlayerNFighterToCards();
    }

    public void Dispose()
    {
        // These are static and outlive the test: one test switches to Replay and another swaps the
        // constants.
        BattleData.instance.liveMode = LiveMode.Live;
        HttpConstants.Current = null;
        Locator<DataSystem>.Set(null!);
        host.Dispose();
    }

    private static StateMap<T> Map<T>(IEnumerable<(uint Key, T Value)> items) =>
        new(default, items.Select(item => KeyValuePair.Create(item.Key, item.Value)));

    private static FighterState Fighter(uint player, byte position) =>
        new() { PlayerIndex = player, Position = position, Shield = 3, Info = new() { Id = "tree", FighterCode = "Trunk" } };

    /// <summary>
    /// The default fighter 9 does not exist in this battle, so a status made without an index
    /// touches none of its fighters.
    /// </summary>
    private static StatusState Status(string code, uint fighter = 9) =>
        StatusState.Create(1, 0, Duration.NewInfinity(), [fighter], StatusInfo.Create(1, false, code));

    [Fact]
    public void EverybodyFindsTheirOwn()
    {
        var (player, fighter) = (battle.Players[0], battle.Fighters[2]);
        // The public pile (7, 5) comes first in its own order, then the secret one (9). The hand
        // is joined the same way, from the player's own cards and those kept under the fighter.
        Assert.Equal([7u, 5, 9], player.GetDiscardPile().Select(card => card.uniqueId));
        Assert.Equal([5u, null, 9], player.GetCardsInHand().Select(card => card?.uniqueId));
        Assert.Equal([0, 2], player.Fighters.Select(own => own.FighterIndex));
        // Card 9 is in fighter 0's own hand. Card 5 also carries FighterIndex 0 but lies in the
        // player's common hand, and for that the lookup gives null.
        Assert.Same(battle.Fighters[0], player.GetFighterStateByCard(9));
        Assert.Null(player.GetFighterStateByCard(5));
        // The public shield adds the secret part: 3 + 2 = 5 for fighter 0, and plain 3 for fighter
        // 2, who has no secrets. The id here is the Info id and the fighter's index, which keeps
        // several trees apart.
        Assert.Equal((5u, 3u, "tree:2"), (battle.Fighters[0].ShieldPublic, fighter.ShieldPublic, fighter.FighterId));
        Assert.Equal((3, 0), (battle.Fighters[0].Cards.Count, fighter.Cards.Count));
        Assert.Equal((4, 0), (player.Info.topRank, battle.Players[1].Info.topRank));
        Assert.Same(battle.GetCard(7), battle.GetCard("7"));
        Assert.Null(battle.GetCard("-7"));
    }

    [Fact]
    public void OnlyLiveBattlesHideTheOthersStatuses()
    {
        string Codes() => string.Join(' ', battle.GetAllStatuses().Select(status => status.Info.statusCode));
        // In live mode the battle's own statuses are joined by those in the secrets of player
        // myIndex alone; in a replay the secrets of both players follow, in player order.
        battle.myIndex = 1;
        Assert.Equal("Sleep Theirs", Codes());
        BattleData.instance.liveMode = LiveMode.Replay;
        Assert.Equal("Sleep Mine Theirs", Codes());
    }

    [Fact]
    public void ThePredictedEnergyIsToldOnEveryWrite()
    {
        var player = battle.Players[0];
        var heard = new List<(int, int, int)>();
        // The third value is read from the player inside the handler, to show that the new energy
        // is already stored when listeners are called.
        player.OnUpdateEnergyClient += (now, before, who) => heard.Add((now, before, who.EnergyClient));
        player.EnergyClient -= 2;
        // Writing the value it already has still raises the event, here with -2 as both new and
        // old.
        player.ResetEnergyClient(-2);
        Assert.Equal([(-2, 0, -2), (-2, -2, -2)], heard);

        Assert.False(player.LunarTributable);
        // Tribute needs a card that may be kept and the player's own turn. TurnPlayerIndex starts
        // at 0, so at first only the missing card stands in the way.
        player.keepableCardsClient = 1;
        Assert.True(player.LunarTributable);
        battle.TurnPlayerIndex = 1;
        Assert.False(player.LunarTributable);
    }

    [Fact]
    public void CardsTellTheirIdAndCost()
    {
        string Id(CardSource source) => new CardState { Info = new() { Source = source } }.abilityId;
        CardSource Tool(string name, uint code = 0) => new() { Tag = 1, Variant = new CardSource.Tool { CodeString = name, Code = new(default, code) } };
        Assert.Equal("beast-eyes-00", Id(new()));
        // A tool's id takes its name in small letters without spaces. When the name is empty, the
        // code supplies it, as on the next line.
        Assert.Equal("tool-lumbershield-02", Id(Tool("Lumber Shield")));
        Assert.Equal("tool-giantbubble-02", Id(Tool("", ToolCode.GiantBubbleTag)));

        // Only cost tag 0 carries a number, which is 0 when unset. Tag 1 reads as -1 and tag 2 as
        // 0.
        Assert.Equal([0, -1, 0], new uint[] { 0, 1, 2 }.Select(tag => new CardState { EnergyCost = new(default, tag) }.energy));
        bool Playable(AbilityType type) => new CardState { Info = new() { AbilityType = type } }.playable;
        var unplayable = Playability.NewUnplayable();
        // Statuses and powers are playable unless they say otherwise; the two checks below give a
        // status and a curse an explicit Unplayable.
        Assert.True(Playable(AbilityType.NewStatus()) && Playable(AbilityType.NewPower()));
        Assert.False(Playable(new() { Variant = new AbilityType.Status { F0 = unplayable } }));
        Assert.False(Playable(new() { Variant = new AbilityType.Curse { Playability = unplayable } }));
    }

    [Theory]
    [InlineData(AbilityType.AttackTag, CastCardCode.DisabledAttach)]
    [InlineData(AbilityType.SkillTag, CastCardCode.DisabledSkill)]
    [InlineData(AbilityType.PowerTag, CastCardCode.DisabledPower)]
    [InlineData(AbilityType.NotImplementedAttackTag, CastCardCode.Ok)]
    [InlineData(AbilityType.NotImplementedSkillTag, CastCardCode.Ok)]
    [InlineData(AbilityType.CurseTag, CastCardCode.Ok)]
    public void ABanStopsOnlyItsOwnKindOfCard(uint kind, CastCardCode expected)
    {
        // The three bans are on together, so a card stopped by another kind's ban would return the
        // wrong code. The not implemented kinds and curses match no ban and pass.
        var fighter = new FighterState { AttackDisabled = 1, SkillDisabled = 1, PowerDisabled = 1 };
        Assert.Equal(expected, fighter.Stops(new() { Info = new() { AbilityType = new(default, kind) } }));
    }

    [Fact]
    public void HintsTellWhatACardMayAimAt()
    {
        var card = new CardState();
        Assert.False(card.CanTarget(3) || card.NeedTargetPosition);
        card.SetHint(new CardPlayHint { TargetCandidates = [0, 3], PositionCandidates = [2] });
        Assert.False(card.CanTarget(3) || card.NeedTargetPosition);
        // Candidates alone do not make a card aim: the hint must also ask for at least one option
        // or position. Until then card 3's candidacy is ignored.
        card.hint.NumOptions = card.hint.NumPositions = 1u;
        Assert.True(card.CanTarget(3) && !card.CanTarget(1) && card.NeedTargetPosition);
        Assert.Equal([2], card.PositionCandidates);
    }

    /// <summary>
    /// Each row holds the countdown, the duration, the deactivation count and the expected answer.
    /// A status works when its countdown is absent or over, its duration still runs and nothing has
    /// deactivated it; NewTurns holds zero turns, so it counts as run out.
    /// </summary>
    public static TheoryData<Duration?, Duration, uint, bool> Statuses => new()
    {
        { null, Duration.NewInfinity(), 0, true },
        { null, Duration.NewInfinity(), 1, false },
        { null, Duration.NewTurns(), 0, false },                    // no turns left
        { Duration.NewTurns(), Duration.NewInfinity(), 0, true },   // the countdown is over
        { Duration.NewInfinity(), Duration.NewInfinity(), 0, false },
    };

    [Theory]
    [MemberData(nameof(Statuses))]
    public void AStatusWorksFromItsCountdownToItsEnd(Duration? countdown, Duration duration, uint deactivated, bool isActive)
    {
        var status = new StatusState { Duration = duration, Deactivated = deactivated };
        // A null row leaves Countdown as a new status has it, which is not the same as assigning
        // null.
        if (countdown != null)
        {
            status.Countdown = countdown;
        }
        Assert.Equal(isActive, status.IsActive);
    }

    [Fact]
    public void AStatusShowsItsTurnsWhenItsRowSaysSo()
    {
        var status = new StatusState { Duration = new() { Tag = 1, Variant = new Duration.Turns { NumTurn = 3 } }, Stacks = 2 };
        Assert.False(status.ShouldShowTurns || status.ShouldShowStacks);
        // A status without a code counts as Poison, so this row is the one it finds. Before that
        // neither number shows; afterwards turns do, while the 2 stacks stay hidden because the
        // row does not ask for them.
        data.Get<StatusInfos>().Add(new() { id = "Poison", image = "status/poison.png", showTurn = true });
        Assert.True(status.ShouldShowTurns && !status.ShouldShowStacks);
        status.Info.Invisible = true;
        Assert.False(status.ShouldShowTurns);
    }

    [Fact]
    public void ASoloRuneCountsOnceInATeam()
    {
        data.Get<RuneInfos>().AddRange([new() { itemId = "rune_solo_1" }, new() { itemId = "rune_solo_2", tier = 1 }, new() { itemId = "rune_beast_offensive_1" }]);
        data.Get<ItemInfos>().AddRange(
        [
            new() { id = "rune_solo_1", refStatuses = ["Solo"] }, new() { id = "rune_solo_2", refStatuses = ["Solo"] },
            new() { id = "rune_beast_offensive_1", image = "rune.png" },
        ]);
        // The master id is the item id without its last character, so rune_solo_1 and rune_solo_2
        // share rune_solo_ and count as one rune of different tiers.
        void Wear(int fighter, params string[] runes) =>
            battle.Fighters[fighter].Info.Runes = new(default, runes.Select(id => new RuneInfo { ItemId = id, MasterId = id[..^1] }));
        string Codes(int fighter) => string.Join(' ', battle.Fighters[fighter].GetRuneStatuses().Select(status => $"{status.Info.Id}:{status.Info.statusCode}"));

        Wear(0, "rune_solo_1", "rune_beast_offensive_1");
        Wear(2, "rune_beast_offensive_1", "rune_lost", "rune_solo_1");
        // Ids are 1000 plus 100 for each fighter index plus a running number, so fighter 2 starts
        // at 1200. rune_lost has no row and is skipped, and the second solo rune of equal tier
        // yields to fighter 0's.
        Assert.Equal(("1000:RuneSolo1 1001:RuneBeastOffensive1", "1200:RuneBeastOffensive1"), (Codes(0), Codes(2)));
        // The higher tier wins whichever fighter wears it. Fighter 0 then shows nothing, not even
        // the beast rune listed after its solo rune.
        Wear(2, "rune_solo_2");
        Assert.Equal(("", "1200:RuneSolo2"), (Codes(0), Codes(2)));
        // A clone is changed, so the builtin constants stay as they are.
        HttpConstants.Current = HttpConstants.CloneBuiltin();
        HttpConstants.Current.battle.showAllSoloRunes = true;
        Assert.Equal(2, battle.Fighters[0].GetRuneStatuses().Count);

        // Asking again and again adds no rows.
        Assert.Equal(3, data.Get<StatusInfos>().Count);
        Assert.Equal("rune.png", battle.Fighters[0].GetRuneStatuses()[1].Info.master.image);
    }

    [Fact]
    public void CardsTellWhatIsSpecialAboutThem()
    {
        var card = battle.GetCard(5);
        data.Get<CardInfos>().Add(new() { abilityId = card.abilityId, refTooltips = ["Initial"] });
        card.Retain = true;
        card.Limit = 1;
        battle.keptCardsInTurns[0] = [5];
        Assert.Equal(["Retain", "Sleep", "Initial", "Retain", "Limit"], card.vfxAttributes());
        // The first Retain came from the cards kept in turn 0 and Initial from the card's row.
        // With turn 1 and a cast card both drop out, while the fighter's Sleep and the card's own
        // Retain and Limit stay.
        battle.TurnNumber = 1;
        battle.Players[0].castedCards.Add(9);
        Assert.Equal(["Sleep", "Retain", "Limit"], card.vfxAttributes());
        Assert.Equal(["Halt"], new CardState { Halt = true }.vfxAttributes());
    }

    /// <summary>The battle would stand still.</summary>
    [Fact]
    public void AChangeForNobodyIsPassedOver() => StateChanges.Apply(battle, new Action.PlayerSecretRaw { PlayerIndex = 2 }, _ => { });

    [Fact]
    public void TheBattlesTypeChoosesItsMode()
    {
        var modes = HttpConstants.Current.gameModeDictV2;
        // No battle type is set yet, and the first mode stands in.
        Assert.Same(modes.Values.First(), battle.gameMode);
        battle.BattleInfo.BattleType = modes.Values.Last().battleTypes[0];
        Assert.Contains(battle.BattleInfo.BattleType, battle.gameMode.battleTypes);
    }

    [Fact]
    public void OnlyPeopleHaveUserIds()
    {
        // A user id that is a GUID is a person; other text and null count as bots. Team ids may
        // have spaces around the number, but anything else that is no number gives null.
        Assert.Equal([false, true, true], new[] { "8d1f6f5e-0f4b-4a3e-9d75-1d2b7c1b0a55", "bot_3", null }.Select(id => new PlayerInfo { UserId = id }.isBot()));
        Assert.Equal([12, 12, null, null], new[] { "12", " 12 ", "12a", null }.Select(id => new PlayerInfo { TeamId = id }.teamIdInt));
    }
}
