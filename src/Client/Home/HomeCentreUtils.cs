using System.Collections.Generic;
using Core;
using Home.RoguelikePVE;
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

    /// <summary>In esport mode there is neither the arena nor the workshop.</summary>
    public static bool IsActionSupported(string action) =>
        !string.IsNullOrEmpty(action) && actionCommands.ContainsKey(action) && ClientData.CommonData is not { IsEsportMode: true };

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

    public static void OpenCrafting() => Open(UINames.Home.Crafting, "lobby_craft");

    public static void OpenPVPLobby(string lastScreen = "lobby_play") => Open(UINames.PvP.PvPLobby, "lobby_arena", lastScreen);

    public static void OpenRoguelikeLobby() => Open(UINames.Roguelike.RoguelikeLobby, "lobby_pve", "lobby_play");

    public static void OpenRoguelikeMap(int level, int nodeId) =>
        Open(UINames.Roguelike.RoguelikeMap, "lobby_pve", "lobby_play", new RoguelikeMap.ViewData(level, nodeId));

    /// <summary>Tells the statistics when the view comes and goes.</summary>
    public static void Open(string viewName, string screen, string lastScreen = "lobby_home", object initData = null)
    {
        UIManager.Open(viewName, initData, _ => SignalHub.Emit(new ScreenChangeSignal("lobby_home", screen)));
        SignalHub.Emit(new ScreenChangeSignal(screen, lastScreen));
    }

    public static void OpenProfile() => Open(UINames.Home.UserProfile, "avatar");
}
