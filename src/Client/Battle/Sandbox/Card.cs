/*
 * Plain data for one card in the cards of an UpdateBattleState. The three indices start as null,
 * while the other fields have defaults, so an untouched Card already carries a cost of 1, one hit
 * and the tool code "Goo".
 */
#nullable enable
namespace Mobu.Sandbox;

/// <summary>A tool that is to come into somebody's hand.</summary>
public sealed class Card
{
    public int? card_id;
    public int? player_index;
    public int? fighter_index;
    public int? energy_cost = 1;
    public bool? banish = false;
    public bool? retain = false;
    public bool? ethereal = false;
    public int? disabled = 0;
    public int? damage = 0;
    public int? hits = 1;
    public int? shield = 0;
    public int? healing = 0;
    public bool? innate = false;
    public bool? no_discard = false;
    public bool? unstable = false;
    public bool? degrade = false;
    public int? limit = 0;
    public bool? halt = false;
    public int? keep_in_hand = 0;
    public bool? cancelable = true;
    public string? tool_code = "Goo";
}
