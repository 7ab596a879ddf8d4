/*
 * Defines messages for the signal hub, where the type itself is the address: a listener binds to a
 * class and is handed the instance that was sent. Classes with fields carry data along, and empty
 * ones only tell that something happened. UserRegisterSignal and ScreenChangeSignal demand their
 * values in a constructor. The others are filled field by field, and whatever the sender leaves
 * out stays null, false or zero. Objects in the fields are passed by reference, so listeners share
 * them with the sender.
 */
using System.Collections.Generic;

namespace Mobu;

// What the parts of the game tell each other through the signal hub. A signal without fields says all by its name.

public class AppOpenSignal;

public class StartDownloadAssetSignal;

public class EndDownloadAssetSignal;

public class EndLoadingSignal;

public class UserRegisterSignal
{
    public string userId;
    public FluxActions.Type method;

    public UserRegisterSignal(string userId, FluxActions.Type method)
    {
        this.userId = userId;
        this.method = method;
    }
}

/// <summary>
/// Without a constructor nothing forces the sender to fill these strings, so a listener may find
/// null in any of them.
/// </summary>
public class UserLoginSignal
{
    public string userId;
    public string kavriAddress;
    public string language;
    public string quality;
    public string avatar;
    public string border;
}

public class UserLogoutSignal
{
    public string userId;
}

public class ScreenChangeSignal
{
    public string currentScreen;
    public string lastScreen;

    /// <summary>
    /// Both names are strings, so swapped arguments still compile: the screen now shown comes
    /// first, the one before it second.
    /// </summary>
    public ScreenChangeSignal(string currentScreen, string lastScreen)
    {
        this.currentScreen = currentScreen;
        this.lastScreen = lastScreen;
    }
}

public class UseStickerSignal
{
    public string path;
}

public class OpenUrlSignal
{
    public string url;
}

public class DrawPileSignal
{
    /// <summary>
    /// False unless the sender sets it, so a forgotten value can't be told from a battle that isn't
    /// PVE. The same holds for the other signals with this flag.
    /// </summary>
    public bool isPVE;
}

public class BanishPileSignal
{
    public bool isPVE;
}

public class MatchEndedSignal
{
    public BattleGameInfo battleInfo;
}

public class OpenHistoryViewSignal
{
    public bool isPVE;
}

public class SurrenderSignal
{
    public bool isPVE;
}

public class ReturnCardSignal;

public class ShareLiveViewSignal
{
    public bool isPVE;
}

public class ChangeAvatarSignal;

public class ChangeBorderSignal;

public class CraftRuneClickSignal;

public class CraftMaxClickSignal;

public class DisenchantSignal;

public class MobuSyncSignal
{
    public string kavriAddress;
}

public class MobuFilterSignal;

public class MobuTileSignal;

public class MobuListSignal;

public class MobuSortSignal
{
    public MobuSortMode sortMode;
}

public class MobuFilterBodyPartAddedSignal;

public class MobuFilterAddBodyPartSignal;

public class MobuFilterCheckStarterSignal;

public class MobuFilterCheckPersonalSignal;

public class MobuFilterClearSignal;

public class MobuFilterPureUpSignal;

public class MobuFilterPureDownSignal;

public class MobuFilterAddBodyPartBackSignal;

public class FriendRequestAcceptSignal;

public class FriendRequestCancelSignal;

public class FriendBlockSignal;

public class FriendRemoveSignal;

public class FriendAddSignal
{
    public string userId;
}

public class AfkRewardSignal;

public class OpenTOSSignal;

public class InventorySearchSignal;

public class TutorialShowSignal
{
    public TutorialInfo info;
}

/// <summary>
/// The sender must set isPlay for a start. Left alone it is false, although the signal's name
/// speaks of playing.
/// </summary>
public class TutorialPlaySignal
{
    public TutorialInfo info;
    public bool isPlay;
}

/// <summary>
/// Names the tutorial by its id alone, where the show and play signals hand over the whole
/// TutorialInfo.
/// </summary>
public class TutorialCompleteSignal
{
    public string tutorialId;
    public bool isReplay;
    public bool isSkip;
}

public class TutorialStatusSignal;

/// <summary>A step on the way to who begins a battle.</summary>
public class TurnOrderSignal
{
    public string step;
    /// <summary>
    /// Typed as object, so a listener has to test or cast it, and the compiler can't check that it
    /// fits the step.
    /// </summary>
    public object details;
}

public class OpponentInfoSignal
{
    public bool isPVE;
    public string fighterName;
}

public class MatchStartSignal
{
    public BattleGameInfo battleInfo;
}

public class ChapterCompleteSignal
{
    public string chapterId;
}

/// <summary>
/// Carries both levels, so that a listener can tell a rise of several at once: from 3 to 6 makes 3.
/// </summary>
public class UserLevelUpSignal
{
    public int oldLevel;
    public int newLevel;
}

public class CraftingLevelUpSignal
{
    public int oldLevel;
    public int newLevel;
}

public class RankAchieveSignal;

public class ItemCraftSignal
{
    public ItemInfo item;
    public int quantity;
}

public class MobuEarnSignal;

public class ATTReponseSignal;

public class ForaringRewardClaimSignal;

public class MobuTeamCreateSignal
{
    public List<TeamMemberData> mobus;
}

public class AccountLinkSignal;

public class FinishFirstPveStageSignal
{
    public bool isFirstTime;
}

/// <summary>
/// CheckMaintenanceJob binds to this for one signal. It ends that job's wait and hides its notice.
/// </summary>
public class BypassMaintenanceScreen;

public class ToggleTutorialPointerSignal
{
    public bool isOn;
}

public class EventTrackingSignal
{
    public string eventName;
}

public class InstallAttributionSignal
{
    public Dictionary<string, string> data;
}

public class ABTestingStartSignal
{
    public string feature;
    public string scenarioId;
}

public class ChimeraMapLevelChanged;

public class HomeButtonMobuClick;
