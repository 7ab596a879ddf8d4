using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <param name="Intent">The sign above the chimera's head while it is up to this.</param>
/// <param name="Habit">Whom it goes for: front, weakest, strongest or any.</param>
public sealed record ChimeraMove(Ability Card, string Intent, string Habit);

/// <summary>Moves that are made in order, and the rule that works all the while.</summary>
public sealed record ChimeraPhase(Ability? Rule, IReadOnlyList<ChimeraMove> Moves);

/// <summary>A foe of the adventure. Below half of its health it turns to its second phase, if it has one.</summary>
public sealed record Chimera(string Id, int Health, IReadOnlyList<ChimeraPhase> Phases)
{
    public bool IsWolf => Id.EndsWith("olf", StringComparison.Ordinal);
    public bool IsTree => Id.Contains("Treant", StringComparison.Ordinal);
    public bool IsRiddler => Id == "DryadMage";

    public static Dictionary<string, Chimera> ReadAll(IEnumerable<TableRow> moves) => moves.GroupBy(row => row["chimera_id"]).ToDictionary(
        rows => rows.Key,
        rows => new Chimera(rows.Key, rows.Max(row => row.Number("hp")),
            [.. rows.GroupBy(row => row.Number("phase")).OrderBy(phase => phase.Key).Select(ReadPhase)]));

    private static ChimeraPhase ReadPhase(IEnumerable<TableRow> rows) => new(
        rows.Where(row => row.Number("order") == 0).Select(Ability.Read).FirstOrDefault(),
        [.. rows.Where(row => row.Number("order") > 0).OrderBy(row => row.Number("order"))
            .Select(row => new ChimeraMove(Ability.Read(row), row["intent"], row["aim"]))]);

    /// <param name="strength">In percent: the numbers of its moves grow with it, its health half as fast.</param>
    public Chimera At(int strength)
    {
        int grown(int number) => number * strength / 100;
        ChimeraMove stronger(ChimeraMove move) => move with
        {
            Card = move.Card with { Attack = grown(move.Card.Attack), Defense = grown(move.Card.Defense), Healing = grown(move.Card.Healing) },
        };
        return this with
        {
            Health = Health * (100 + strength) / 200,
            Phases = [.. Phases.Select(phase => phase with { Moves = [.. phase.Moves.Select(stronger)] })],
        };
    }
}
