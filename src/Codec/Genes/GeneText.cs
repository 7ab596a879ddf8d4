using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using Brelvane.MobuMixer.Extensions;

namespace Mobu;

/// <summary>
/// A creature's gene: 512 bits, written as 128 hexadecimal digits behind "0x". A header of 128 bits tells class,
/// body and colours, six blocks of 64 bits tell the parts.
/// </summary>
public static class GeneText
{
    public const int Bits = 512;
    private const int Digits = Bits / 4;

    public static readonly MobuPartType[] PartOrder = Enum.GetValues<MobuPartType>();

    /// <summary>Parses a text with or without "0x"; a short one counts as padded with zeros in front.</summary>
    public static bool TryParse(string? text, out BigInteger genes)
    {
        genes = default;
        if (string.IsNullOrEmpty(text))
        {
            return false;
        }
        string digits = text.StartsWith("0x", StringComparison.Ordinal) ? text[2..] : text;
        // The zero in front keeps a high first digit from being read as a sign.
        return digits.Length > 0
            && BigInteger.TryParse("0" + digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out genes);
    }

    /// <returns>0 for a text that is no gene.</returns>
    public static BigInteger Parse(string? text) => TryParse(text, out var genes) ? genes : BigInteger.Zero;

    public static string Format(BigInteger genes)
    {
        // A number that fills all 512 bits gets a sign digit in front, a small one has fewer digits.
        string digits = genes.ToString("X", CultureInfo.InvariantCulture).PadLeft(Digits, '0');
        return "0x" + digits[^Digits..];
    }

    public static MobuBodyStructure Decode(BigInteger genes)
    {
        var bits = new BitExtractor(genes, Bits);
        List<int> Three(int width) => [bits.extract(width), bits.extract(width), bits.extract(width)];

        var body = new MobuBodyStructure { @class = CharacterClassFromValue(bits.extract(5)) };
        bits.extract(45);
        body.contribution = bits.extract(5);
        bits.extract(1);
        body.bodySkin = bits.extract(9);
        body.body = Three(9);
        body.primaryColors = Three(6);
        body.secondaryColors = Three(6);
        foreach (var type in PartOrder)
        {
            var part = new MobuPartStructure
            {
                reservation = bits.extract(12),
                stage = bits.extract(3),
                skinInheritAbility = bits.extract(1) != 0,
                skin = bits.extract(9),
            };
            for (int i = 0; i < 3; i++)
            {
                part.groups.Add(new() { @class = CharacterClassFromValue(bits.extract(5)), value = bits.extract(8) });
            }
            body.parts.Add(type, part);
        }
        return body;
    }

    public static MobuBodyStructure Decode(string? text) => Decode(Parse(text));

    /// <param name="bodyStage">The growth of a starter creature, which the decoded structure leaves out.</param>
    public static string Encode(MobuBodyStructure body, int bodyStage = 0)
    {
        var genes = BigInteger.Zero;
        void Put(int width, int field) => genes = (genes << width) | (field & ((1 << width) - 1));
        void PutThree(int width, List<int> fields)
        {
            for (int i = 0; i < 3; i++)
            {
                Put(width, fields.ElementAtOrDefault(i));
            }
        }

        Put(5, CharacterClassToValue(body.@class.ToString()));
        genes <<= 42;
        Put(3, bodyStage);
        Put(5, body.contribution);
        Put(1, 0);
        Put(9, body.bodySkin);
        PutThree(9, body.body);
        PutThree(6, body.primaryColors);
        PutThree(6, body.secondaryColors);
        foreach (var type in PartOrder)
        {
            var part = body.parts.GetValueOrDefault(type) ?? new();
            Put(12, part.reservation);
            Put(3, part.stage);
            Put(1, part.skinInheritAbility ? 1 : 0);
            Put(9, part.skin);
            for (int i = 0; i < 3; i++)
            {
                var group = part.groups.ElementAtOrDefault(i) ?? new();
                Put(5, CharacterClassToValue(group.@class.ToString()));
                Put(8, group.value);
            }
        }
        return Format(genes);
    }

    /// <summary>The id of the card that a part brings: class, slot, value and stage, as "beast-eyes-02-01".</summary>
    public static string PartId(MobuPartType type, MobuPartStructure part) =>
        string.Create(CultureInfo.InvariantCulture,
            $"{part.groups[0].@class}-{type}-{part.groups[0].value:00}-{part.stage + 1:00}");

    /// <summary>The part that such an id names, all three of its gene groups alike. What is unreadable counts as 0.</summary>
    public static MobuPartStructure PartOfId(string partId, int skin = 0)
    {
        string[] pieces = partId.Split('-');
        int Number(int index) =>
            int.TryParse(pieces.ElementAtOrDefault(index), NumberStyles.None, CultureInfo.InvariantCulture, out int n) ? n : 0;

        var @class = CharacterClassFromValue(CharacterClassToValue(pieces[0]));
        return new()
        {
            stage = Math.Max(Number(3) - 1, 0),
            skin = skin,
            groups = [.. Enumerable.Range(0, 3).Select(_ => new MobuPartGroupStructure { @class = @class, value = Number(2) })],
        };
    }

    /// <summary>The class that a gene means by a number; the three later classes start at 16.</summary>
    public static CharacterClass CharacterClassFromValue(int value) => value switch
    {
        >= 0 and <= 5 => (CharacterClass)value,
        16 => CharacterClass.mech,
        17 => CharacterClass.dawn,
        18 => CharacterClass.dusk,
        _ => CharacterClass.none,
    };

    /// <returns>0, which is beast, for any name that is no class.</returns>
    public static int CharacterClassToValue(string name) => name switch
    {
        "bug" => 1,
        "bird" => 2,
        "plant" => 3,
        "aquatic" => 4,
        "reptile" => 5,
        "mech" => 16,
        "dawn" => 17,
        "dusk" => 18,
        _ => 0,
    };
}
