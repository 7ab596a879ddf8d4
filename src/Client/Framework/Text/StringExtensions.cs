/*
 * Turns names into snake case in one pass over the letters. The state remembers what came before,
 * and from it each letter learns whether an underscore goes in front.
 */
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
    public static string SnakeCase(this string name)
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
                // A space isn't written; it only marks that a word follows, so several in a row
                // give one underscore and leading ones give none.
                state = state == SnakeCaseState.Start ? state : SnakeCaseState.NewWord;
            }
            else if (IsCapital(letter))
            {
                // In a run of capitals only the last one before a small letter starts a word: in
                // ABCValue, B and C are followed by capitals, but V by "a", which gives abc_value.
                var startsWord = state switch
                {
                    SnakeCaseState.Lower or SnakeCaseState.NewWord => true,
                    SnakeCaseState.Upper => i > 0 && i + 1 < name.Length && !IsCapital(name[i + 1]) && name[i + 1] != '_',
                    _ => false,
                };
                text.Append(startsWord ? "_" : "").Append(char.ToLower(letter, CultureInfo.InvariantCulture));
                state = SnakeCaseState.Upper;
            }
            else if (letter == '_')
            {
                text.Append(letter);
                // Back to the start, so that anim_Name doesn't get a second underscore.
                state = SnakeCaseState.Start;
            }
            else
            {
                text.Append(state == SnakeCaseState.NewWord ? "_" : "").Append(letter);
                state = SnakeCaseState.Lower;
            }
        }
        return text.ToString();
    }

    /// <summary>
    /// Digits count as capitals, which sets off the 2 in level2Reward.
    /// </summary>
    private static bool IsCapital(char letter) => char.IsUpper(letter) || char.IsNumber(letter);
}
