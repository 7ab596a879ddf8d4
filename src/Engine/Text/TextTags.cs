using System.Text;

namespace Engine;

/// <summary>Tags in texts, for those who put texts together.</summary>
public static class TextTags
{
    /// <summary>For names and other player-written text that is put into a text with tags: it prints as it stands.</summary>
    public static string Escape(string? text) => text?.Replace("<", "<" + TagReader.NoTag) ?? "";

    /// <summary>The text without its tags. What only looks like a tag stays.</summary>
    public static string Strip(string? text)
    {
        var plain = new StringBuilder();
        for (int i = 0; i < text?.Length; i++)
        {
            int end = i;
            if (text[i] == '<' && (Tag.Read(text, ref end) is not null || end > i))
            {
                i = end - 1;
            }
            else if (text[i] != TagReader.NoTag)
            {
                plain.Append(text[i]);
            }
        }
        return plain.ToString();
    }
}
