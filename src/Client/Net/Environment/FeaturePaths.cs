/*
 * Maps the id of a feature to a script of steps that leads the player to it. Steps are separated
 * by semicolons, and each is a kind, a colon and a target: View and Panel take the name of a
 * screen, Button takes the full path of an object in the scene. Button paths spell out parents,
 * "(Clone)" endings and figure numbers, so renaming or moving such an object means changing its
 * path here too. An empty script marks a feature without a way of its own.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>How each feature is reached: views and panels to open and buttons to press, one after the other. Some have no way of their own.</summary>
internal static class FeaturePaths
{
    /// <summary>
    /// Each call builds a new dictionary, so changes to one result do not reach another. A key
    /// written twice would not fail: the later entry silently replaces the earlier. Scripts are not
    /// unique, as practice and ranked both open the PvP lobby, so a script cannot be traced back to
    /// one feature. The rune tutorial has four Button steps and no View before them, so the home
    /// screen must already be present.
    /// </summary>
    public static Dictionary<string, string> All() => new()
    {
        ["feature_story_1"] = "",
        ["feature_combat_tutorial"] = "",
        ["feature_battle_pause"] = "",
        ["feature_setting"] = "View:Home/HomeSetting",
        ["feature_pve"] = "Panel:Roguelike/RoguelikeLobby",
        ["feature_pve_tutorial"] = "",
        ["feature_mission"] = "",
        ["feature_achievement"] = "",
        ["feature_mailbox"] = "View:Home/MailBox",
        ["feature_my_mobu"] = "View:NewUI/MyMobus",
        ["feature_sync_mobu_tutorial"] = "",
        ["feature_rune"] = "View:NewUI/RuneCollection",
        ["feature_rune_tutorial"] = "Button:/UIManager/Panel/safeArea/HomeCentre(Clone)/Floors/Floor_2/DynamicMobuFigure (3)/SkeletonGraphic;Button:/UIManager/Popup/safeArea/MobuDetail(Clone)/ButtonTutorial;Button:/UIManager/Popup/safeArea/MobuDetail(Clone)/PanelTutorials/Frame/ButtonRuneTutorial;Button:/UIManager/System/safeArea/CommonConfirmPopup(Clone)/BG/BottomButtons/ButtonOk",
        ["feature_inventory"] = "View:Home/Inventory",
        ["feature_charm"] = "View:NewUI/CharmCollection",
        ["feature_charm_tutorial"] = "Button:/UIManager/Panel/safeArea/HomeCentre(Clone)/Floors/Floor_2/DynamicMobuFigure (3)/SkeletonGraphic;Button:/UIManager/Popup/safeArea/MobuDetail(Clone)/ButtonTutorial;Button:/UIManager/Popup/safeArea/MobuDetail(Clone)/PanelTutorials/Frame/ButtonCharmTutorial;Button:/UIManager/System/safeArea/CommonConfirmPopup(Clone)/BG/BottomButtons/ButtonOk",
        ["feature_collection"] = "View:NewUI/CardCollection",
        ["feature_my_team"] = "View:NewUI/MyTeam",
        ["feature_my_team_tutorial"] = "View:NewUI/MyTeam;Button:/UIManager/Popup/safeArea/MyTeam(Clone)/SafeAreaButtons/ButtonTutorial;Button:/UIManager/System/safeArea/CommonConfirmPopup(Clone)/BG/BottomButtons/ButtonOk",
        ["feature_afk_reward"] = "View:PvE/AfkRewards",
        ["feature_afk_reward_tutorial"] = "View:PvE/AfkRewards",
        ["feature_crafting"] = "View:NewUI/CraftingV2",
        ["feature_crafting_tutorial"] = "View:NewUI/CraftingV2;Button:/UIManager/Popup/safeArea/CraftingV2(Clone)/ButtonTutorial;Button:/UIManager/System/safeArea/CommonConfirmPopup(Clone)/BG/BottomButtons/ButtonOk",
        ["feature_pvp_practice"] = "View:PvP/PvPLobby",
        ["feature_pvp_practice_tutorial"] = "View:PvP/PvPLobby;Button:/UIManager/Popup/safeArea/PvPLobby(Clone)/TopLeftButtons/ButtonTutorial;Button:/UIManager/System/safeArea/CommonConfirmPopup(Clone)/BG/BottomButtons/ButtonOk",
        ["feature_news"] = "View:Home/NewsPopup",
        ["feature_friend"] = "View:Home/Friends",
        ["feature_pvp_ranked"] = "View:PvP/PvPLobby",
        ["feature_chat"] = "",
        ["feature_event"] = "",
        ["feature_tournament"] = "",
    };
}
