/*
 * Turns short texts into a battle, plays it and reports which claims about it failed. Play builds
 * the battle with Begin, hands the steps to Do one after another and then puts the claims to
 * Check. What carries over from step to step is the Battle itself, along with whether a step was
 * refused. Slashes divide the texts into fighters, steps or claims, and Pairs reads the numbers
 * out of them. Begin and Card also serve tests that drive a battle by hand.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Mobu.Rules;

namespace Mobu.Tests.Rules;

/// <summary>
/// Plays a small battle that is written in a few words: the fighters of both sides, what is done, and what has to be
/// true then.
/// </summary>
internal static partial class Example
{
    /// <returns>What isn't true in the end.</returns>
    public static List<string> Play(string own, string foes, string cards, string done, string then)
    {
        var battle = Begin(own, foes, cards);
        // Any stops at the first refused step, so the steps after it aren't played and the claims
        // see the battle as it stood then.
        bool isRefused = Parts(done, '/').Any(step => !Do(battle, step));
        // Check gives null for a claim that holds and OfType drops the nulls, so an empty list
        // means that everything was true.
        return [.. Parts(then, '/').Select(claim => Check(battle, claim, isRefused)).OfType<string>()];
    }

    /// <summary>Turn 1, with the fighters as they are described.</summary>
    public static Battle Begin(string own, string foes, string cards)
    {
        // Own fighters come first, then the foes; the Zip below relies on the battle keeping them
        // in this order.
        var fighters = Parts(own, '/').Select(text => (text, Side: 0)).Concat(Parts(foes, '/').Select(text => (text, Side: 1))).ToList();
        var deck = Parts(cards, ' ').Select(name => Card(name, "skill energy 1", "")).ToList();
        var battle = new Battle(Tables.All, new()
        {
            Mode = BattleMode.Duel,
            Seed = 1,
            Players = [.. Enumerable.Range(0, 2).Select(side => new PlayerSetup
            {
                Fighters = [.. fighters.Where(fighter => fighter.Side == side).Select(fighter => new FighterSetup
                {
                    Id = fighter.text, Name = Parts(fighter.text, ' ')[0], Class = "Beast", Health = 100, Cards = [],
                })],
            })],
        });
        // The first card named is the first one drawn.
        foreach (var ability in Enumerable.Reverse(deck))
        {
            battle.AddCard(ability, owner: 0, Pile.Draw);
        }
        // The draw pile has to be filled before this call, and the described values are set after
        // it, so that the start of the turn can't change them.
        battle.StartTurn();
        foreach (var (fighter, (text, _)) in battle.Fighters.Zip(fighters))
        {
            foreach (var (word, number) in Pairs(text).Skip(1))
            {
                Set(fighter, word, number);
            }
        }
        return battle;
    }

    private static string[] Parts(string text, char separator) => text.Split(separator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>"Ann 60 Weak 1": a name or word and its number, again and again.</summary>
    private static IEnumerable<(string Word, int Number)> Pairs(string text) =>
        PairPattern().Matches(text).Select(match => (match.Groups[1].Value, int.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture)));

    /// <summary>
    /// A word counts only with a number right after it: "melee attack 40" gives (attack, 40) and
    /// passes over "melee".
    /// </summary>
    [GeneratedRegex(@"(\w+) (\d+)")]
    private static partial Regex PairPattern();

    /// <summary>
    /// Writes a value straight into the fighter, without playing a card. A status must be spelled
    /// exactly as in the enum, or Enum.Parse throws.
    /// </summary>
    private static void Set(Fighter fighter, string word, int number)
    {
        if (word == "shield")
        {
            fighter.Shield = number;
        }
        else if (word == "health")
        {
            fighter.Health = number;
        }
        else
        {
            fighter[Enum.Parse<Status>(word)] = number;
        }
    }

    /// <summary>
    /// "end turn", "tribute a b", or a play: "Ann: melee attack 40 (hits 2) > Bob". "Ann gets .." or "Ann will draw .." only
    /// brings the card, and "play example" plays it later.
    /// </summary>
    private static bool Do(Battle battle, string step)
    {
        var hand = battle.Sides[battle.Active].Piles[Pile.Hand];
        if (step.StartsWith("end turn", StringComparison.Ordinal))
        {
            // "end turn 3" yields the pair (turn, 3); without a number the default of 1 applies.
            // The loop ends early once there is a winner.
            int turns = Pairs(step).FirstOrDefault(("turn", 1)).Item2;
            for (int i = 0; i < turns && battle.Winner == null; i++)
            {
                battle.EndTurn(battle.Active);
                battle.StartTurn();
            }
            return true;
        }
        if (step.StartsWith("tribute", StringComparison.Ordinal))
        {
            // First throws for a name that isn't in the hand, so a misspelled card breaks the test
            // and doesn't pass for a refusal.
            return battle.PayTribute(battle.Active, [.. Parts(step, ' ').Skip(1).Select(name => hand.First(card => card.Ability.Id == name).Id)]) == Refusal.None;
        }
        if (step.StartsWith("play ", StringComparison.Ordinal))
        {
            return battle.Play(battle.Active, new(hand.First(card => card.Ability.Id == step["play ".Length..]).Id)) == Refusal.None;
        }
        // A step that doesn't fit the pattern leaves the groups empty, and the search for its
        // owner throws.
        var play = PlayPattern().Match(step);
        var owner = battle.Fighters.First(fighter => fighter.Name == play.Groups["who"].Value);
        var target = battle.Fighters.FirstOrDefault(fighter => fighter.Name == play.Groups["target"].Value);
        string way = play.Groups["way"].Value;
        var card = battle.AddCard(Card("example", play.Groups["card"].Value, play.Groups["effects"].Value), owner.Index, way == " will draw" ? Pile.Draw : Pile.Hand);
        // The play is made for the owner's side, not the active one, so an example can try one out
        // of turn. Without a named target the index is null.
        return way != ":" || battle.Play(owner.Side, new(card.Id, target?.Index)) == Refusal.None;
    }

    /// <summary>
    /// "Ann: melee attack 40 (hits 2) &gt; Bob" gives who "Ann", way ":", card "melee attack 40",
    /// effects "hits 2" and target "Bob". The other two ways keep their leading space, which Do
    /// relies on when it compares.
    /// </summary>
    [GeneratedRegex(@"^(?<who>\w+)(?<way>:| gets| will draw) (?<card>[\w ]+?)( \((?<effects>.+)\))?( > (?<target>\w+))?$")]
    private static partial Regex PlayPattern();

    /// <summary>
    /// "melee attack 40 shield 5" becomes attack 40 and defense 5 with the attribute AttackMelee.
    /// Words that are exact names of traits are appended, so "skill Unstable" becomes
    /// "Skill|Unstable". A word that has a number twice makes ToDictionary throw.
    /// </summary>
    public static Ability Card(string name, string text, string effects)
    {
        var cells = Pairs(text).ToDictionary(pair => pair.Word, pair => pair.Number.ToString(CultureInfo.InvariantCulture));
        if (cells.Remove("shield", out string? shield))
        {
            cells["defense"] = shield;
        }
        string kind = Parts(text, ' ')[0] switch { "melee" => "AttackMelee", "ranged" => "AttackRanged", "skill" => "Skill", "power" => "Power", _ => "Secret" };
        string traits = string.Concat(Enum.GetNames<Traits>().Where(Parts(text, ' ').Contains).Select(trait => $"|{trait}"));
        return Ability.Read(new(cells.Append(new("ability_id", name)).Append(new("attributes", kind + traits)).Append(new("effects", effects))));
    }

    /// <returns>What is wrong with a claim like "Bob 60 Poison 2", "energy 2", "hand b c d", "refused" or "draw"; null when it is true.</returns>
    private static string? Check(Battle battle, string claim, bool isRefused)
    {
        // Energy and hand are those of the side whose turn it is now, so after one "end turn" they
        // belong to the other player.
        var side = battle.Sides[battle.Active];
        string hand = "hand " + string.Join(' ', side.Piles[Pile.Hand].Select(card => card.Ability.Id));
        // The hand must match in order and in full, and a bare "hand" claims an empty one. For a
        // fighter, just the values named in the claim are compared.
        bool isTrue = Parts(claim, ' ')[0] switch
        {
            "refused" => isRefused,
            "draw" => battle.Winner == Battle.Draw,
            "energy" => claim == $"energy {side.Energy}",
            "hand" => claim == hand.Trim(),
            var name when battle.Fighters.FirstOrDefault(fighter => fighter.Name == name) is { } fighter => Pairs(claim).All(pair =>
                pair.Number == (pair.Word == name ? fighter.Health : pair.Word == "shield" ? fighter.Shield : fighter[Enum.Parse<Status>(pair.Word)])),
            _ => false,
        };
        return isTrue ? null : $"not true: {claim}; it is energy {side.Energy}, {hand}, {string.Join(", ", battle.Fighters.Select(State))}";
    }

    private static string State(Fighter fighter) => $"{fighter.Name} {fighter.Health} shield {fighter.Shield}"
        + string.Concat(Enum.GetValues<Status>().Where(fighter.Has).Select(status => $" {status} {fighter[status]}"));
}
