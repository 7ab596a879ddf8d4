/*
 * Sets up battles in the different modes and checks the rules that runes, charms, boons, weather,
 * jinxes and chimeras add to them. Begin starts a battle between two players, by default one
 * creature each, and Meet sends a team of three against chimeras. Play gives fighter 0 a made-up
 * card and plays it at once, while PassRound takes the battle through the other side's turn and
 * back. Tests often write health or statuses straight into fighters to reach a situation quickly,
 * and compare exact numbers afterwards. Fighters are numbered through both sides, the own ones
 * first, so the index of the first foe depends on the size of the own team.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Mobu.Rules;
using Xunit;

namespace Mobu.Tests.Rules;

/// <summary>What creatures bring along, and what differs between the modes.</summary>
public class ModeTests
{
    /// <summary>
    /// Read from the folder "tables" beside the test binaries and shared by the tests of this
    /// class.
    /// </summary>
    private static readonly Teams teams = new(Tables.All, Path.Combine(AppContext.BaseDirectory, "tables"));

    private static FighterSetup Rusk => teams.Starters("ann", "Rusk")[0];

    /// <summary>
    /// Without own fighters Ann gets one Rusk. Bo has a single Rusk, which is fighter 1 against one
    /// creature and fighter 2 against two. The battle comes back with turn 1 started.
    /// </summary>
    private static Battle Begin(BattleMode mode, ulong seed = 1, params FighterSetup[] own)
    {
        var battle = new Battle(Tables.All, new()
        {
            Mode = mode, Seed = seed, Players = [Teams.Player("Ann", [.. own.DefaultIfEmpty(Rusk)]), Teams.Player("Bo", [Rusk])],
        });
        battle.StartTurn();
        return battle;
    }

    /// <summary>
    /// Ann's three newcomers are fighters 0 to 2, so the chimeras count from 3 in the order given.
    /// Those of a later wave are named along with the first.
    /// </summary>
    private static Battle Meet(params (string Chimera, int Wave, int Position)[] foes)
    {
        var battle = new Battle(Tables.All, new()
        {
            Mode = BattleMode.Adventure, Players = [Teams.Player("Ann", teams.Starters("ann", Teams.Newcomers))], Chimeras = new(101, foes),
        });
        battle.StartTurn();
        return battle;
    }

    private static Refusal Play(Battle battle, string card, string effects = "", int? target = null) =>
        battle.Play(0, new(battle.AddCard(Example.Card("example", card, effects), 0, Pile.Hand).Id, target));

    /// <summary>
    /// Needs side 0 to be active and leaves it active again, with its next turn started.
    /// </summary>
    private static void PassRound(Battle battle)
    {
        battle.EndTurn(0);
        battle.StartTurn();
        // Chimeras end their turn themselves.
        battle.EndTurn(1);
        battle.StartTurn();
    }

    [Fact]
    public void Runes_strengthen_creatures_and_charms_cards()
    {
        // An attack without defense is chosen so that the card's defense can be expected to stay 0
        // below.
        var bite = Tables.All.Abilities.First(card => card is { Type: CardType.Attack, Stage: 0, Defense: 0 });
        var battle = Begin(BattleMode.Duel, 1, Rusk with
        {
            Health = 150,
            Runes = ["rune_beast_defensive_2", "rune_beast_offensive_4", "rune_bird_utility_3"],
            Cards = [new(bite.Id, 0, "charm_beast_fang_4")],
        });
        var fighter = battle.Fighters[0];
        int percent = Tables.All.Runes["rune_beast_defensive_2"].HealthPercent;
        Assert.Equal((150 + 150 * percent / 100, 16, 3), (fighter.MaxHealth, fighter.AttackPercent, fighter[Status.Feather]));
        var card = battle.Sides[0].Piles[Pile.Hand].Single().Ability;
        // The 5 is added before the percentage, and the division rounds down: an attack of 35
        // gives 40 * 105 / 100 = 42, while taking the percentage first would give 41.
        Assert.Equal(((bite.Attack + 5) * 105 / 100, 0, 0), (card.Attack, card.Defense, card.Healing));
    }

    [Fact]
    public void Even_the_smallest_runes_help_once()
    {
        // Fighter 0 has the one rune and fighter 1 the other, so their effects can be told apart.
        var battle = Begin(BattleMode.Duel, 1, Rusk with { Runes = ["rune_bug_utility_1"] }, Rusk with { Runes = ["rune_plant_utility_1"] });
        Play(battle, "skill shield 20");
        battle.Fighters[1].Health -= 10;
        PassRound(battle);
        // After one round the shield is still whole and 2 of the 10 missing health are back. After
        // the second the shield is gone and nothing more is healed, so both runes have worked just
        // once.
        Assert.Equal((20, 8), (battle.Fighters[0].Shield, battle.Fighters[1].MaxHealth - battle.Fighters[1].Health));
        PassRound(battle);
        Assert.Equal((0, 8), (battle.Fighters[0].Shield, battle.Fighters[1].MaxHealth - battle.Fighters[1].Health));
    }

    [Fact]
    public void Each_weather_comes_in_its_time()
    {
        var seen = new HashSet<Status>();
        // Seeds decide the weather, and these 40 have to bring up all four kinds, which the count
        // at the end proves.
        for (ulong seed = 0; seed < 40; seed++)
        {
            var battle = Begin(BattleMode.Blitz, seed);
            // Single also makes sure that there is exactly one kind of weather in a battle.
            var weather = new[] { Status.HeatWave, Status.CoolRain, Status.SummerBreeze, Status.BeachBall }.Single(status => battle.Fighters.Any(fighter => fighter.Has(status)));
            seen.Add(weather);
            Assert.Equal(weather == Status.SummerBreeze ? 4 : 3, battle.Sides[0].Piles[Pile.Hand].Count);
            var (me, foe) = (battle.Fighters[0], battle.Fighters[1]);
            int health = foe.Health;
            Play(battle, "melee attack 50", "", 1);
            // A heat wave turns the 50 into 60. The health is then read anew, because cool rain
            // gives the foe 3 back when his own turn starts.
            Assert.Equal(health - (weather == Status.HeatWave ? 60 : 50), foe.Health);
            health = foe.Health;
            battle.EndTurn(0);
            battle.StartTurn();
            Assert.Equal(health + (weather == Status.CoolRain ? 3 : 0), foe.Health);
        }
        Assert.Equal(4, seen.Count);
    }

    [Fact]
    public void A_boon_for_the_team_helps_each_creature_once()
    {
        var team = Teams.Player("Ann", teams.Starters("ann", Teams.Newcomers)) with { Boons = ["gauntlet_feather", "gauntlet_quick_paws"] };
        var battle = new Battle(Tables.All, new() { Mode = BattleMode.Duel, Players = [team, Teams.Player("Bo", [Rusk])] });
        // Checked before the first turn: the three own creatures have 2 feathers each, and Bo's
        // has none.
        Assert.Equal([2, 2, 2, 0], battle.Fighters.Select(fighter => fighter[Status.Feather]));
        battle.StartTurn();
        // It outlasts whoever carries it.
        for (int carrier = 0; carrier < 3; carrier++)
        {
            // Exactly one creature carries it at a time. Bo's attack fells the carrier in each
            // round, and by the next one the boon must have passed to the creature after it; the
            // third blow leaves nobody.
            Assert.Equal([carrier], battle.Fighters.Where(fighter => fighter.Has(Status.CardDrawer)).Select(fighter => fighter.Index));
            battle.EndTurn(0);
            battle.StartTurn();
            battle.Play(1, new(battle.AddCard(Example.Card("doom", "melee attack 999", ""), 3, Pile.Hand).Id, carrier));
            battle.EndTurn(1);
            battle.StartTurn();
        }
    }

    [Fact]
    public void Boons_that_grow_begin_with_one_step()
    {
        var battle = Begin(BattleMode.Duel, 1, Rusk with { Boons = ["pve_damage_ascent", "pve_shield_ascent"] });
        // The check comes before PassRound, so step 1 is what the boons give in the first turn,
        // and each further round adds one.
        for (int step = 1; step <= 3; step++, PassRound(battle))
        {
            Assert.Equal((step, step), (battle.Fighters[0][Status.DamageAscent], battle.Fighters[0][Status.ShieldAscent]));
        }
    }

    [Fact]
    public void Who_stands_up_again_keeps_what_is_left_of_boons_and_runes()
    {
        var battle = Begin(BattleMode.Duel, 1, Rusk with { Boons = ["pve_revival", "pve_thorn", "pve_fury", "pve_regeneration", "pve_thick_skin"], Runes = ["rune_bird_utility_3"] });
        var fighter = battle.Fighters[0];
        // Mixes statuses from a card with those of the boons, and Fury is set to 0 as if it were
        // used up. After the fall neither Weak, Taunt nor Fury may be among what is left.
        Play(battle, "skill", "give self Thorn 2; give self Weak 1; give self Taunt 1");
        fighter[Status.Fury] = 0;
        battle.EndTurn(0);
        battle.StartTurn();
        battle.Play(1, new(battle.AddCard(Example.Card("doom", "ranged attack 999", ""), 1, Pile.Hand).Id, 0));
        // A third of the full health, rounded down.
        Assert.Equal(fighter.MaxHealth / 3, fighter.Health);
        // The blow itself has cost a feather.
        Assert.Equal("Feather 2, Thorn 9, Regeneration 1, DamageBlock 14", string.Join(", ", Enum.GetValues<Status>().Where(fighter.Has).Select(status => $"{status} {fighter[status]}")));
        Assert.True(fighter.IsLasting(Status.Regeneration));
    }

    [Fact]
    public void The_haunted_house_gives_both_sides_the_same_bodies()
    {
        // The two teams differ in stage, 0 against 2, so the test can tell what is made equal from
        // what each side keeps.
        var (young, old) = (teams.Starters("ann", Teams.Newcomers), teams.Random(new(1), stage: 2));
        var battle = new Battle(Tables.All, new() { Mode = BattleMode.Haunted, Seed = 3, Players = [Teams.Player("Ann", young), Teams.Player("Bo", old)] });
        // Owners 0 to 2 and 3 to 5 both become places 0 to 2 in their team, and sorting removes
        // the order of the shuffled piles. No turn is started, since drawing would take cards out
        // of these piles.
        IEnumerable<(string, int)> deck(int side) => battle.Sides[side].Piles[Pile.Draw].Select(card => (card.Ability.Id, card.Owner % 3)).Order();
        Assert.Equal(deck(0), deck(1));
        // The cards have the same ids on both sides but keep the stage of their own team, and the
        // health stays that of the real creatures too.
        Assert.Equal([0, 2], battle.Sides.Select(side => side.Piles[Pile.Draw].Select(card => card.Ability.Stage).Distinct().Single()));
        Assert.Equal(young.Concat(old).Select(creature => creature.Health), battle.Fighters.Select(fighter => fighter.MaxHealth));
        // Writes a body as sorted words of class, part and value with two digits, so a value of 7
        // ends in "-07". That is the form of the card ids, which lets the last assertion compare
        // the first creature's look with its cards.
        var looks = battle.Known(Viewer.Spectator).Fighters.Select(fighter => GeneText.Decode(fighter.Info.GenesMetamorph)).Select(body =>
            string.Join(' ', body.parts.Select(part => $"{part.Value.groups[0].@class}-{part.Key}-{part.Value.groups[0].value:00}").Order())).ToList();
        Assert.Equal(looks[..3], looks[3..]);
        Assert.Equal(deck(0).Where(card => card.Item2 == 0).Select(card => card.Item1), looks[0].Split(' '));
    }

    [Fact]
    public void Jinxes_come_in_place_of_cards_and_unstable_cards_turn_into_others()
    {
        var jinxed = Begin(BattleMode.Duel);
        jinxed.Fighters[0][Status.Jinx] = 40;
        Play(jinxed, "skill", "draw 2");
        Assert.Equal(["tool-jinx-02", "tool-jinx-02"], jinxed.Sides[0].Piles[Pile.Hand].TakeLast(2).Select(card => card.Ability.Id));
        // Each jinx card drawn uses up one of the 40. The discard pile holds the played skill and
        // the two cards whose places were taken.
        Assert.Equal((38, 3), (jinxed.Fighters[0][Status.Jinx], jinxed.Sides[0].Piles[Pile.Discard].Count));

        var unstable = Tables.All.Abilities.First(card => card.Has(Traits.Unstable) && card.Stage == 0);
        // With this one card as the whole deck, the hand holds nothing else in any round, and a
        // new form can't be mistaken for another card.
        var battle = Begin(BattleMode.Duel, 1, Rusk with { Cards = [new(unstable.Id, 0)] });
        var forms = new HashSet<string>();
        for (int i = 0; i < 12; i++)
        {
            var card = Assert.Single(battle.Sides[0].Piles[Pile.Hand]).Ability;
            // The form may change, but class, part, stage and the trait itself have to stay.
            Assert.True(card.Has(Traits.Unstable) && (card.Class, card.Part, card.Stage) == (unstable.Class, unstable.Part, 0));
            forms.Add(card.Id);
            // What it was before isn't to be found any more.
            Assert.All(Enum.GetValues<Viewer>(), viewer => Assert.Single(battle.Known(viewer).CardDict.Values, known => known.FighterIndex.ValueOrDefault == 0));
            PassRound(battle);
        }
        Assert.True(forms.Count > 2);
    }

    [Fact]
    public void Lessons_deal_given_hands_and_cannot_be_lost()
    {
        var battle = new Battle(Tables.All, new()
        {
            Mode = BattleMode.Lesson, Players = [Teams.Player("Ann", teams.Starters("ann", Teams.Newcomers)), Teams.Player("Wick", teams.Starters("wick", "Rusk"))],
        });
        battle.StartTurn();
        // The first hand is the first card of each creature, in the order of the team, so it
        // doesn't depend on a shuffle.
        Assert.Equal(teams.Starters("ann", Teams.Newcomers).Select(creature => creature.Cards[0].Ability), battle.Sides[0].Piles[Pile.Hand].Select(card => card.Ability.Id));
        Assert.Equal(0, battle.CardsToReturn(battle.Sides[0]));
        battle.EndTurn(0);
        battle.StartTurn();
        // An attack of 999 on the whole team leaves all three standing with 1 health.
        battle.Play(1, new(battle.AddCard(Example.Card("doom", "melee attack 999", "all"), 3, Pile.Hand).Id));
        Assert.Equal([1, 1, 1], battle.Living(0).Select(fighter => fighter.Health));
    }

    [Fact]
    public void Chimeras_say_what_they_are_up_to_and_come_in_waves()
    {
        // Slime is fighter 3 and GrayWolf fighter 4. They can share position 0 because their waves
        // differ.
        var battle = Meet(("Slime", 0, 0), ("GrayWolf", 1, 0));
        var state = battle.Known(Viewer.FirstPlayer);
        // The number in Aimed is what the chimera's attack is going to cost the fighter, here 59
        // before anything weakens it.
        Assert.Equal(("WeakAttack", 2u, 59), (state.Fighters[3].Intents[0].CaseName, state.TotalChimeraWave, battle.Fighters[0][Status.Aimed]));
        (battle.Fighters[3][Status.Weak], battle.Fighters[0][Status.DamageBlock]) = (1, 14);
        // The two statuses were written in directly, so a card is played before the sign is read
        // again. With them the 59 falls to 30, and the AttackBlock brings it to 0.
        Play(battle, "skill", "give self Taunt 1; energy 1");
        Assert.Equal(30, battle.Fighters[0][Status.Aimed]);
        Play(battle, "skill", "give self AttackBlock 1");
        Assert.Equal(0, battle.Fighters[0][Status.Aimed]);
        // Kept after the last skill, to show that a new wave neither refills the energy nor ends
        // the player's turn.
        int energy = battle.Sides[0].Energy;

        Play(battle, "melee attack 999", "", 3);
        Assert.Equal((1, 0, energy, null), (battle.Wave, battle.Active, battle.Sides[0].Energy, battle.Winner));
        var last = battle.Messages(Viewer.FirstPlayer)[^1].Actions;
        // Except leaves out CardAddition and also drops repeated names, so this compares the first
        // two different kinds of action: the play has to come before the change of wave.
        Assert.Equal(["CardPlay", "ChangeChimeraWave"], last.Select(action => action.CaseName).Except(["CardAddition"]).Take(2));
        Assert.Contains(battle.Sides[0].Piles[Pile.Draw], card => card.Ability.Tool == "Goo");
        Play(battle, "melee attack 999", "", 4);
        Assert.Equal(0, battle.Winner);
    }

    [Fact]
    public void Chimeras_lose_their_patience()
    {
        var battle = Meet(("Slime", 0, 0));
        foreach (var fighter in battle.Living(0))
        {
            // Keeps the team alive through all the rounds without a fight, so that nothing but the
            // passing of time can bring the Rage.
            fighter.Gain(Status.Immortal, 1, isOwnTurn: true, isLasting: true);
        }
        for (int i = 0; i < 8; i++)
        {
            PassRound(battle);
        }
        Assert.Equal(1, battle.Fighters[3][Status.Rage]);
    }

    [Fact]
    public void The_moon_ends_an_adventure_in_which_nobody_can_be_hurt()
    {
        var battle = Meet(("Slime", 0, 0), ("GrayWolf", 1, 0));
        // The shields are renewed before every round, and the limit of 90 turns keeps the loop
        // from running on if the battle never ends. The chimeras' side must win, and in wave 1, so
        // the first wave has fallen in spite of its shield.
        for (; battle.Winner == null && battle.Turn < 90; PassRound(battle))
        {
            foreach (var fighter in battle.Fighters)
            {
                fighter.Shield = 9999;
            }
        }
        Assert.Equal((1, 1), (battle.Winner, battle.Wave));
    }

    [Fact]
    public void Whoever_is_aimed_at_knows_how_strong_the_attack_will_have_grown()
    {
        var battle = Meet(("Slime", 0, 0));
        battle.Fighters[3][Status.TurnScaling] = 1;
        // Long enough for its patience to end, and then for the moon to rise.
        battle.GoToTurn(43);
        var aimed = battle.Fighters[0];
        // One pass is a whole round: the player's turn ends, the chimera attacks as its turn
        // starts, and the loop's own StartTurn brings the player back.
        for (; battle.Turn < 65; battle.StartTurn())
        {
            // The assignment runs from right to left, so the maximum is raised before the health.
            // Publish follows, and only then is the sign read.
            aimed.Health = aimed.MaxHealth = 9999;
            battle.Publish();
            int left = aimed.Health - aimed[Status.Aimed];
            battle.EndTurn(0);
            // Health and sign may both change at the end of the turn, but what will be left must
            // not. After the attack the health has to be exactly that.
            Assert.Equal(left, aimed.Health - aimed[Status.Aimed]);
            battle.StartTurn();
            Assert.Equal(left, aimed.Health);
        }
    }

    [Fact]
    public void Some_come_back_while_a_friend_stands()
    {
        // Finds the chimera by its rule and not by name; Single throws unless exactly one has
        // Regrow as the first effect of its first phase.
        string lantern = Tables.All.Chimeras.Values.Single(chimera => chimera.Phases[0].Rule?.Effects[0].Status == Status.Regrow).Id;
        var battle = Meet((lantern, 0, 0), ("Treant", 0, 1));
        for (int fall = 0; fall < 2; fall++)
        {
            Play(battle, "melee attack 999", "", 3);
            Assert.False(battle.Fighters[3].IsAlive);
            PassRound(battle);
            // The first time it returns with half its full health, rounded down; the second time
            // it stays down, although Treant still stands.
            Assert.Equal(fall == 0 ? battle.Fighters[3].MaxHealth / 2 : 0, battle.Fighters[3].Health);
        }
    }

    [Fact]
    public void Riddles_are_solved_by_the_cards_they_mean()
    {
        var battle = Meet(("DryadMage", 0, 0));
        var mage = battle.Fighters[3];
        // ToList takes the riddles before the first card is played, so the loop isn't disturbed by
        // what solving them changes.
        foreach (var (number, riddle) in battle.Riddles.Index().ToList())
        {
            mage[Status.Stunned] = 0;
            // The riddle's example card is made free of cost and stripped of its effects, so that
            // what happens to the mage comes from the riddle. Stunned is cleared before each one
            // for the same reason.
            var solution = battle.Sides[0].Piles.All.First(card => card.Id == riddle.Example).Ability with { Energy = 0, Effects = [] };
            var card = battle.AddCard(solution, 0, Pile.Hand);
            Assert.Equal(Refusal.None, battle.Play(0, new(card.Id, solution.Aim == Aim.Foe ? 3 : 0)));
            // Each solution stuns once, and the riddle with number 1 also leaves 2 Vulnerable.
            Assert.Equal((1, number == 1 ? 2 : 0), (mage[Status.Stunned], mage[Status.Vulnerable]));
        }
        var signs = battle.Known(Viewer.FirstPlayer).Statuses.Where(status => status.Info.CodeString.StartsWith("Pve_Chimera_Card_Riddler_", System.StringComparison.Ordinal));
        // There are two signs, and each has counted its one solution.
        Assert.Equal([1u, 1u], signs.Select(sign => sign.Counter));
    }
}
