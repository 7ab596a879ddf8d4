using System.Text.RegularExpressions;

namespace Mobu;

/// <summary>Takes tags out of texts.</summary>
public static partial class StringExtension
{
    public static string WithoutRichText(this string text) => text.IsOk() ? Regex.Replace(text, "<.*?>", "") : text;

    /// <summary>Removes tags that carry a value, such as "&lt;color=#fff&gt;", and their closings.</summary>
    public static string RemoveRichTextDynamicTag(this string input, string tag) =>
        Regex.Replace(input, $"<{Regex.Escape(tag)}=[^>]*>", "").RemoveRichTextTag(tag, isStart: false);

    /// <param name="isStart">Removes the openings too.</param>
    public static string RemoveRichTextTag(this string input, string tag, bool isStart) =>
        (isStart ? input.Replace($"<{tag}>", "") : input).Replace($"</{tag}>", "");
}
