using System;
using System.Globalization;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What an effect does.</summary>
public enum Verb { Give, Draw, Energy, Discard, Lose, Cleanse, Dispel, Reveal, Hits, All, Pierce, Break, Drain, More, Again }

/// <summary>Whom an effect touches.</summary>
public enum Who { None, Self, Target, Attacker, Weakest, Friends, Foes }

/// <summary>The moment in which an effect takes place.</summary>
public enum Moment { Play, EachTurn, WhenHit, Held, Drawn }

/// <summary>What has to be true for an effect.</summary>
public enum Condition { None, First, Combo, Keep, Hit, NoHit, Hurt, Shielded, Me, Low, Shield, Has, Kill }

/// <summary>One clause of the column "effects", in which a table says what a card does: <c>if has Poison: draw 1</c>.</summary>
/// <param name="Asked">The status that <see cref="Condition.Has"/> and <see cref="Condition.Me"/> ask for.</param>
/// <param name="Status">The status that is given.</param>
public sealed record Effect(Moment Moment, Condition Condition, Status Asked, Verb Verb, Who Who, Status Status, int Amount)
{
    /// <summary>Effects that shape the numbers of the card instead of happening after them.</summary>
    public bool ShapesNumbers => Verb is Verb.Hits or Verb.All or Verb.Pierce or Verb.Break or Verb.Drain or Verb.More or Verb.Again;

    /// <exception cref="FormatException">A clause is no effect.</exception>
    public static Effect[] ParseAll(string text) =>
        [.. text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Parse)];

    private static Effect Parse(string clause)
    {
        try
        {
            string[] parts = clause.Split(": ");
            var (moment, condition, asked) = parts.Length == 1 ? default : ParseWhen(parts[0]);
            var (verb, who, status, amount) = ParseWhat(parts.Length <= 2 ? parts[^1] : "");
            return new(moment, condition, asked, verb, who, status, amount);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            throw new FormatException($"\"{clause}\" is no effect");
        }
    }

    private static (Moment, Condition, Status) ParseWhen(string text) => text.Split(' ') switch
    {
        ["each", "turn"] => (Moment.EachTurn, Condition.None, default),
        ["when", "hit"] => (Moment.WhenHit, Condition.None, default),
        ["if", "held"] => (Moment.Held, Condition.None, default),
        ["if", "drawn"] => (Moment.Drawn, Condition.None, default),
        ["if", "has", var status] => (Moment.Play, Condition.Has, Named(status)),
        ["if", "me", var status] => (Moment.Play, Condition.Me, Named(status)),
        ["if", var word] when word is not ("has" or "me" or "none") => (Moment.Play, Word<Condition>(word), default),
        _ => throw new FormatException(),
    };

    private static (Verb, Who, Status, int) ParseWhat(string text) => text.Split(' ') switch
    {
        ["give", var who and not "none", var status, var number] => (Verb.Give, Word<Who>(who), Named(status), int.Parse(number, CultureInfo.InvariantCulture)),
        ["cleanse", var who and ("target" or "self" or "friends")] => (Verb.Cleanse, Word<Who>(who), default, 0),
        ["dispel", var who and ("target" or "self" or "friends")] => (Verb.Dispel, Word<Who>(who), default, 0),
        [var verb and ("draw" or "energy" or "discard" or "lose" or "hits" or "drain" or "more"), var number] =>
            (Word<Verb>(verb), Who.None, default, int.Parse(number, CultureInfo.InvariantCulture)),
        [var verb and ("all" or "pierce" or "break" or "again" or "reveal")] => (Word<Verb>(verb), Who.None, default, 0),
        _ => throw new FormatException(),
    };

    private static T Word<T>(string word) where T : struct, Enum =>
        word.All(char.IsAsciiLetterLower) ? Enum.Parse<T>(word, ignoreCase: true) : throw new FormatException();

    /// <summary>Statuses are written as in their table.</summary>
    private static Status Named(string status) => char.IsAsciiLetterUpper(status[0]) ? Enum.Parse<Status>(status) : throw new FormatException();
}
