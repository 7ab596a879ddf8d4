/*
 * Prepares battles of the newer form for display and looks up battles and players in them.
 * Preprocess walks from the page through items and players to the fighters, and must run before
 * anything uses PackedId. The lookups go through Players and GetFighters, which turn missing lists
 * into empty ones.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using MobuMixer.Vessa.Helper;

namespace Mobu;

/// <summary>Questions about battles in the newer form. Whatever is missing counts as empty.</summary>
public static class BattleHistoryExtensions
{
    /// <summary>Names the fighters and keeps their genes, so that the figures can be drawn without asking for them.</summary>
    public static void Preprocess(this BattleHistories histories) => histories?._items?.ForEach(Preprocess);

    public static void Preprocess(this BattleHistories.HistoryInfo item)
    {
        // The order matters: CacheFighterGenes stores the genes under PackedId, which the first
        // call sets.
        item.gameData.Preprocess();
        item.gameData.CacheFighterGenes();
    }

    /// <summary>
    /// Only names the fighters; the genes are cached by the overload for a whole item.
    /// </summary>
    public static void Preprocess(this BattleHistories.GameData gameData) => gameData?.players?.ForEach(Preprocess);

    public static void Preprocess(this BattleHistories.Player player)
    {
        foreach (var fighter in player.GetFighters())
        {
            fighter.PackedId = BaseMobuData.ToPackedId(fighter.mobuType, fighter.mobuID, player.userID);
        }
    }

    /// <summary>
    /// The fallback is a new list that belongs to no team, so adding to it changes nothing in the
    /// battle.
    /// </summary>
    public static List<BattleHistories.Fighter> GetFighters(this BattleHistories.Player player) => player?.team?.fighters ?? [];

    public static void CacheFighterGenes(this BattleHistories.GameData gameData)
    {
        foreach (var fighter in Players(gameData).SelectMany(GetFighters))
        {
            GeneStore.instance.Cache(fighter.PackedId, GeneStore.ParseGene(fighter.genes));
        }
    }

    public static BattleHistories.HistoryInfo Find(this BattleHistories histories, string battleId) =>
        histories?._items?.Find(item => item.gameData?.uuid == battleId);

    /// <summary>0 for somebody who did not play.</summary>
    public static int GetPlayerIndex(this BattleHistories.GameData gameData, string userId) => Math.Max(0, Players(gameData).FindIndex(player => Is(player, userId)));

    public static BattleHistories.Player GetMyPlayer(this BattleHistories.GameData gameData, string myUserId) => Players(gameData).Find(player => Is(player, myUserId));

    /// <summary>
    /// Takes the first player with another id, so for somebody who did not play it gives the player
    /// in place 0. Null if there is no such player.
    /// </summary>
    public static BattleHistories.Player GetOpponentPlayer(this BattleHistories.GameData gameData, string myUserId) =>
        Players(gameData).Find(player => !Is(player, myUserId));

    public static List<int> GetTopRanks(this BattleHistories.GameData gameData) => Players(gameData).ConvertAll(player => player.topRank);

    private static List<BattleHistories.Player> Players(BattleHistories.GameData gameData) => gameData?.players ?? [];

    /// <summary>
    /// Ids match regardless of case, for example "0xAB" and "0xab".
    /// </summary>
    private static bool Is(BattleHistories.Player player, string userId) => string.Equals(player.userID, userId, StringComparison.OrdinalIgnoreCase);
}
