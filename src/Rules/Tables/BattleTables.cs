using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Mobu.Rules;

/// <summary>Everything that battles read from the game's tables.</summary>
public sealed partial class BattleTables
{
    private readonly Dictionary<(string Id, int Stage), Ability> abilities;
    private readonly Dictionary<string, Ability> tools;
    private readonly ILookup<(string Class, string Part, int Stage), Ability> kin;

    /// <param name="read">Gives the rows of a table, none for an unknown one.</param>
    /// <exception cref="FormatException">A table says something that battles don't know.</exception>
    public BattleTables(Func<string, IEnumerable<TableRow>> read)
    {
        abilities = read("CardInfos").Select(Rules.Ability.Read).ToDictionary(card => (card.Id, card.Stage));
        kin = abilities.Values.ToLookup(card => (card.Class, card.Part, card.Stage));
        tools = read("ToolCardInfos").Select(Rules.Ability.Read).ToDictionary(card => card.Tool!);
        Runes = read("RuneInfos").Select(Rune.Read).ToDictionary(rune => rune.Id);
        Charms = read("CharmInfos").Select(Charm.Read).ToDictionary(charm => charm.Id);
        Boons = read("GauntletBuffInfos").Select(Boon.Read).ToDictionary(boon => boon.Id);
        Chimeras = Chimera.ReadAll(read("ChimeraMoves"));
        Summons = read("SummonerInfos").Select(row => row["tag"]).ToHashSet();
        Teams = read("ChimeraTeamInfos").Select(ChimeraTeam.Read).ToLookup(team => (team.Level, team.Lantern));
    }

    /// <summary>Reads the tables as they lie in the game's content.</summary>
    public static BattleTables FromFolders(params string[] folders) => new(table =>
        folders.Select(folder => Path.Combine(folder, table + ".csv")).FirstOrDefault(File.Exists) is { } path ? TableRow.ReadFile(path) : []);

    public IEnumerable<Ability> Abilities => abilities.Values;
    public IEnumerable<Ability> Tools => tools.Values;
    public IReadOnlyDictionary<string, Rune> Runes { get; }
    public IReadOnlyDictionary<string, Charm> Charms { get; }
    public IReadOnlyDictionary<string, Boon> Boons { get; }
    public IReadOnlyDictionary<string, Chimera> Chimeras { get; }

    /// <summary>Those who only come while a battle is under way.</summary>
    public IReadOnlySet<string> Summons { get; }

    /// <summary>The teams that may wait at a lantern of the adventure.</summary>
    public ILookup<(int Level, int Lantern), ChimeraTeam> Teams { get; }

    /// <param name="id">Such as "beast-horn-02".</param>
    /// <exception cref="KeyNotFoundException">There is no such ability.</exception>
    public Ability Ability(string id, int stage) => abilities[(id, stage)];

    /// <param name="code">Such as "Goo".</param>
    /// <exception cref="KeyNotFoundException">There is no such tool.</exception>
    public Ability Tool(string code) => tools[code];

    /// <summary>All abilities of a class for a part, at the stage.</summary>
    public IEnumerable<Ability> Kin(string @class, string part, int stage) => kin[(@class, part, stage)];
}
