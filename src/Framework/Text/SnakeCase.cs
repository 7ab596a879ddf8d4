/*
 * Turns names into lower-case words in one pass, with a state that remembers what stood before the
 * current letter. A separator is written together with the letter that starts a new word, so
 * spaces at the end of a name leave nothing behind. Digits are treated like capitals.
 */
using System;
using System.Globalization;
using System.Text;

public static class StringExtensions
{
    private enum SnakeCaseState
    {
        Start,
        Lower,
        Upper,
        NewWord,
    }

    /// <summary>animName gives anim_name, level2Reward level_2_reward, ABCValue abc_value.</summary>
    public static string SnakeCase(this string name) => name.SnakeCase('_', IsCapital);

    /// <summary>Parts a name into lower-case words. A run of capitals is one word up to its last letter before a small one.</summary>
    /// <param name="goesOn">Whether a letter behind a capital belongs to its run.</param>
    public static string SnakeCase(this string name, char separator, Func<char, bool> goesOn)
    {
        if (string.IsNullOrEmpty(name))
        {
            return name;
        }
        var text = new StringBuilder(name.Length + 4);
        var state = SnakeCaseState.Start;
        for (var i = 0; i < name.Length; i++)
        {
            var letter = name[i];
            if (letter == ' ')
            {
                // Spaces are only noted: several in a row give one separator, and leading ones
                // give none.
                state = state == SnakeCaseState.Start ? state : SnakeCaseState.NewWord;
            }
            else if (IsCapital(letter))
            {
                // Within a run, a capital starts a word only if the run ends behind it: in
                // "ABCValue" B and C don't, but V does, because "a" follows. At the end of a name
                // nothing follows, so "playerID" gives player_id.
                var startsWord = state switch
                {
                    SnakeCaseState.Lower or SnakeCaseState.NewWord => true,
                    SnakeCaseState.Upper => i + 1 < name.Length && !goesOn(name[i + 1]) && name[i + 1] != separator,
                    _ => false,
                };
                if (startsWord)
                {
                    text.Append(separator);
                }
                text.Append(char.ToLower(letter, CultureInfo.InvariantCulture));
                state = SnakeCaseState.Upper;
            }
            else if (letter == separator)
            {
                text.Append(letter);
                // Back to Start, so that a capital behind the separator doesn't add a second one:
                // "Anim_Name" gives anim_name.
                state = SnakeCaseState.Start;
            }
            else
            {
                if (state == SnakeCaseState.NewWord)
                {
                    text.Append(separator);
                }
                text.Append(letter);
                state = SnakeCaseState.Lower;
            }
        }
        return text.ToString();
    }

    private static bool IsCapital(char letter) => char.IsUpper(letter) || char.IsNumber(letter);
}
