/*
 * Plain data for players in an UpdateBattleState: Player for the open part, PlayerSecret and its
 * FighterSecret entries for the hidden part. Only Player can be copied from a running state; the
 * other two start with every field null and are filled by whoever makes them.
 */
#nullable enable
using System.Collections.Generic;
using Tovren.State;

namespace Mobu.Sandbox;

/// <summary>What everybody knows of a player. Piles hold the numbers of cards.</summary>
public sealed class Player
{
    public int? player_index;
    public int? energy;
    public int? energy_per_turn;
    public int? remnants;
    public int? max_remnants;
    public int? card_draw_per_turn;
    public uint? free_lunar_tribute;
    public List<uint>? discard_pile;
    public List<uint>? banish_pile;
    public List<uint>? transform_pile;

    public Player()
    {
    }

    /// <summary>
    /// Fills every field, so an edit made from it carries them all. The state must have its three
    /// piles, since spreading null throws.
    /// </summary>
    public Player(PlayerState state)
    {
        player_index = state.PlayerIndex;
        energy = state.Energy;
        energy_per_turn = state.EnergyPerTurn;
        remnants = state.Remnants;
        max_remnants = state.MaxRemnants;
        card_draw_per_turn = state.CardDrawPerTurn;
        free_lunar_tribute = state.FreeLunarTribute;
        // Only the keys are taken, into a new list, so editing it leaves the state's own pile
        // alone. The same holds for the two below.
        discard_pile = [.. state.NewDiscardPile.Keys];
        banish_pile = [.. state.NewBanishPile.Keys];
        transform_pile = [.. state.NewTransformPile.Keys];
    }
}

/// <summary>What only the player knows.</summary>
public sealed class PlayerSecret
{
    public int? player_index;
    public List<FighterSecret>? fighter_secrets;
    public List<uint>? draw_pile;
    public List<uint>? cards_in_hand;
    public List<uint>? discard_pile;
    public List<uint>? banish_pile;
    public List<uint>? removal_pile;
    public List<Status>? statuses;
}

/// <summary>
/// The hidden part of one fighter, listed in PlayerSecret.fighter_secrets and told apart by
/// fighter_index.
/// </summary>
public sealed class FighterSecret
{
    public uint? fighter_index;
    public List<uint>? cards_in_hand;
    public int? shield;
    public int? shield_preserved;
    public int? shield_amount_preserved;
}
