/*
 * Builds a battle from its setup, in an order that later steps rely on. Fighters enter first, the
 * players' before the chimeras, with their cards going into the draw piles; then they get
 * positions, the piles are dealt and boons start to work. After that come each fighter's
 * beginning, the lesson's protection, the weather and the chimeras' welcome. The story is made
 * last, from the finished battle. Draws by lot share one seeded source, so moving a step that
 * draws changes the outcome of a given seed.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>How a battle comes to be.</summary>
public sealed partial class Battle
{
    private static readonly Status[] weathers = [Status.HeatWave, Status.BeachBall, Status.CoolRain, Status.SummerBreeze];

    public Battle(BattleTables tables, BattleSetup setup)
    {
        (this.tables, mode, chance) = (tables, setup.Mode, new(setup.Seed));
        sides = [new(0) { HasFreeTribute = true }, new(1)];
        if (mode.SwapsBodies)
        {
            // Each player gets a fresh source with the same seed, so both sides draw the same
            // bodies, and the battle's own source isn't advanced.
            setup = setup with { Players = [.. setup.Players.Select(player => HauntedHouse.Swap(player, tables, new(setup.Seed)))] };
        }
        var everybody = new List<Fighter>();
        var creatures = new List<FighterSetup>();
        foreach (var (side, player) in setup.Players.Index())
        {
            foreach (var creature in player.Fighters)
            {
                // The index is the fighter's place in the whole list. Since creatures enter before
                // chimeras, it is also their place in the list of creatures, which StartState uses
                // to look them up.
                everybody.Add(Enter(creature, side, everybody.Count));
                creatures.Add(creature);
            }
        }
        if (setup.Chimeras is { } team)
        {
            foreach (var (id, wave, _) in team.Members)
            {
                everybody.Add(Enter(tables.Chimeras[id].At(team.Strength), wave, everybody.Count));
            }
        }
        fighters = [.. everybody];
        // Positions start at 0 again for each side and wave.
        foreach (var row in fighters.GroupBy(fighter => (fighter.Side, fighter.Wave)))
        {
            foreach (var (position, fighter) in row.Index())
            {
                fighter.Position = position;
            }
        }
        lastWave = fighters.Max(fighter => fighter.Wave);

        // Zip stops at the shorter list, so with a single player the chimeras' side gets neither a
        // deal nor team boons.
        foreach (var (player, side) in setup.Players.Zip(sides))
        {
            Deal(side);
            GiveBoons(player, side);
        }
        foreach (var fighter in fighters)
        {
            fighter.Begin();
        }
        if (mode.IsLesson)
        {
            foreach (var fighter in Living(0))
            {
                fighter.Gain(Status.Immortal, 1, isOwnTurn: false, isLasting: true);
            }
        }
        if (mode.HasWeather)
        {
            weather = chance.Pick(weathers);
        }
        if (weather is { } sky)
        {
            // The beach ball goes to one fighter by lot; the other weathers lie on all of them,
            // waiting waves included.
            foreach (var fighter in sky == Status.BeachBall ? [chance.Pick(fighters)] : fighters)
            {
                fighter[sky] = 1;
            }
        }
        if (mode.HasChimeras)
        {
            Welcome(Living(1));
            MarkAimed();
        }
        // Gets the setup after any swap of bodies, so the story tells of the new ones.
        story = new(this, setup, creatures);
    }

    private Fighter Enter(FighterSetup plan, int side, int index)
    {
        var runes = plan.Runes.Select(id => tables.Runes[id]).ToList();
        // Percentages of all runes are added before they are applied: 300 health with two runes of
        // 5 percent gives 330.
        int health = plan.HealthWithRunes(tables);
        // Health left from an earlier battle is capped at the maximum; none left recorded means
        // full health.
        var fighter = new Fighter
        {
            Name = plan.Name,
            Side = side,
            Index = index,
            MaxHealth = health,
            Health = Math.Min(plan.Left ?? health, health),
            AttackPercent = runes.Sum(rune => rune.AttackPercent),
            Rules = [.. plan.Boons.Select(id => tables.Boons[id].Power)],
        };
        foreach (var rune in runes.Where(rune => rune.Stacks > 0))
        {
            fighter.Gain(rune.Status, rune.Stacks, isOwnTurn: true, isLasting: false);
        }
        foreach (var card in plan.Cards)
        {
            var ability = tables.Ability(card.Ability, card.Stage);
            // The charm is worked into the ability before the card is made, so the card starts
            // with the raised numbers.
            sides[side].Piles.Add(NewCard(card.Charm == null ? ability : tables.Charms[card.Charm].On(ability), index), Pile.Draw);
        }
        return fighter;
    }

    private static Fighter Enter(Chimera chimera, int wave, int index) => new()
    {
        Name = chimera.Id,
        Side = 1,
        Index = index,
        MaxHealth = chimera.Health,
        Health = chimera.Health,
        Wave = wave,
        Mind = new(chimera),
    };

    /// <summary>Innate cards lie on top.</summary>
    private void Deal(Side side)
    {
        if (mode.IsLesson)
        {
            // Each move puts a card on top, so the order is reversed: later cards first, and
            // higher owners first among equals. With owners 0 and 1 and two cards each, the pile
            // then begins with the first card of 0, the first of 1, the second of 0.
            var inTurn = side.Piles[Pile.Draw].GroupBy(card => card.Owner).SelectMany(own => own.Index()).OrderByDescending(card => card.Index).ThenByDescending(card => card.Item.Owner);
            foreach (var (_, card) in inTurn.ToList())
            {
                side.Piles.Move(card, Pile.Draw, Pile.Draw);
            }
            return;
        }
        side.Piles.Shuffle(Pile.Draw, chance);
        // Runs after the shuffle, which would scatter these cards again. The list is copied
        // because the moves change the pile it is read from.
        foreach (var card in side.Piles[Pile.Draw].Where(card => card.Ability.Has(Traits.Innate)).ToList())
        {
            side.Piles.Move(card, Pile.Draw, Pile.Draw);
        }
    }

    private void GiveBoons(PlayerSetup player, Side side)
    {
        var own = Living(side.Index);
        side.Boons = [.. player.Boons.Select(id => tables.Boons[id].Power)];
        // A boon for the team says itself whom it helps, so one creature carries it.
        own[0].Rules = [.. own[0].Rules, .. side.Boons];
        // Runs after the team's boons have joined the first creature's rules, so they start here
        // together with the creatures' own.
        foreach (var fighter in own)
        {
            foreach (var boon in fighter.Rules)
            {
                BeginToWork(fighter, boon);
            }
        }
    }
}
