using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Mobu.Server;

/// <summary>What a player of a sandbox battle wants to have changed. Whatever isn't named stays.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record StateEdit(
    bool SkipBotAction, int? TurnNumber, List<PlayerEdit>? Players, List<SecretEdit>? PlayerSecrets, List<FighterEdit>? Fighters,
    List<StatusEdit>? Statuses, List<CardEdit>? Cards);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record PlayerEdit(int PlayerIndex, int? Energy, List<uint>? DiscardPile, List<uint>? BanishPile);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record SecretEdit(int PlayerIndex, List<uint>? DrawPile, List<uint>? CardsInHand, List<HandEdit>? FighterSecrets);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record HandEdit(List<uint>? CardsInHand);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record FighterEdit(int? FighterIndex, int? Hp, int? Shield);

/// <param name="StatusId">Of a status that is there already.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record StatusEdit(uint? StatusId, StatusName? Info, List<int>? AffectedFighterIndices, StatusTime? Duration, int? Stacks);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record StatusName(string? StatusCode);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record StatusTime(int? Turns);

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
sealed record CardEdit(int? FighterIndex, string? ToolCode);
