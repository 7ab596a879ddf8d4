using System.Collections.Generic;
using System.IO;
using Engine;

namespace Mobu;

/// <summary>For developers: gives the animations in the abilities file the names that a table tells.</summary>
public sealed class ReplaceAnimations : Component
{
    private const string Output = "abilities.json";
    private const string Keep = "N/A";

    /// <summary>Old name, new name; "N/A" keeps the old one.</summary>
    public TextAsset csvFile;

    public TextAsset abilitiesFile;

    /// <summary>The table of the last run.</summary>
    public readonly Dictionary<string, string> dict = [];

    /// <summary>Writes the new file into the working folder. A name that stands in the table twice stops it before that.</summary>
    public void Run()
    {
        dict.Clear();
        var abilities = abilitiesFile.text;
        foreach (var line in csvFile.text.Split('\n'))
        {
            var columns = line.Split(',');
            if (columns.Length < 2 || columns[1].Trim() == Keep)
            {
                continue;
            }
            dict.Add(columns[0], columns[1]);
            abilities = abilities.Replace($"\"{columns[0].Trim()}\"", $"\"{columns[1].Trim()}\"");
        }
        File.WriteAllText(Output, abilities);
    }
}
