using System;
using System.Globalization;
using System.Numerics;
using Core;

namespace Mobu.Preview;

/// <param name="Pointer">Where the mouse goes after half of the time, in units from the top left.</param>
internal sealed record Options(string Path, string File, int Width, int Height, double Seconds, bool Sheet, int Seed, Vector2? Pointer, bool Clicks, LanguageCode Language)
{
    public const string Usage = """
        Preview PATH FILE.png            draws a template ("Home/Story"), a scene ("scenes/Home") or a figure ("figures/summoner/mushroom")
        Preview --sheet FOLDER FILE.png  all of a folder; "" for every template
        Preview creatures FILE.png       a wall of random creatures; --seed N for others
        Preview PATH FILE.webp           films it for that time, as a moving picture that the game can play
          --size 2560x1440   --language ja   --time SECONDS   --hover X,Y   --click X,Y (units from the top left)
        """;

    /// <summary>Null when something is missing; what can't be read fails with the reason.</summary>
    public static Options? Parse(string[] args)
    {
        string? path = null, file = null;
        int width = 1280, height = 720, seed = 1;
        double seconds = .5;
        bool sheet = false, clicks = false;
        Vector2? pointer = null;
        var language = LanguageCode.en;
        for (int i = 0; i < args.Length; i++)
        {
            string Next() => ++i < args.Length ? args[i] : throw new FormatException($"{args[^1]} needs a value.");
            switch (args[i])
            {
                case "--size":
                    (width, height) = Pair(Next(), 'x') is var size ? ((int)size.X, (int)size.Y) : default;
                    break;
                case "--time":
                    seconds = Number(Next());
                    break;
                case "--seed":
                    seed = (int)Number(Next());
                    break;
                case "--hover" or "--click":
                    clicks = args[i] == "--click";
                    pointer = Pair(Next(), ',');
                    break;
                case "--language":
                    language = Enum.TryParse(Next(), out language) ? language : throw new FormatException($"The languages are {string.Join(", ", Enum.GetNames<LanguageCode>()[1..])}.");
                    break;
                case "--sheet":
                    sheet = true;
                    break;
                case var word when word.StartsWith('-'):
                    throw new FormatException($"There is no option {word}.");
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
        return path is null || file is null ? null : new(path, file, width, height, seconds, sheet, seed, pointer, clicks, language);
    }

    private static Vector2 Pair(string text, char between)
    {
        string[] parts = text.Split(between);
        return parts.Length == 2 ? new((float)Number(parts[0]), (float)Number(parts[1])) : throw new FormatException($"\"{text}\" should be two numbers with \"{between}\" between them.");
    }

    private static double Number(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double number) ? number : throw new FormatException($"\"{text}\" is no number.");
}
