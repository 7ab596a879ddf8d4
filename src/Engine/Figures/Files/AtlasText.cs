using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Engine;

/// <summary>A picture inside a page of an atlas, in pixels from the page's top left.</summary>
public readonly record struct AtlasRegion(string Name, string Page, int X, int Y, int Width, int Height);

/// <summary>
/// The text that tells where the pictures of an atlas lie: a line with a page's file name, then a line for each of its
/// regions with name, x, y, width and height.
/// </summary>
public static class AtlasText
{
    public const string PageEnding = ".png";

    public static IEnumerable<AtlasRegion> Read(string text)
    {
        string page = "";
        foreach (string line in text.Split('\n').Select(line => line.Trim()).Where(line => line.Length > 0))
        {
            if (line.EndsWith(PageEnding, StringComparison.Ordinal))
            {
                page = line[..^PageEnding.Length];
                continue;
            }
            string[] words = line.Split(' ');
            if (words.Length != 5)
            {
                throw new InvalidDataException($"atlas: \"{line}\" is neither a page nor a region");
            }
            int Number(int index) => int.Parse(words[index], CultureInfo.InvariantCulture);
            yield return new(words[0], page, Number(1), Number(2), Number(3), Number(4));
        }
    }

    public static string Write(IEnumerable<AtlasRegion> regions) =>
        string.Join('\n', regions.GroupBy(region => region.Page).SelectMany(page =>
            page.Select(r => string.Create(CultureInfo.InvariantCulture, $"{r.Name} {r.X} {r.Y} {r.Width} {r.Height}"))
                .Prepend(page.Key + PageEnding))) + '\n';
}
