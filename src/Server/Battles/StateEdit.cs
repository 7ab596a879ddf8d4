/*
 * Holds the shape of the "state" that a client sends with "update_battle_state", in snake_case
 * JSON. Match.Edit reads it into a StateEdit and hands that to BattleEditor.TryEdit, which may
 * refuse it. The smaller records are the entries of its lists, and null in a field means that it
 * wasn't named. SkipBotAction is only ever added to the match's own flag, so a later edit without
 * it doesn't take it back.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Mobu.Server;

/// <summary>What a developer wants to have changed in a sandbox battle. Whatever isn't named stays.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record StateEdit(
    bool SkipBotAction, int? TurnNumber, List<PlayerEdit>? Players, List<SecretEdit>? PlayerSecrets, List<FighterEdit>? Fighters,
    List<StatusEdit>? Statuses, List<uint>? DrawOrders, List<CardEdit>? Cards);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record PlayerEdit(
    int PlayerIndex, int? Energy, int? EnergyPerTurn, int? Remnants, int? MaxRemnants, int? CardDrawPerTurn, uint? FreeLunarTribute,
    List<uint>? DiscardPile, List<uint>? BanishPile, List<uint>? TransformPile);

/// <summary>
/// Has a discard and a banish pile like PlayerEdit, but also the draw pile and the hands.
/// </summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record SecretEdit(
    int PlayerIndex, List<uint>? DrawPile, List<uint>? CardsInHand, List<uint>? DiscardPile, List<uint>? BanishPile, List<uint>? RemovalPile,
    List<HandEdit>? FighterSecrets, List<StatusEdit>? Statuses);

/// <summary>
/// Carries no fighter index, so only its place in FighterSecrets can tell whose hand it is.
/// </summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record HandEdit(List<uint>? CardsInHand);

/// <param name="FighterIndex">None for somebody who is to come.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record FighterEdit(
    int? FighterIndex, string? FighterCode, string? CharacterClass, int? PlayerIndex, int? Position, int? MaxHp, int? Hp, int? Shield);

/// <param name="StatusId">Of a status that is there already.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record StatusEdit(
    uint? StatusId, StatusName? Info, List<int>? AffectedPlayerIndices, List<int>? AffectedFighterIndices, StatusTime? Countdown,
    StatusTime? Duration, int? Stacks, int? MaxStacks);

/// <summary>
/// An object of its own because the JSON is nested: "info": { "status_code": ... }.
/// </summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record StatusName(string? StatusCode);

/// <param name="Type">"turns", "uses" or "infinity".</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record StatusTime(string? Type, int? Turns, int? Uses)
{
    /// <summary>
    /// Stands in for "infinity" in Count. It is no upper limit: 1200 turns stay 1200.
    /// </summary>
    public const int Longest = 999;

    /// <summary>
    /// The comparison is exact, so "Infinity" or a missing type counts as limited.
    /// </summary>
    public bool IsEndless => Type == "infinity";

    /// <summary>
    /// Turns go before uses, whatever the type says: 2 turns and 5 uses give 2, uses alone give 5,
    /// neither gives 0. With "infinity" both are ignored.
    /// </summary>
    public int Count => IsEndless ? Longest : Turns ?? Uses ?? 0;
}

/// <summary>
/// The indices may be null, which keeps a missing one apart from index 0.
/// </summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record CardEdit(int? PlayerIndex, int? FighterIndex, string? ToolCode);
