using System;
using System.Text;

namespace Mobu;

/// <summary>Makes words that can be spoken, for players who have no name yet.</summary>
public static class NameGenerator
{
    private const string Consonants = "bcdfghjklmnprstvwxyz";
    private const string Vowels = "aeiou";

    public static string Get() => RandomWord(4);

    /// <param name="length">In pairs of letters.</param>
    public static string RandomWord(int length)
    {
        var word = new StringBuilder();
        for (var i = 0; i < length; i++)
        {
            word.Append(Consonants[Random.Shared.Next(Consonants.Length)]).Append(Vowels[Random.Shared.Next(Vowels.Length)]);
        }
        return word.ToString();
    }
}
