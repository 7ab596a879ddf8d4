using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Mobu.ModelGen;

internal record Field(uint Tag, string Name, string Type);

/// <summary>One case of a union, with its fields.</summary>
internal record Case(uint Tag, string Name, List<Field> Fields);

/// <summary>A record, or a union when it has cases.</summary>
internal record ModelType(string Namespace, string Name)
{
    public List<Field> Fields { get; } = [];
    public List<Case> Cases { get; } = [];

    /// <summary>A hand-written base class.</summary>
    public string? Base { get; init; }

    /// <summary>What constants with the case names as text end with.</summary>
    public string? NameSuffix { get; init; }

    /// <summary>For unions of body parts, the class and slot that all their parts have.</summary>
    public string? PartClass { get; init; }
    public string? PartSlot { get; init; }
}

/// <summary>
/// Reads the model tables. A block begins with "record Name" or "union Name"; below it, indented, a line tells tag,
/// name and type of a field, or tag and name of a case with its fields indented once more. Blocks that begin with
/// "part Class Slot" are unions of body parts.
/// </summary>
internal static class Tables
{
    public static List<ModelType> Read(IEnumerable<string> files)
    {
        var types = new List<ModelType>();
        foreach (string file in files)
        {
            string space = "";
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                number++;
                string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length == 0)
                {
                    continue;
                }
                try
                {
                    if (words[0] == "namespace")
                    {
                        space = words[1];
                    }
                    else if (line[0] != ' ')
                    {
                        types.Add(ReadHead(space, words));
                    }
                    else
                    {
                        AddLine(types[^1], words, isCaseField: line.StartsWith("    "));
                    }
                }
                catch (Exception e) when (e is IndexOutOfRangeException or FormatException or ArgumentException)
                {
                    throw new FormatException($"{file}({number}): cannot read \"{line.Trim()}\"");
                }
            }
        }
        types.AddRange(ClassParts(types));
        return types;
    }

    private static ModelType ReadHead(string space, string[] words)
    {
        string? After(string word) => words.SkipWhile(w => w != word).Skip(1).FirstOrDefault();
        return words[0] switch
        {
            "part" => new(space, $"Mobu{words[1]}{words[2]}") { PartClass = words[1], PartSlot = words[2] },
            "record" or "union" => new(space, words[1]) { Base = After(":"), NameSuffix = After("names") },
            _ => throw new FormatException(),
        };
    }

    private static void AddLine(ModelType type, string[] words, bool isCaseField)
    {
        uint tag = uint.Parse(words[0], CultureInfo.InvariantCulture);
        if (isCaseField)
        {
            type.Cases[^1].Fields.Add(new(tag, words[1], words[2]));
        }
        else if (words.Length == 2)
        {
            type.Cases.Add(new(tag, words[1], []));
        }
        else
        {
            type.Fields.Add(new(tag, words[1], words[2]));
        }
    }

    /// <summary>For each creature class, the union of its body slots.</summary>
    private static List<ModelType> ClassParts(List<ModelType> types)
    {
        var classParts = new List<ModelType>();
        foreach (var slots in types.Where(type => type.PartSlot != null).GroupBy(type => type.PartClass))
        {
            var union = new ModelType(slots.First().Namespace, $"Mobu{slots.Key}Part") { PartClass = slots.Key };
            union.Cases.AddRange(slots.Select((slot, tag) => new Case((uint)tag, slot.PartSlot!, [new(0, "F0", slot.Name)])));
            classParts.Add(union);
        }
        return classParts;
    }
}
