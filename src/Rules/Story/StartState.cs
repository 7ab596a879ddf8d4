/*
 * Translates a battle into the state objects that clients copy. The constructor lists the statuses
 * that fighters hold at that moment; For then builds the whole state for one viewer, reading the
 * rest of the battle when it is called. The static methods turn single fighters, cards, intents
 * and statuses into their parts of the state and keep nothing between calls. Many values travel as
 * numbers taken from the place of a name in an array or in the list of statuses, so those orders
 * are part of the wire format.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Builtins;
using Plenk.Codec;

namespace Mobu.Rules;

/// <summary>The state from which the players' copies start, and how its parts are written.</summary>
internal sealed class StartState
{
    /// <summary>What clients show of a timed status without an end.</summary>
    private const ushort Endless = 99;

    /// <summary>
    /// The place is the class's tag. The two empty names hold 6 and 7, so that Mech is 8, Dawn 9
    /// and Dusk 10; closing the gap would shift them.
    /// </summary>
    private static readonly string[] classes = ["Beast", "Bug", "Bird", "Plant", "Aquatic", "Reptile", "", "", "Mech", "Dawn", "Dusk"];
    /// <summary>
    /// The place of a name is the intent's tag, Debuff being 8, so names must not be reordered.
    /// </summary>
    private static readonly string[] intents =
    [
        "WeakAttack", "WeakDefend", "ModerateAttack", "ModerateDefend", "StrongAttack", "StrongDefend", "AttackAndDefend", "Buff", "Debuff",
        "AttackAndBuff", "AttackAndDebuff", "DefendAndBuff", "DefendAndDebuff", "DangerousAction", "SecretAction",
    ];
    /// <summary>
    /// PartOf sends the place in this array as a byte: Horn is 3.
    /// </summary>
    private static readonly string[] parts = ["Eyes", "Ears", "Mouth", "Horn", "Back", "Tail"];

    private readonly Battle battle;
    private readonly BattleSetup setup;
    /// <summary>
    /// Covers the players' creatures alone. Chimeras have higher indices and no entry, so check for
    /// a mind before looking one up.
    /// </summary>
    private readonly IReadOnlyList<FighterSetup> creatures;

    /// <param name="creatures">As they came in, by the index of their fighters.</param>
    public StartState(Battle battle, BattleSetup setup, IReadOnlyList<FighterSetup> creatures)
    {
        (this.battle, this.setup, this.creatures) = (battle, setup, creatures);
        // Goes fighter by fighter, and within a fighter in the order of the enum. The place in
        // this list determines the status's id.
        Statuses = [.. battle.Fighters.SelectMany(fighter => Enum.GetValues<Status>().Where(fighter.Has).Select(status => (fighter.Index, status)))];
    }

    /// <summary>The fighters' statuses, in the order of the state's list.</summary>
    public List<(int Fighter, Status Status)> Statuses { get; }

    /// <summary>
    /// A spectator gets the secrets of both sides, a player just those of the own side. The other
    /// side still gets an empty entry, since dropping it would shift the places by which changes
    /// find a player. Waves count from 0, so a highest wave of 2 gives a total of 3; without
    /// chimeras the total is 0.
    /// </summary>
    public BattleState For(Viewer viewer) => new()
    {
        TurnNumber = (uint)battle.Turn,
        TurnPlayerIndex = (uint)battle.Active,
        Players = [.. battle.Sides.Select(PlayerOf)],
        PlayerSecrets = [.. battle.Sides.Select(side => viewer == Viewer.Spectator || (int)viewer == side.Index ? SecretsOf(side) : new())],
        Fighters = [.. battle.Fighters.Select(fighter => Of(fighter, InfoOf(fighter)))],
        Statuses = [.. Statuses.Select((key, place) => Of(battle.Fighters[key.Fighter], key.Status, StatusId(place)))],
        TotalChimeraWave = (uint)(battle.HasChimeras ? battle.Fighters.Max(fighter => fighter.Wave) + 1 : 0),
        PveNodeId = battle.HasChimeras ? (uint)setup.Node : new Option<uint>(),
        BattleInfo = new() { BattleType = setup.BattleType, BattleUuid = setup.Uuid, CreatedAt = setup.CreatedAt, Version = 1 },
        MaxEnergy = 10,
        // By number: the piles are shuffled already.
        CardDict = new(default, battle.Sides.SelectMany(side => side.Piles.All).OrderBy(card => card.Id).Select(card => KeyValuePair.Create(card.Id, Of(battle, card)))),
    };

    private PlayerState PlayerOf(Side side)
    {
        // Null for the chimeras' side, as the adventure has one player. The texts below then fall
        // back to the team's id, to "chimeras" or to nothing.
        var player = setup.Players.ElementAtOrDefault(side.Index);
        // Energy and draws are those of turn 1, the first number of each array: 3 and 3 in a duel,
        // 3 and 5 in the adventure.
        return new()
        {
            Info = new()
            {
                Name = player?.Name ?? "",
                TeamId = player?.TeamId ?? (setup.Chimeras?.Id.ToString(System.Globalization.CultureInfo.InvariantCulture) ?? ""),
                TeamName = player?.TeamName ?? "",
                UserId = player?.UserId ?? "chimeras",
                Rank = player?.Rank is { } rank ? rank : new Option<string>(),
                Tier = player?.Tier is { } tier ? tier : new Option<byte>(),
            },
            DrawPileSize = (uint)side.Piles[Pile.Draw].Count,
            FreeLunarTribute = side.HasFreeTribute ? 1u : 0,
            EnergyPerTurn = (byte)BattleMode.At(setup.Mode.Energy, 1),
            CardDrawPerTurn = (byte)BattleMode.At(setup.Mode.Draws, 1),
        };
    }

    /// <summary>
    /// Fighters are chosen by side, not by wave, and each starts with an empty secret state under
    /// its index. The draw pile becomes a map from card number to true, which tells what is in it.
    /// </summary>
    private PlayerSecretState SecretsOf(Side side) => new()
    {
        // Changes only reach fighters that are named here.
        FighterSecrets = new(default, battle.Fighters.Where(fighter => fighter.Side == side.Index)
            .Select(fighter => KeyValuePair.Create((uint)fighter.Index, new FighterSecretState()))),
        // By number, since the order is nobody's business.
        NewDrawPile = new(default, side.Piles[Pile.Draw].Select(card => card.Id).Order().Select(id => KeyValuePair.Create(id, true))),
    };

    /// <summary>
    /// The mind is tested first because a chimera's index lies beyond the list of creatures.
    /// </summary>
    private FighterInfo InfoOf(Fighter fighter) => fighter.Mind is { } mind
        ? new() { Id = mind.Chimera.Id, Name = mind.Chimera.Id, FighterCode = "Chimera" }
        : InfoOf(creatures[fighter.Index]);

    /// <summary>
    /// For a fighter that no setup describes: the code serves as id and name as well, and the level
    /// is 1.
    /// </summary>
    public static FighterInfo InfoOf(string code, string @class) => new()
    {
        Id = code, Name = code, FighterCode = code, Level = 1, CharacterClass = new(default, ClassTag(@class)),
    };

    /// <summary>
    /// The caller supplies the info, so this also serves fighters without a setup. Wave and intent
    /// come from chimeras alone; a chimera that has no intent yet gets an empty list, as creatures
    /// do.
    /// </summary>
    public static FighterState Of(Fighter fighter, FighterInfo info) => new()
    {
        Info = info,
        PlayerIndex = (uint)fighter.Side,
        Position = (byte)fighter.Position,
        MaxHp = (uint)fighter.MaxHealth,
        Hp = (uint)fighter.Health,
        Shield = (uint)fighter.Shield,
        IsAlive = fighter.IsAlive,
        ChimeraInfo = fighter.Mind == null ? new Option<ChimeraInfo>() : new ChimeraInfo { Wave = (uint)fighter.Wave },
        Intents = fighter.Mind?.Intent == null ? [] : [IntentOf(fighter)],
    };

    /// <summary>
    /// Runes keep the order of the setup, and their place is their priority, beginning with 0.
    /// </summary>
    private static FighterInfo InfoOf(FighterSetup plan) => new()
    {
        Id = plan.Id,
        Name = plan.Name,
        Level = (ushort)plan.Level,
        CharacterClass = new(default, ClassTag(plan.Class)),
        Runes = new(default, plan.Runes.Select((rune, place) => new RuneInfo { ItemId = rune, CodeString = rune, MasterId = rune, Priority = (uint)place })),
        Genes = plan.Genes,
        GenesMetamorph = plan.GenesMetamorph,
        FighterCode = "Mobu",
        Stage = (byte)plan.Stage,
    };

    /// <summary>
    /// Needs a fighter with a mind and a chosen intent, whose name must stand in the array of
    /// intents.
    /// </summary>
    public static Intent IntentOf(Fighter fighter) => new(default, (uint)Array.IndexOf(intents, fighter.Mind!.Intent!.Intent));

    /// <summary>
    /// The owner is an index into the battle's fighters and gives both the fighter and the side.
    /// Damage, shield and healing come from the ability, with any charm already worked in, while
    /// the cost is asked of the battle, which can take its present state into account.
    /// </summary>
    public static CardState Of(Battle battle, Card card)
    {
        var ability = card.Ability;
        // A card without attack has 0 hits, whatever its effects; one with attack has the amount
        // of its Hits effect, or 1 if it has none.
        return new()
        {
            Info = new()
            {
                Id = card.Id,
                Source = SourceOf(ability),
                AbilityType = TypeOf(ability),
                OriginalPlayerIndex = (uint)battle.Fighters[card.Owner].Side,
                OriginalFighterIndex = (uint)card.Owner,
                EnhanceCardId = ability.Charm ?? new Option<string>(),
                Tags = new(default, TagsOf(ability).Select(tag => new AbilityTag(default, tag))),
            },
            PlayerIndex = (uint)battle.Fighters[card.Owner].Side,
            FighterIndex = (uint)card.Owner,
            EnergyCost = new EnergyCost.Number { Energy = (byte)battle.Cost(card) },
            Banish = ability.Has(Traits.Banish),
            Retain = ability.Has(Traits.Retain),
            Ethereal = ability.Has(Traits.Ethereal),
            Damage = (uint)ability.Attack,
            Hits = (byte)(ability.Attack == 0 ? 0 : ability.Find(Verb.Hits)?.Amount ?? 1),
            Shield = (uint)ability.Defense,
            Healing = (uint)ability.Healing,
            Innate = ability.Has(Traits.Innate),
            Unstable = ability.Has(Traits.Unstable),
            Degrade = ability.Has(Traits.Degrade),
            Fade = ability.Has(Traits.Fade),
            Exile = ability.Has(Traits.Exile),
        };
    }

    /// <summary>A card lying face down, of which nothing but its side is known.</summary>
    public static CardState BackOf(Battle battle, Card card, uint number) => new()
    {
        Info = new() { Id = number, AbilityType = TypeOf(card.Ability), Source = new CardSource.Tool() },
        PlayerIndex = (uint)battle.Fighters[card.Owner].Side,
    };

    /// <summary>
    /// Cards of class "None" count as tools even without a tool name and then show their id. They
    /// must not reach PartOf, which needs a class and a part from the arrays above.
    /// </summary>
    private static CardSource SourceOf(Ability ability) => ability.Tool != null || ability.Class == "None"
        ? new CardSource.Tool { CodeString = ability.Tool ?? ability.Id }
        : new CardSource.TheMobuPart { Part = PartOf(ability), PartStage = (byte)ability.Stage };

    // Class, part and value are unions within unions; their numbers are the bytes of the form in which they travel.
    private static MobuPart PartOf(Ability ability) => MobuPart.Deserialize(new ByteReader(
        [(byte)ClassTag(ability.Class), 2, 4, (byte)Array.IndexOf(parts, ability.Part), 2, 1, (byte)ability.PartValue]));

    /// <summary>
    /// A name that isn't in the array gives 0, the same tag as Beast, instead of -1.
    /// </summary>
    private static uint ClassTag(string @class) => (uint)Math.Max(0, Array.IndexOf(classes, @class));

    /// <summary>
    /// Curses go out as unplayable. The last case takes all remaining types; among them just a
    /// secret hides its visibility, the others are public.
    /// </summary>
    private static AbilityType TypeOf(Ability ability) => ability.Type switch
    {
        CardType.Attack => new AbilityType.Attack { F0 = new(default, ability.IsRanged ? AttackRange.RangedTag : AttackRange.MeleeTag) },
        CardType.Power => new(default, AbilityType.PowerTag),
        CardType.Curse => new AbilityType.Curse { Playability = new(default, Playability.UnplayableTag) },
        var type => new AbilityType.Skill { F0 = new(default, type == CardType.Secret ? SkillVisibility.SecretTag : SkillVisibility.GlobalPublicTag) },
    };

    /// <summary>
    /// The tag of the card's type comes first, then those its numbers and effects earn, in a fixed
    /// order. An attack that also shields and hits several times yields attack, shield, multihit.
    /// </summary>
    private static IEnumerable<uint> TagsOf(Ability ability)
    {
        yield return ability.Type switch
        {
            CardType.Attack => AbilityTag.AttackTag,
            CardType.Power => AbilityTag.PowerTag,
            CardType.Secret => AbilityTag.SecretTag,
            CardType.Curse => AbilityTag.CurseTag,
            _ => AbilityTag.SkillTag,
        };
        // Tested on the ability's present number, which a charm may have raised but can't have
        // lifted from 0.
        if (ability.Defense > 0)
        {
            yield return AbilityTag.ShieldTag;
        }
        if (ability.Healing > 0)
        {
            yield return AbilityTag.HealTag;
        }
        if (ability.Find(Verb.Hits) != null)
        {
            yield return AbilityTag.MultihitTag;
        }
        if (ability.Find(Verb.All) != null)
        {
            yield return AbilityTag.AoeAttackTag;
        }
    }

    /// <summary>
    /// Describes a status that a fighter has or that is still on its way. The secret flag changes
    /// the type's text alone; the tag still says buff or debuff. Whatever isn't an ailment counts
    /// as a buff, weathers included.
    /// </summary>
    public static StatusState Of(Fighter fighter, Status status, uint id, bool isSecret = false)
    {
        // If none is on its way, the default has 0 turns, and the tests below take the status the
        // fighter already has.
        var coming = fighter.Coming.FirstOrDefault(coming => coming.Status == status);
        int amount = coming.Turns > 0 ? coming.Amount : fighter[status];
        // The amount goes to one of two places. A timed status such as Weak 2 lasts 2 turns with 1
        // stack; a counted one such as Poison 5 has no duration and 5 stacks. A lasting timed
        // status shows 99 turns whatever its amount. The countdown is filled just while the status
        // is still coming.
        return new()
        {
            Info = new()
            {
                Id = id,
                CodeString = status.ToString(),
                StatusType = new(default, status.IsAilment() ? StatusType.DebuffTag : StatusType.BuffTag),
                StatusTypeString = isSecret ? "Secret" : status.IsAilment() ? "Debuff" : "Buff",
            },
            AffectedFighterIndices = [(uint)fighter.Index],
            Countdown = coming.Turns > 0 ? new(default, new Duration.Turns { NumTurn = (ushort)coming.Turns }) : new(),
            Duration = status.IsTimed() ? new Duration.Turns { NumTurn = coming.IsLasting || fighter.IsLasting(status) ? Endless : (ushort)amount } : new Duration(),
            Stacks = status.IsTimed() ? 1u : (uint)amount,
        };
    }

    /// <summary>
    /// A riddle lies on its example card instead of a fighter. Its number names it, shown from 1,
    /// so number 0 ends in "_1"; the place in the list of statuses gives the id separately.
    /// </summary>
    public static StatusState Of(Riddle riddle, int number, int place) => new()
    {
        Info = new() { Id = StatusId(place), CodeString = $"Pve_Chimera_Card_Riddler_{number + 1}", StatusType = new(default, StatusType.NeutralTag) },
        AffectedCardIds = [riddle.Example],
    };

    /// <summary>
    /// Ids start at 1, so place 0 has id 1. For numbers the first statuses by the same rule, and
    /// anything added to the list later has to follow it.
    /// </summary>
    public static uint StatusId(int place) => (uint)place + 1;

    /// <summary>
    /// Shows a lasting status as 99, as the full description does, so that an update and a fresh
    /// copy agree. It looks at what the fighter has now, not at what is coming.
    /// </summary>
    public static ushort TurnsOf(Fighter fighter, Status status) => fighter.IsLasting(status) ? Endless : (ushort)fighter[status];

    /// <summary>The field of a fighter that says what a status forbids.</summary>
    public static Field<FighterState, uint>? ForbidField(Status status) => status switch
    {
        Status.Stunned => FighterState.StunField,
        Status.Sleep => FighterState.DisabledField,
        Status.Meditate => FighterState.MeditateField,
        Status.Disarmed => FighterState.AttackDisabledField,
        Status.Silence => FighterState.SkillDisabledField,
        _ => null,
    };

    /// <summary>
    /// Reads the present value of the field that ForbidField names for the same status. Both must
    /// list the same pairs: with a status in one of them alone, a value would be read from one
    /// place and written to another, or not at all. 0 stands for statuses that forbid nothing.
    /// </summary>
    public static uint Forbids(FighterState fighter, Status status) => status switch
    {
        Status.Stunned => fighter.Stun,
        Status.Sleep => fighter.Disabled,
        Status.Meditate => fighter.Meditate,
        Status.Disarmed => fighter.AttackDisabled,
        Status.Silence => fighter.SkillDisabled,
        _ => 0,
    };
}
