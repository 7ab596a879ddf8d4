/*
 * Gathers the string ids by which the game refers to tutorials, items, sounds, scenes and token
 * kinds, so that code shares one spelling. Some constants spell their value out; others take it
 * from their own name through nameof, and renaming those changes the id itself. Two collections
 * build on the constants: tutorialIds finds its members by reflection, while Currencies is listed
 * by hand.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>
/// A public constant added here joins tutorialIds without further work, so this class should hold
/// nothing but tutorial ids as constants.
/// </summary>
public static class TutorialId
{
    public const string tutorialCombat = "combat_tutorial";
    public const string tutorialCombat2 = "combat_tutorial2";
    public const string tutorialCombat3 = "combat_tutorial3";
    public const string tutorialCombat4 = "combat_tutorial4";
    public const string tutorialPve = "pve_tutorial";
    public const string tutorialRune = "rune_tutorial";
    public const string tutorialCharm = "charm_tutorial";
    public const string tutorialAfkReward = "afk_reward_tutorial";
    public const string tutorialTeam = "my_team_tutorial";
    public const string tutorialCraft = "crafting_tutorial";
    public const string tutorialPvpPractice = "pvp_practice_tutorial";
    public const string tutorialSyncMobu = "sync_mobu_tutorial";

    /// <summary>
    /// IsLiteral keeps the constants and drops this array, which is itself a public field but has
    /// no constant value to read. Reflection promises no order, so nothing should depend on the
    /// position of an id.
    /// </summary>
    public static readonly string[] tutorialIds = typeof(TutorialId).GetFields()
        .Where(field => field.IsLiteral)
        .Select(field => (string)field.GetRawConstantValue())
        .ToArray();
}

public static class ItemIds
{
    public const string Exp = "exp";
    public const string CraftingExp = "crafting_exp";
    public const string Moonshard = "moonshard";
    /// <summary>
    /// The recipe extensions look for this id among a recipe's materials to decide whether it costs
    /// tokens of the chain.
    /// </summary>
    public const string Qtl = "qtl";
    public const string Stardust = "stardust";
    public const string Gold = "gold";
    public const string Gem = "gem";
    public const string Scrap = "scrap";
    public const string CheckinPointBasic = "check_in_point_basic";
    public const string CheckinPointElite = "check_in_point_elite";
    public const string MorphTicket = "ticket_morph";

    /// <summary>In the order in which they are shown.</summary>
    public static readonly List<string> Currencies = [Gem, Gold, Scrap, CheckinPointBasic, CheckinPointElite];
}

/// <summary>
/// Each value equals the constant's name, so renaming a constant also changes which sound is asked
/// for.
/// </summary>
public static class SoundNames
{
    public const string positive_click = nameof(positive_click);
    public const string negative_click = nameof(negative_click);
    public const string battle_start = nameof(battle_start);
    public const string rps_start = nameof(rps_start);
    public const string craft_mystic = nameof(craft_mystic);
    public const string craft_epic = nameof(craft_epic);
    public const string craft_rare = nameof(craft_rare);
    public const string craft_common = nameof(craft_common);
    public const string victory = nameof(victory);
    public const string defeat = nameof(defeat);
    public const string draw = nameof(draw);
}

/// <summary>
/// As with the sounds, the name of the constant is the id of the scene.
/// </summary>
public static class SceneNames
{
    public const string Home = nameof(Home);
    public const string Splash = nameof(Splash);
    public const string Transitioning = nameof(Transitioning);
    public const string Loading = nameof(Loading);
    public const string CardBattle = nameof(CardBattle);
    public const string Simulation = nameof(Simulation);
    public const string EffectPreview = nameof(EffectPreview);
}

/// <summary>The kinds of tokens of the chain.</summary>
public static class TokenStandard
{
    public const string ERC20 = nameof(ERC20);
    public const string ERC721 = nameof(ERC721);
    public const string ERC1155 = nameof(ERC1155);
}

public static class ProductNames
{
    /// <summary>What the player's system calls the game.</summary>
    public const string Game = "Mobu";
}
