/*
 * Feeds short byte strings to the state reader and checks the fields that come out, so a changed
 * field number or encoding shows up here. Each test covers a group of related states. Fields
 * missing from the bytes must read as their defaults, and optional ones as none.
 */
using System;
using System.Linq;
using Plenk.Codec;
using Plenk.State;
using Xunit;

namespace Mobu.Tests.Model;

using Tovren.State;

/// <summary>Bytes as the battle server sends them.</summary>
public class WireExampleTests
{
    /// <summary>
    /// Spaces only group the bytes for the reader's eye and are removed before conversion.
    /// </summary>
    private static T Read<T>(string hex) where T : StateNode, IStateType<T> =>
        StateFactory.DeserializeState<T>(new ByteReader(Convert.FromHexString(hex.Replace(" ", ""))), default);

    [Fact]
    public void PlayersAndFighters()
    {
        var player = Read<PlayerState>("10 03 B8 01 02");
        Assert.Equal((3, 2u), (player.Energy, player.KeepableCardsNumber));
        // A text sent with length 0 is empty, while one that is not sent is null.
        var rune = Read<RuneInfo>("02 00 20 02");
        Assert.Equal(("", null, 2u), (rune.ItemId, rune.CodeString, rune.Priority));
        var talent = Read<TalentCode>("05 02 04 00 02 08 03").BirdVariant.F0;
        Assert.Equal((2, 3), (talent.Stage, talent.Value));
        var chimera = Read<ChimeraInfo>("02 01 13 10 02");
        Assert.Equal(("Tresk", 2u), (chimera.ChimeraKind.CaseName, chimera.Wave));
        // This signed field is zigzag coded, so 3 on the wire means -2.
        Assert.Equal(-2, Read<BehaviorState>("18 03").ActionPerTurn);
        Assert.Equal(["StrongAttack", "Buff", "WeakAttack"], Read<FighterState>("62 06 01 04 01 07 01 0F").Intents.Select(intent => intent.type));
        // NumCards comes as 01 00 02, where the leading 01 says that a value follows. MinNumCards
        // is not sent at all and is none.
        var hint = Read<TargetHint>("00 05 0A 02 07 09 12 03 01 00 02");
        Assert.Equal((5u, 9u, 2u, false), (hint.CardId, hint.CardCandidates[1], hint.NumCards.ValueOrDefault, hint.MinNumCards.IsSome));
        var interval = Read<Condition>("01 00 0A 08 32").HpIntervalVariant;
        Assert.Equal((10u, 50u), (interval.MinHp, interval.MaxHp));
    }

    [Fact]
    public void Cards()
    {
        var card = Read<CardState>("02 02 00 07 08 01 12 03 01 00 02 1A 03 00 00 02 20 01 38 02 48 03 C8 01 01");
        Assert.Equal((7u, 1u, 2u, 2), (card.uniqueId, card.PlayerIndex, card.FighterIndex.ValueOrDefault, card.energy));
        Assert.Equal((true, 2u, 3, true, false), (card.Banish, card.Disabled, card.Hits, card.IsCloned, card.Exile));
        var pile = Read<CardPile>("02 01 03 08 01");
        Assert.Equal((PileType.Hand, 1u), (pile.PileType.PileType, pile.PlayerIndex));
        Assert.Equal([PileType.Removal, PileType.Draw], new[] { "05", "09" }.Select(hex => Read<CardPileType>(hex).PileType));
        // The second tool brings its name as text: 78 79 are the letters xy.
        Assert.Equal(["strawberry", "xy", "mouth"], new[] { "01 02 01 01", "01 0A 02 78 79", "00 02 07 00 02 04 02 02 01 02 08 01" }
            .Select(hex => Read<CardSource>(hex).PartType));
        // The flag makes an ability secret only under tag 1; the same flag under tag 3 does not.
        Assert.Equal([true, false, false], new[] { "01 02 01 01", "03 02 01 01", "01 02 01 00" }.Select(hex => Read<AbilityType>(hex).IsSecret));
        var curse = Read<CardInfo>("1A 07 06 02 01 01 0A 01 01").AbilityType.CurseVariant;
        Assert.Equal(("Unplayable", "Incurable"), (curse.Playability.CaseName, curse.Curability.CaseName));
        Assert.Equal("Melee", Read<CardInfo>("1A 01 07").AbilityType.AttackVariant.F0.CaseName);
        // A number follows only tag 0, here 3. The bare tags 01 and 02 read as -1 and 0.
        Assert.Equal([3, -1, 0], new[] { "00 00 03", "01", "02" }.Select(hex => new CardState { EnergyCost = Read<EnergyCost>(hex) }.energy));
        Assert.Equal(["AoeAttack", "Attack"], new[] { "08", "2F" }.Select(hex => Read<AbilityTag>(hex).CaseName));
    }

    [Fact]
    public void Statuses()
    {
        // 2A 01 00 does send the countdown, but its content is the tag for none, so IsSome is
        // false and the status is active.
        var status = Read<StatusState>("32 03 01 00 03 40 02 2A 01 00");
        Assert.Equal((3u, 2u, true, false), (status.Turns, status.Stacks, status.IsActive, status.Countdown.IsSome));
        // DB 01 is a two-byte tag: 91 + 1 * 128 = 219. The third code also ends as Poison although
        // bytes follow its tag.
        Assert.Equal(["Poison", "TutorialPve", "Poison"], new[] { "00", "DB 01", "5C 08 01" }.Select(hex => Read<StatusCode>(hex).CaseName));
    }

    [Fact]
    public void Actions()
    {
        // The path is a packed list of three numbers, and the new value stays as raw bytes.
        var raw = Read<Action>("00 02 0A 09 00 02 03 03 01 02 0A 01 04").RawVariant.Entries.Single().UpdateVariant;
        Assert.Equal([3u, 1, 2], raw.FlattenPath);
        Assert.Equal(4, raw.Value.Single());
        // This optional id has no marker byte: 42 01 07 is the field, a length of 1 and the value
        // 7.
        var gain = Read<Action.ShieldGain>("00 02 42 01 07");
        Assert.Equal((2u, 7u), (gain.TargetFighterIndex, gain.SourceStatusId.ValueOrDefault));
        // Being sent is enough to be present here, so 00 means card id 0 and not none, unlike the
        // countdown of a status.
        var addition = Read<Action.CardAddition>("2A 01 00 32 01 00");
        Assert.Equal((true, true), (addition.CardId.Is(0), addition.Pile.IsSome));
        // Packed numbers differ in length: AC 02 is 44 + 2 * 128 = 300.
        Assert.Equal([5u, 300, 7], Read<Action.LunarTribute>("0A 04 05 AC 02 07").CardIds);
        // A message of a kind that the client does not know is an empty one.
        Assert.Equal((0u, 0), (Read<BinaryMessage>("07 01 02").TheActionMessageVariant.Message.Index, Read<BinaryMessage>("00").TheActionMessageVariant.Message.Actions.Count));
    }
}
