using System;
using Topten.RichTextKit.Utils;

namespace Engine;

/// <summary>
/// Where lines may end. Most languages have spaces for that. Japanese has none, but its phrases end in a sign or in hiragana,
/// most often in a particle, and seldom begin with those; and its words keep to one script.
/// </summary>
internal static class Phrases
{
    private const string Particles = "をにはがでともへのてば", NeverFirst = "ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々";

    /// <summary>Begin with what looks like a particle.</summary>
    private const string Words = "です でし でき もう もら もの もろ はじ ばか";

    public static bool AreJapanese(Utf32Buffer letters)
    {
        for (int i = 0; i < letters.Length; i++)
        {
            if (IsHiragana(letters[i]) || IsKatakana(letters[i]))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>How well a line ends before this letter: below 0 only in need, and never where it is 0.</summary>
    public static float WorthOfEnd(Utf32Buffer letters, int at)
    {
        var (last, next) = ((char)letters[at - 1], (char)letters[at]);
        if (last is ' ')
        {
            return next is '(' || at > 1 && letters[at - 2] is '.' or '!' or '?' ? 3.3f : at > 1 && letters[at - 2] is ',' ? 3.15f : 3;
        }
        if (!char.IsLetterOrDigit(next) && next is not ('「' or '（' or '(' or '+') || NeverFirst.Contains(next, StringComparison.Ordinal))
        {
            return 0;
        }
        return last is '。' or '！' or '？' ? 4
            : last is '、' or '…' ? 3
            : last is '」' or '）' ? IsHiragana(next) ? -4 : 3
            : last is 'を' or '・' ? 2
            : !char.IsLetter(last) || last is 'お' or 'ご' || last < 0x2E80 && next < 0x2E80 ? 0
            : IsHiragana(next) ? !IsHiragana(last) || Particles.Contains(next, StringComparison.Ordinal) ? -4
                : Particles.Contains(last, StringComparison.Ordinal) && !Words.AsSpan().Contains([last, next], StringComparison.Ordinal) ? -3 : -6
            : IsHiragana(last) ? Particles.Contains(last, StringComparison.Ordinal) ? 2 : 1
            : IsKatakana(last) != IsKatakana(next) ? 1
            : IsKatakana(last) ? -9 : -6;
    }

    private static bool IsHiragana(int letter) => letter is >= 0x3040 and < 0x30A0;

    private static bool IsKatakana(int letter) => letter is >= 0x30A0 and < 0x3100;
}
