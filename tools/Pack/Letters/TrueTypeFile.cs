/*
 * Builds a font file in memory from a LetterSheet. Write makes a list of glyphs, with a frame for
 * missing characters first, fills one Table for each part of the format and lets Join lay them
 * behind a directory with checksums. A glyph's index in that list is its number in the font, so
 * outlines, widths, character map and kerning must all keep to the same order. Table writes the
 * big-endian numbers that the format asks for.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Mobu.Pack.Letters;

/// <summary>Writes letters as a TrueType font, which all systems and text engines read.</summary>
public static class TrueTypeFile
{
    /// <summary>Finer than the sheet's grid, so that round shapes stay round.</summary>
    private const int Scale = 2, UnitsPerEm = 1000 * Scale;
    private const int Ascender = 980 * Scale, Descender = -270 * Scale, XHeight = 540 * Scale, CapHeight = 700 * Scale;
    /// <summary>
    /// In squares of the scaled grid: 60 here is 15 on the sheet, as Scale counts twice in an area.
    /// </summary>
    private const int LeastArea = 60;

    private sealed record Glyph(int Character, int Width, List<List<GridPoint>> Contours)
    {
        /// <summary>
        /// The bounds are taken once, when the glyph is made, and include handles. A glyph without
        /// contours, such as a space, gets zeros because Min and Max throw on an empty sequence.
        /// </summary>
        public readonly int Left = Contours.Count == 0 ? 0 : Contours.Min(contour => contour.Min(point => point.X));
        public readonly int Right = Contours.Count == 0 ? 0 : Contours.Max(contour => contour.Max(point => point.X));
        public readonly int Bottom = Contours.Count == 0 ? 0 : Contours.Min(contour => contour.Min(point => point.Y));
        public readonly int Top = Contours.Count == 0 ? 0 : Contours.Max(contour => contour.Max(point => point.Y));
    }

    public static byte[] Write(string family, string style, LetterSheet sheet)
    {
        // Glyph 0 is the one shown for unknown characters, so the frame has to come first. The
        // letters must follow in ascending order of character, on which the character map and the
        // first and last character below rely.
        var glyphs = new List<Glyph> { EmptyFrame() };
        glyphs.AddRange(sheet.Letters.Values.Select(letter => new Glyph(letter.Character, (int)letter.Width * Scale, Outlines.OnGrid(letter.Outline, Scale, LeastArea))));
        int left = glyphs.Min(glyph => glyph.Left), right = glyphs.Max(glyph => glyph.Right);
        int bottom = glyphs.Min(glyph => glyph.Bottom), top = glyphs.Max(glyph => glyph.Top);

        var outlines = new Table();
        var places = new Table();
        foreach (var glyph in glyphs)
        {
            // Each glyph's place is noted before it is written, and the end once more after the
            // loop. A reader takes the difference of two neighbours as the length, so an empty
            // glyph has the same place twice.
            places.Long(outlines.Length);
            WriteOutline(outlines, glyph);
        }
        places.Long(outlines.Length);

        var widths = new Table();
        foreach (var glyph in glyphs)
        {
            widths.Shorts(glyph.Width, glyph.Left);
        }

        // The third number is the checksum of the whole file, which must stay 0 until Join has
        // summed everything. Both dates are 0, so they don't differ from run to run. The last 1
        // says that glyph places are four bytes wide, as written above.
        var head = new Table().Long(0x00010000).Long(0x00010000).Long(0).Long(0x5F0F3CF5).Shorts(3, UnitsPerEm)
            .Long(0).Long(0).Long(0).Long(0).Shorts(left, bottom, right, top, 1, 8, 2, 1, 0);
        // The closing count promises a width and a left edge for each glyph, which is what widths
        // holds.
        var lines = new Table().Long(0x00010000).Shorts(Ascender, Descender, 0, glyphs.Max(glyph => glyph.Width), left,
            glyphs.Min(glyph => glyph.Width - glyph.Right), right, 1, 0, 0, 0, 0, 0, 0, 0, glyphs.Count);
        var limits = new Table().Long(0x00010000).Shorts(glyphs.Count, glyphs.Max(glyph => glyph.Contours.Sum(contour => contour.Count)),
            glyphs.Max(glyph => glyph.Contours.Count), 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0);
        // 700 and 0xA0 mark the font as bold, and 0xA0 also asks for the line height given here.
        // The last two heights grow with the ink so that nothing is clipped, and depth counts as
        // positive: a bottom of -600 gives 600 instead of 540.
        var system = new Table().Shorts(4, (int)glyphs.Average(glyph => glyph.Width), 700, 5, 0)
            .Shorts(1300, 1200, 0, 150, 1300, 1200, 0, 700, 100, 500, 0).Shorts(0, 0, 0, 0, 0)
            .Long(0x200000FF).Long(0).Long(0).Long(0).Text(Encoding.ASCII, "MOBU")
            .Shorts(0xA0, glyphs[1].Character, glyphs[^1].Character, Ascender, Descender, 0, Math.Max(top, Ascender), Math.Max(-bottom, -Descender))
            .Long(1).Long(0).Shorts(XHeight, CapHeight, 0, ' ', 2);
        var post = new Table().Long(0x00030000).Long(0).Shorts(-150, 100).Long(0).Long(0).Long(0).Long(0).Long(0);

        // The directory must be sorted by the bytes of its names. Ordinal order puts "OS/2" before
        // "cmap", where the order of a language might not.
        return Join(new(StringComparer.Ordinal)
        {
            ["OS/2"] = system,
            ["cmap"] = Characters(glyphs),
            ["glyf"] = outlines,
            ["head"] = head,
            ["hhea"] = lines,
            ["hmtx"] = widths,
            ["kern"] = Gaps(glyphs, sheet),
            ["loca"] = places,
            ["maxp"] = limits,
            ["name"] = Names(family, style),
            ["post"] = post,
        });
    }

    /// <summary>Stands for characters that the font lacks.</summary>
    private static Glyph EmptyFrame()
    {
        // Runs clockwise with y upwards, as outer lines must; the hole is reversed to be cut out.
        // The numbers are already in font units, so Scale isn't applied.
        List<GridPoint> Frame(int left, int bottom, int right, int top) =>
            [new(left, bottom, false), new(left, top, false), new(right, top, false), new(right, bottom, false)];
        var hole = Frame(220, 120, 880, 1280);
        hole.Reverse();
        return new(0, 1100, [Frame(100, 0, 1000, 1400), hole]);
    }

    private static void WriteOutline(Table table, Glyph glyph)
    {
        const int OnLine = 1, ShortX = 2, ShortY = 4, SameOrPositiveX = 16, SameOrPositiveY = 32;
        if (glyph.Contours.Count == 0)
        {
            return;
        }
        table.Shorts(glyph.Contours.Count, glyph.Left, glyph.Bottom, glyph.Right, glyph.Top);
        int last = -1;
        foreach (var contour in glyph.Contours)
        {
            // Each contour is given by the index of its last point, counted through the whole
            // glyph: two contours of four points give 3 and 7.
            table.Shorts(last += contour.Count);
        }
        table.Shorts(0);
        Table xs = new(), ys = new();
        int x = 0, y = 0;
        foreach (var point in glyph.Contours.SelectMany(contour => contour))
        {
            // Points are stored as steps from the one before, even from one contour to the next.
            // All flags come first, then all x, then all y, hence the separate tables.
            table.Byte((point.IsHandle ? 0 : OnLine) | Step(xs, point.X - x, ShortX, SameOrPositiveX) | Step(ys, point.Y - y, ShortY, SameOrPositiveY));
            (x, y) = (point.X, point.Y);
        }
        // Padding keeps the next glyph's place a multiple of four.
        table.Add(xs).Add(ys).Pad();

        // Writes a step as briefly as it can and returns its flags. For x, 0 takes no byte and
        // gives 16, 200 takes one byte and gives 18, -200 takes one byte and gives 2, and 300
        // takes two bytes and gives 0.
        static int Step(Table steps, int step, int isShort, int sameOrPositive)
        {
            if (step == 0)
            {
                return sameOrPositive;
            }
            if (Math.Abs(step) > byte.MaxValue)
            {
                steps.Shorts(step);
                return 0;
            }
            steps.Byte(Math.Abs(step));
            return isShort | (step > 0 ? sameOrPositive : 0);
        }
    }

    /// <summary>Which glyph each character has, in stretches of neighbours.</summary>
    private static Table Characters(List<Glyph> glyphs)
    {
        var stretches = new List<(int First, int Last, int Delta)>();
        for (int i = 1; i < glyphs.Count; i++)
        {
            int character = glyphs[i].Character;
            if (stretches.Count > 0 && stretches[^1].Last == character - 1)
            {
                stretches[^1] = stretches[^1] with { Last = character };
            }
            else
            {
                // A reader adds Delta to a character to get its glyph. If "A", 65, is glyph 1,
                // Delta is -64, and it holds for "B" as glyph 2 because both numbers rise
                // together.
                stretches.Add((character, character, i - character));
            }
        }
        // The format demands a last stretch at 0xFFFF. Its 1 wraps around in 16 bits to glyph 0.
        stretches.Add((0xFFFF, 0xFFFF, 1));
        var (range, step, rest) = Search(stretches.Count, 2);
        return new Table().Shorts(0, 1, 3, 1).Long(12)
            .Shorts(4, 16 + 8 * stretches.Count, 0, 2 * stretches.Count, range, step, rest)
            .Shorts([.. stretches.Select(it => it.Last)]).Shorts(0)
            .Shorts([.. stretches.Select(it => it.First)])
            .Shorts([.. stretches.Select(it => it.Delta)])
            .Shorts(new int[stretches.Count]);
    }

    private static Table Gaps(List<Glyph> glyphs, LetterSheet sheet)
    {
        // Kerning names glyphs by number, so characters are looked up here. A pair with a letter
        // that has no glyph throws.
        var places = glyphs.Index().ToDictionary(glyph => glyph.Item.Character, glyph => glyph.Index);
        var (range, step, rest) = Search(sheet.Gaps.Count, 6);
        var table = new Table().Shorts(0, 1, 0, 14 + 6 * sheet.Gaps.Count, 1, sheet.Gaps.Count, range, step, rest);
        // Readers halve this list, so the sheet's pairs have to come sorted by left glyph, then
        // right.
        foreach (var ((left, right), change) in sheet.Gaps)
        {
            table.Shorts(places[left], places[right], change * Scale);
        }
        return table;
    }

    private static Table Names(string family, string style)
    {
        string[] names = [family, style, $"{family} {style}", $"{family} {style}", "Version 1.0", $"{family}-{style}"];
        var table = new Table().Shorts(0, names.Length, 6 + 12 * names.Length);
        var texts = new Table();
        foreach (var (index, name) in names.Index())
        {
            // index + 1 is the number by which the format knows each name, so the order of names
            // is fixed. Lengths and places count bytes, two for each UTF-16 unit.
            table.Shorts(3, 1, 0x409, index + 1, 2 * name.Length, texts.Length);
            texts.Text(Encoding.BigEndianUnicode, name);
        }
        return table.Add(texts);
    }

    /// <summary>What a reader needs to halve a sorted list again and again.</summary>
    private static (int Range, int Step, int Left) Search(int count, int size)
    {
        // The largest power of two that fits in count, so count must be at least 1. For 11 entries
        // of 16 bytes: step 3, range 128, and 48 left.
        int step = (int)Math.Log2(count), range = size << step;
        return (range, step, count * size - range);
    }

    private static byte[] Join(SortedDictionary<string, Table> tables)
    {
        var (range, step, rest) = Search(tables.Count, 16);
        var file = new Table().Long(0x00010000).Shorts(tables.Count, range, step, rest);
        int place = 12 + 16 * tables.Count, headPlace = 0;
        foreach (var (name, table) in tables)
        {
            if (name == "head")
            {
                headPlace = place;
            }
            // The directory wants the length without padding, so it is read before Pad; place then
            // moves on by the padded length.
            int length = table.Length;
            file.Text(Encoding.ASCII, name).Long((int)table.Pad().Sum()).Long(place).Long(length);
            place += table.Length;
        }
        foreach (var table in tables.Values)
        {
            file.Add(table);
        }
        byte[] bytes = file.ToArray();
        // Sets the field left at 0 in head so that the finished file sums to 0xB1B0AFBA. The
        // subtraction wraps around in 32 bits, as the sum does.
        BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(headPlace + 8), 0xB1B0AFBA - file.Sum());
        return bytes;
    }

    /// <summary>Numbers with their highest byte first.</summary>
    private sealed class Table
    {
        private readonly MemoryStream bytes = new();

        public int Length => (int)bytes.Length;

        public byte[] ToArray() => bytes.ToArray();

        public Table Byte(int value)
        {
            bytes.WriteByte((byte)value);
            return this;
        }

        public Table Shorts(params ReadOnlySpan<int> values)
        {
            foreach (int value in values)
            {
                // Only the low 16 bits are kept, so -150 becomes FF 6A, and a value that is too
                // large loses its top without an error.
                Byte(value >> 8).Byte(value);
            }
            return this;
        }

        public Table Long(int value) => Shorts(value >> 16, value);

        public Table Text(Encoding encoding, string text)
        {
            bytes.Write(encoding.GetBytes(text));
            return this;
        }

        public Table Add(Table other)
        {
            other.bytes.WriteTo(bytes);
            return this;
        }

        public Table Pad()
        {
            while (bytes.Length % 4 != 0)
            {
                bytes.WriteByte(0);
            }
            return this;
        }

        public uint Sum()
        {
            uint sum = 0;
            // The buffer can be longer than what was written, so it is cut to Length. That must be
            // a multiple of four, or the last read throws; Pad sees to it.
            var all = bytes.GetBuffer().AsSpan(0, Length);
            for (int i = 0; i < all.Length; i += 4)
            {
                sum += BinaryPrimitives.ReadUInt32BigEndian(all[i..]);
            }
            return sum;
        }
    }
}
