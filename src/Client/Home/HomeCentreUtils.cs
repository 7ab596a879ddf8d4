using System;
using System.Collections.Generic;
using Core;
using UIManagement;

namespace Mobu;

/// <summary>Things to do that other screens know by an id, each with the feature that it needs.</summary>
public static class HomeCentreUtils
{
    private static readonly Dictionary<string, (Action Run, string Feature)> actionCommands = new()
    {
        ["craft"] = (OpenCrafting, "feature_crafting"),
        ["battle"] = (() => OpenPVPLobby(), FeatureInfo.FeaturePvpRanked),
    };

    public static bool IsActionSupported(string action) => !string.IsNullOrEmpty(action) && actionCommands.ContainsKey(action);

    /// <returns>False when a locked feature stood in the way; the player has been told.</returns>
    public static bool TryExecuteAction(string action, bool dryRun = false)
    {
        if (!actionCommands.TryGetValue(action ?? "", out var command))
        {
            return true;
        }
        if (HasUnlockedAction(command.Feature) is { unlocked: false, info: { } feature })
        {
            UIManager.ShowMessagePopup(I2L.notice, feature.unlockGuide2L);
            return false;
        }
        if (!dryRun)
        {
            command.Run();
        }
        return true;
    }

    public static (bool unlocked, FeatureInfo info) HasUnlockedAction(string featureId)
    {
        var info = Locators.DataSystem.Get<FeatureInfos>().Get(featureId);
        return (HttpConstants.Current.common.unlockAllFeatures || info != null && GameServerAPI.UserItems.Find(featureId) != null, info);
    }

    public static void OpenCrafting() => OpenPanel(UINames.Home.Crafting, "lobby_craft", "lobby_home");

    public static void OpenPVPLobby(string lastScreen = "lobby_play") => OpenPanel(UINames.PvP.PvPLobby, "lobby_arena", lastScreen);

    public static void OpenRoguelikeLobby() => OpenPanel(UINames.Roguelike.RoguelikeLobby, "lobby_pve", "lobby_play");

    public static void OpenRoguelikeMap(int level, int nodeId) =>
        OpenPanel(UINames.Roguelike.RoguelikeMap, "lobby_pve", "lobby_play", (level, nodeId));

    /// <summary>A panel that tells the statistics when it comes and goes.</summary>
    public static void OpenPanel(string viewName, string screen, string lastScreen, object initData = null)
    {
        UIManager.ShowPanel(viewName, initData, _ => SignalHub.Emit(new ScreenChangeSignal("lobby_home", screen)));
        SignalHub.Emit(new ScreenChangeSignal(screen, lastScreen));
    }

    public static void OpenProfile() => OpenPopup(UINames.Home.UserProfile, "avatar");

    /// <summary>A popup that tells the statistics when it comes and goes.</summary>
    public static void OpenPopup(string viewName, string screen)
    {
        UIManager.Show(viewName, onHidden: _ => SignalHub.Emit(new ScreenChangeSignal("lobby_home", screen)));
        SignalHub.Emit(new ScreenChangeSignal(screen, "lobby_home"));
    }
}
