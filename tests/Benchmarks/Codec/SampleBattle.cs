/*
 * Builds the battle state that CodecBenchmark encodes and decodes. Create numbers two players, six
 * fighters and 36 cards from 0, and the helpers make each part from its number alone. Owners
 * follow by whole division: card / 6 is the fighter, fighter / 3 the player. Neither chance nor
 * the clock has a part in it, so each call builds the same data.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Plenk.Collections;

namespace Mobu.Benchmarks.Codec;

// Inside, since the client has types of the same names one namespace up.
using Mobu.Rules.Model;

/// <summary>The start of a battle of three creatures against three, with six cards each.</summary>
internal static class SampleBattle
{
    /// <summary>
    /// The pile and hand sizes below are written out as numbers and don't follow these two
    /// constants; change them together.
    /// </summary>
    private const uint CardsPerFighter = 6;
    private const uint FightersPerPlayer = 3;

    public static BattleState Create()
    {
        uint[] players = [0, 1];
        uint[] fighters = [.. Enumerable.Range(0, 2 * (int)FightersPerPlayer).Select(i => (uint)i)];
        // CardCounter becomes 6 * 6 = 36, one above the highest card id.
        return new BattleState
        {
            TurnNumber = 1,
            TurnPlayerIndex = 1,
            MaxEnergy = 10,
            CardCounter = (uint)fighters.Length * CardsPerFighter,
            BattleInfo = new() { BattleType = "pvp", BattleUuid = Id(99), CreatedAt = "2026-01-31T12:00:00Z", Version = 3 },
            Players = new(default, players.Select(Player)),
            PlayerSecrets = new(default, players.Select(Secret)),
            Fighters = new(default, fighters.Select(Fighter)),
            Statuses = new(default, fighters.Select(Status)),
            CardDict = new(default, fighters.SelectMany(Cards)),
        };
    }

    /// <summary>
    /// The 12 cards to draw and 6 in hand add up to the 18 cards of three fighters.
    /// </summary>
    private static PlayerState Player(uint index) => new()
    {
        Info = new() { Name = $"Player {index}", TeamId = "12", TeamName = "Forest", UserId = Id(index), Rank = "Wolf", Tier = (byte)2 },
        Energy = 3,
        EnergyPerTurn = 3,
        CardDrawPerTurn = 3,
        DrawPileSize = 12,
        CardsInHandSize = 6,
        KeepableCardsNumber = 1,
    };

    private static PlayerSecretState Secret(uint player)
    {
        // Player 1 gets the fighters 3, 4 and 5.
        var own = Enumerable.Range(0, (int)FightersPerPlayer).Select(i => player * FightersPerPlayer + (uint)i);
        return new()
        {
            FighterSecrets = new(default, own.Select(fighter => KeyValuePair.Create(fighter, new FighterSecretState
            {
                NewCardsInHand = Ids(fighter * CardsPerFighter, 2),
            }))),
            NewDrawPile = Ids(player * FightersPerPlayer * CardsPerFighter + 6, 12),
        };
    }

    /// <summary>
    /// Index 4 belongs to player 1 at position 1. The genes are sixteen products of eight hex
    /// digits each, 128 in all; the uint multiplication wraps around, which gives each fighter
    /// different digits without a random source.
    /// </summary>
    private static FighterState Fighter(uint index) => new()
    {
        Info = new()
        {
            Id = $"kavri_{1000 + index}_{Id(index / FightersPerPlayer)}",
            Name = $"Mobu #{1000 + index}",
            Level = 30,
            CharacterClass = new CharacterClass(default, index),
            Genes = "0x" + string.Concat(Enumerable.Range(0, 16).Select(i => (0x9E3779B9u * (index + 1) * (uint)(i + 1)).ToString("x8", CultureInfo.InvariantCulture))),
            FighterCode = "Mobu",
            Runes = [new RuneInfo { ItemId = "rune_beast_offensive_1", CodeString = "BeastOffensive1", MasterId = "beast-1", Priority = 1 }],
        },
        PlayerIndex = index / FightersPerPlayer,
        Position = (byte)(index % FightersPerPlayer),
        MaxHp = 480,
        Hp = 480,
        IsAlive = true,
    };

    /// <summary>
    /// One status for each fighter, with the fighter's own number as its id and the fighter as the
    /// only one affected.
    /// </summary>
    private static StatusState Status(uint fighter) => new()
    {
        Info = new() { Id = fighter, Code = StatusCode.NewBleed(), StatusType = StatusType.NewDebuff() },
        AffectedFighterIndices = [fighter],
        Duration = new Duration.Turns { NumTurn = 2 },
        Stacks = 3,
    };

    /// <summary>
    /// The pairs are made lazily, while the map that Create builds reads them. The key of each
    /// equals the id within the card.
    /// </summary>
    private static IEnumerable<KeyValuePair<uint, CardState>> Cards(uint fighter)
    {
        for (uint slot = 0; slot < CardsPerFighter; slot++)
        {
            // Ids run on without gaps across fighters: fighter 2, slot 3 is card 2 * 6 + 3 = 15,
            // with code 415. Even slots become attacks and odd ones skills, so each fighter has
            // three of both and the codec meets both cases.
            uint id = fighter * CardsPerFighter + slot;
            yield return KeyValuePair.Create(id, new CardState
            {
                Info = new()
                {
                    Id = id,
                    Code = 400 + id,
                    Source = new CardSource.TheMobuPart { Part = Part(slot), PartStage = 1 },
                    AbilityType = slot % 2 == 0
                        ? new AbilityType.Attack { F0 = AttackRange.NewRanged() }
                        : new AbilityType.Skill { F0 = SkillVisibility.NewSecret() },
                    OriginalPlayerIndex = fighter / FightersPerPlayer,
                    OriginalFighterIndex = fighter,
                    Tags = [AbilityTag.NewAttack(), AbilityTag.NewMultihit()],
                },
                PlayerIndex = fighter / FightersPerPlayer,
                FighterIndex = fighter,
                EnergyCost = new EnergyCost.Number { Energy = 1 },
                Damage = 110,
                Hits = 1,
                Shield = 40,
            });
        }
    }

    /// <summary>
    /// Gives each of the six slots another part, so the nested unions differ from card to card. The
    /// last arm takes slot 5 and would take any higher one, should CardsPerFighter grow.
    /// </summary>
    private static MobuPart Part(uint slot) => new MobuPart.Aquatic
    {
        F0 = slot switch
        {
            0 => new MobuAquaticPart.Eyes { F0 = MobuAquaticEyes.NewClear() },
            1 => new MobuAquaticPart.Ears { F0 = MobuAquaticEars.NewGill() },
            2 => new MobuAquaticPart.Mouth { F0 = MobuAquaticMouth.NewPiranha() },
            3 => new MobuAquaticPart.Horn { F0 = MobuAquaticHorn.NewOranda() },
            4 => new MobuAquaticPart.Back { F0 = MobuAquaticBack.NewHermit() },
            _ => new MobuAquaticPart.Tail { F0 = MobuAquaticTail.NewKoi() },
        },
    };

    /// <summary>
    /// The map serves as a set: the keys are consecutive ids and each value is true. Ids(24, 2)
    /// holds 24 and 25.
    /// </summary>
    private static StateMap<bool> Ids(uint first, int count) =>
        new(default, Enumerable.Range(0, count).Select(i => KeyValuePair.Create(first + (uint)i, true)));

    /// <summary>
    /// Only the first eight digits depend on the number: 99 gives
    /// 00000063-0002-0003-0405-060708090a0b. Equal numbers give equal ids, so a player's UserId and
    /// the ending of the ids of its fighters match.
    /// </summary>
    private static string Id(uint number) => new Guid((int)number, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11).ToString();
}
