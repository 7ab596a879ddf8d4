/*
 * Turns the words of the command line into one Options record. Parse goes through them once from
 * left to right; an option takes its value through Next, and the words left over are "view", the
 * path and the file. Order matters for gestures, since each takes the time that was last set
 * before it. Parse returns null when path or file is missing and throws for a word it can't read.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Core;
using Engine;

namespace Mobu.Preview;

/// <summary>What the mouse does: it goes to a place, in units from the top left, or to a control by its name.</summary>
/// <param name="Picture">Taken now, in place of a gesture.</param>
internal sealed record Gesture(Vector2 At, string? Control, bool Clicks, double Seconds, string? Picture = null, Key Key = Key.None, string? Typed = null);

/// <param name="View">Whether the path names a view that opens in the running game.</param>
/// <param name="Seconds">They pass before the first gesture.</param>
internal sealed record Options(string Path, string File, bool View, int Width, int Height, double Seconds, bool InRealTime, bool Sheet, int Seed, List<Gesture> Gestures, LanguageCode Language, string Player, double? Hour, int Days, string? Data)
{
    public const string Usage = """
        Preview view NAME FILE.png       opens a view ("Home/HomeSetting") in the running game, for a player who has something of everything
          --data MobuData#0   what it is opened with: a record by id or place, or its ViewData as {"mobuData": "MobuData#0"}
          --real-time    waits as long as a player would, as for a battle against the server
          --days 3       so many days after the player has come
          --player new   or rich, chain, lender, scholar: what such a player sees
        Preview view RECORDING FILE.png  plays a battle of the past
        Preview PATH FILE.png            draws a template ("Home/Story"), a scene ("scenes/Home") or a figure ("figures/summoner/mushroom")
        Preview --sheet FOLDER FILE.png  all of a folder; "" for every template
        Preview creatures FILE.png       a wall of random creatures; --seed N for others
        Preview PATH FILE.webp           films it for that time, as a moving picture that the game can play
          --size 2560x1440   --language ja   --time SECONDS   --hour 17.5 (of the day)
          --shot FILE.png    another picture on the way   (--time S counts for what stands behind it)
          --click X,Y   --hover X,Y   (units from the top left)   --press NAME or PARENT/NAME of a button   --key Q   --type TEXT; any number of them, one after the other
        """;

    /// <summary>Null when something is missing; what can't be read fails with the reason.</summary>
    public static Options? Parse(string[] args)
    {
        string? path = null, file = null;
        int width = 1280, height = 720, seed = 1, days = 0;
        // "seconds" is the time that the next gesture takes along, "first" the time before any
        // gesture. "--time 2 --click 5,5 --time 1 --click 9,9" gives first = 2, a click with 2 and
        // a click with 1.
        double seconds = .5, first = .5;
        bool view = false, sheet = false, inRealTime = false;
        var gestures = new List<Gesture>();
        string player = "rich";
        double? hour = null;
        string? data = null;
        var language = LanguageCode.en;
        for (int i = 0; i < args.Length; i++)
        {
            // Moves the loop's own counter, so the value isn't read again as a word. It takes
            // whatever follows, even something with a dash, such as "-5". It only fails at the
            // end, where the last word is the option itself.
            string Next() => ++i < args.Length ? args[i] : throw new FormatException($"{args[^1]} needs a value.");
            switch (args[i])
            {
                // "2560x1440" becomes 2560 and 1440; parts of a unit are cut off. The pattern
                // always matches, so the default is never used.
                case "--size":
                    (width, height) = Pair(Next(), 'x') is var size ? ((int)size.X, (int)size.Y) : default;
                    break;
                case "--time":
                    seconds = Number(Next());
                    // Only a time before the first gesture counts for the opening; a later one
                    // leaves it alone. A shot is a gesture here too.
                    if (gestures.Count == 0)
                    {
                        first = seconds;
                    }
                    break;
                case "--shot":
                    // Has neither place nor control, so the picture's name is what marks it as a
                    // shot.
                    gestures.Add(new(default, null, false, seconds, Next()));
                    break;
                case "--hour":
                    hour = Number(Next());
                    break;
                case "--days":
                    // Cut off, not rounded: 1.9 gives 1 day.
                    days = (int)Number(Next());
                    break;
                case "--seed":
                    seed = (int)Number(Next());
                    break;
                case "--hover" or "--click":
                    // Must be read before Next moves i on to the value.
                    bool clicks = args[i] == "--click";
                    gestures.Add(new(Pair(Next(), ','), null, clicks, seconds));
                    break;
                case "--key":
                    // Upper and lower case count, and an unknown key throws an ArgumentException,
                    // not the FormatException of the other options.
                    gestures.Add(new(default, null, false, seconds, Key: Enum.Parse<Key>(Next())));
                    break;
                case "--type":
                    gestures.Add(new(default, null, false, seconds, Typed: Next()));
                    break;
                case "--press":
                    // Always a click, on a control found by name; the place stays at its default
                    // and means nothing.
                    gestures.Add(new(default, Next(), true, seconds));
                    break;
                case "--data":
                    data = Next();
                    break;
                case "--player":
                    player = Next();
                    break;
                case "--language":
                    // Upper and lower case count here too. The message leaves out the first name
                    // of the enum.
                    language = Enum.TryParse(Next(), out language) ? language : throw new FormatException($"The languages are {string.Join(", ", Enum.GetNames<LanguageCode>()[1..])}.");
                    break;
                case "--real-time":
                    inRealTime = true;
                    break;
                case "--sheet":
                    sheet = true;
                    break;
                // Stands after all known options and before the plain words, so a mistyped option
                // is reported and not taken for a path.
                case var word when word.StartsWith('-'):
                    throw new FormatException($"There is no option {word}.");
                // Only the first "view" before any path is the command; in "view view a.png" the
                // second one is the path.
                case "view" when path is null && !view:
                    view = true;
                    break;
                // An empty word is a path as well, which is how --sheet "" reaches every template.
                case var word when path is null:
                    path = word;
                    break;
                case var word when file is null:
                    file = word;
                    break;
                case var word:
                    throw new FormatException($"\"{word}\" is one word too many.");
            }
        }
        // Hands over "first" and not "seconds"; the later times live on in the gestures.
        return path is null || file is null ? null : new(path, file, view, width, height, first, inRealTime, sheet, seed, gestures, language, player, hour, days, data);
    }

    private static Vector2 Pair(string text, char between)
    {
        string[] parts = text.Split(between);
        // Exactly two parts are needed: "10,20" passes, "10" and "10,20,30" don't. What isn't a
        // number fails in Number, with a message about that part only.
        return parts.Length == 2 ? new((float)Number(parts[0]), (float)Number(parts[1])) : throw new FormatException($"\"{text}\" should be two numbers with \"{between}\" between them.");
    }

    /// <summary>
    /// Read the same on every machine: the decimal sign is a point, as in "17.5", whatever the
    /// system's language.
    /// </summary>
    private static double Number(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double number) ? number : throw new FormatException($"\"{text}\" is no number.");
}
