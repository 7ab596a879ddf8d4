/*
 * Holds nothing but string constants, sorted into nested classes by area of the game, so that
 * calling code picks a view by member and the compiler catches a mistyped one. The value, not the
 * member, identifies the template: Home.News hands over "Home/NewsPopup". Nothing here runs, keeps
 * state or checks that a template lies at a path. Because the strings are const, they are copied
 * into the code that uses them when that code is compiled, so a changed path reaches another
 * assembly only after that assembly is rebuilt.
 */
namespace Mobu;

/// <summary>The names by which views are opened: their templates' paths below "Prefabs/".</summary>
public static class UINames
{
    /// <summary>
    /// A value without a slash names a template directly below the root, here
    /// "Prefabs/MassSelectionDialog", while Home.Friends leads one folder deeper, to
    /// "Prefabs/Home/Friends".
    /// </summary>
    public const string MassSelectionDialog = "MassSelectionDialog";
    public const string UpsertStatusDialog = "UpsertStatusDialog";
    public const string MultipleFieldDialog = "MultipleFieldDialog";
    public const string SandboxHUB = "SandboxHUB";
    /// <summary>
    /// The suffix belongs to the path and has to match the template's name. Home.LoginDialog_v2 is
    /// a separate entry with a path of its own, so the two are not interchangeable.
    /// </summary>
    public const string LoginPopup_v2 = "LoginPopup_v2";

    /// <summary>
    /// Inside UINames the bare name Component means this class; elsewhere it is written
    /// UINames.Component, which keeps it apart from the engine's Component that widgets derive
    /// from.
    /// </summary>
    public static class Component
    {
        /// <summary>
        /// Lies one folder deeper than its neighbours, so putting "Components/" before the member's
        /// name would not give this path.
        /// </summary>
        public const string CommonMobuAvatar = "Components/MobuAvatars/CommonMobuAvatar";
        public const string CommonPartEntry = "Components/CommonPartEntry";
        public const string CardPartEntry = "Components/CardPartEntry";
        public const string MobuHpBar = "Components/MobuHpBar";
        public const string MobuHpFloating = "Components/MobuHpFloating";
        public const string MobuHpSprite = "Components/MobuHpSprite";
        public const string BalloonText = "Components/BalloonText";
        public const string CommonCard = "Components/CommonCard";
        public const string SnapDropdown = "Components/SnapDropdown";
        public const string FilterPartTag = "Components/FilterPartTag";
        /// <summary>
        /// Has no "Components/" in front, unlike the rest of this class: the path points to the
        /// root. Adding the folder for the sake of symmetry, without moving the template, would
        /// break the lookup.
        /// </summary>
        public const string LoadingCircle = "LoadingCircle";
    }

    /// <summary>
    /// These paths point to the root, except for FriendSettingPopup and MobuDebug, which carry a
    /// folder.
    /// </summary>
    public static class Dialog
    {
        public const string CommonMessagePopup = "CommonMessagePopup";
        public const string BigMessagePopup = "BigMessagePopup";
        public const string CommonConfirmPopup = "CommonConfirmPopup";
        public const string UserConfirmPopup = "UserConfirmPopup";
        public const string CommonPromt = "CommonPromt";
        public const string InstallerView = "InstallerView";
        public const string GameOver = "GameOver";
        /// <summary>
        /// A path of its own beside GameOver. Nothing here links the two, so the caller has to
        /// choose between them.
        /// </summary>
        public const string GameOver_Roguelike = "GameOver_Roguelike";
        public const string ToastMessage = "ToastMessage";
        public const string StickerList = "StickerList";
        public const string FriendSettingPopup = "FriendPopups/FriendSettingPopup";
        public const string QRCodeLoginPanel = "QRCodeLoginPanel";
        public const string MobuDebug = "Dev/MobuDebug";
        public const string AdminLiveView = "AdminLiveView";
        public const string GenFontTool = "GenFontTool";
        public const string LoginCaptchaPopup = "LoginCaptchaPopup";
        public const string CommandPopup = "CommandPopup";
        public const string SignInPopup = "SignInPopup";
        public const string DisenchantConfirmPopup = "DisenchantConfirmPopup";
        public const string JugglingConfirmPopup = "JugglingConfirmPopup";
        public const string MaterialConversionPopup = "MaterialConversionPopup";
        public const string WarningPopup = "WarningPopup";
    }

    /// <summary>
    /// The class name does not tell the folder: entries point into "Home/", "NewUI/" and
    /// "Mission/", and the three shop views to the root. Go by the value when looking for a
    /// template or adding an entry.
    /// </summary>
    public static class Home
    {
        /// <summary>
        /// This template and that of CharmFilter end in "Popup", while those of CardFilter and
        /// PartFilter do not, so a path cannot be built from the member's name with nameof.
        /// </summary>
        public const string RuneFilter = "NewUI/RuneFilterPopup";
        public const string CharmFilter = "NewUI/CharmFilterPopup";
        public const string CardFilter = "NewUI/CardFilter";
        public const string PartFilter = "NewUI/PartFilter";
        public const string CardCollection = "NewUI/CardCollection";
        public const string RuneCollection = "NewUI/RuneCollection";
        public const string RuneUpgrade = "NewUI/RuneUpgrade";
        public const string RuneUpgradeConfirm = "NewUI/RuneUpgradeConfirm";
        public const string RuneUpgradeResult = "NewUI/RuneUpgradeResult";
        public const string CharmCollection = "NewUI/CharmCollection";
        public const string CosmeticCollection = "NewUI/CosmeticCollection";
        public const string MatchHistory = "NewUI/MatchHistory";
        public const string HomeSetting = "Home/HomeSetting";
        public const string TeamDetail = "NewUI/TeamDetail";
        public const string Friends = "Home/Friends";
        public const string LeaderboardV2 = "NewUI/LeaderboardV2";
        public const string DynamicMobuFigure = "Home/DynamicMobuFigure";
        public const string HomeCentre = "Home/HomeCentre";
        public const string AddFriend = "Home/AddFriend";
        public const string DirectConnectPlayers = "Home/DirectConnectPlayers";
        public const string MyMobus = "NewUI/MyMobus";
        public const string MobusFilter = "NewUI/MobusFilter";
        public const string MobuProfile = "NewUI/MobuProfile";
        public const string MobuParts = "NewUI/MobuParts";
        public const string MobuEvolution = "NewUI/MobuEvolution";
        public const string MobuEvolutionResult = "NewUI/MobuEvolutionResult";
        public const string MyTeam = "NewUI/MyTeam";
        public const string PendingFriends = "Home/PendingFriends";
        public const string Blacklist = "Home/Blacklist";
        public const string ChallengingPopup = "Home/ChallengingPopup";
        public const string ChallengedPopup = "Home/ChallengedPopup";
        public const string PvELoadingView = "Home/PvELoadingView";
        public const string PvPLoadingView = "Home/PvPLoadingView";
        public const string LiveViewLobby = "Home/LiveViewLobby";
        public const string NewAccount = "Home/NewAccount";
        /// <summary>
        /// Independent of NewAccount above: changing one path leaves callers of the other on their
        /// own template.
        /// </summary>
        public const string NewAccount_v2 = "Home/NewAccount_v2";
        public const string LoginDialog_v2 = "Home/LoginDialog_v2";
        public const string VerifyCode_v2 = "Home/VerifyCode_v2";
        public const string Inventory = "Home/Inventory";
        public const string Rewards = "Home/Rewards";
        public const string BoosterSuccess = "Home/BoosterSuccess";
        public const string CraftingRewardVFX = "Home/CraftingRewardVFX";
        public const string CraftingLevelUp = "Home/CraftingLevelUp";
        public const string MailBox = "Home/MailBox";
        public const string Story = "Home/Story";
        /// <summary>
        /// The member stays plain while the path carries the version. Pointing it at another
        /// template therefore means changing this value and rebuilding its users, with no edits in
        /// the calling code.
        /// </summary>
        public const string Crafting = "NewUI/CraftingV2";
        public const string Disenchanting = "NewUI/Disenchanting";
        public const string MassDisenchanting = "NewUI/MassDisenchanting";
        public const string UserProfile = "Home/UserProfilePopup";
        public const string MobusEquipCharm = "NewUI/MobusEquipCharm";
        public const string MobuUnequipCharmPopup = "NewUI/MobuUnequipCharmPopup";
        public const string MobuUnequipRunePopup = "NewUI/MobuUnequipRunePopup";
        public const string MobuTakeRunePopup = "NewUI/MobuTakeRunePopup";
        public const string MobuTakeCharmPopup = "NewUI/MobuTakeCharmPopup";
        public const string News = "Home/NewsPopup";
        public const string GuideReplayTutorial = "NewUI/GuideReplayTutorial";
        public const string FullTextDialog = "Home/FullTextDialog";
        /// <summary>
        /// Differs by one letter from DailyRewards below. Both are strings and fit wherever the
        /// other does, so a slip compiles and asks for the wrong template.
        /// </summary>
        public const string DailyReward = "Home/DailyReward";
        public const string DailyRewards = "Home/DailyRewards";
        public const string MissionHub = "Mission/MissionHubV2";
        public const string Blessings = "NewUI/Blessings";
        public const string AppDotMobu = "NewUI/AppDotMobu";
        public const string TeamGuide = "NewUI/TeamGuide";
        public const string LevelProgression = "NewUI/LevelProgression";
        /// <summary>
        /// The shop entries have no folder, so this one leads to "Prefabs/ShopView" and not to
        /// anything below "Home/".
        /// </summary>
        public const string Shop = "ShopView";
        public const string ShopDetailView = "ShopDetailView";
        public const string ShopResultView = "ShopResultView";
        public const string RankUpPopup = "NewUI/RankUpPopup";
        public const string BountyBoard = "NewUI/BountyBoardPopup";
        public const string HauntedHouseRule = "NewUI/HauntedHouseRule";
    }

    /// <summary>
    /// Members drop the prefix that most of the templates repeat after the folder: Intro stands for
    /// "Metamorph/MetamorphIntro", and MorphConfirm for "Metamorph/MetamorphMorphConfirm".
    /// </summary>
    public static class Metamorph
    {
        public const string Intro = "Metamorph/MetamorphIntro";
        public const string Detail = "Metamorph/MetamorphDetail";
        public const string MobuPicker = "Metamorph/MetamorphMobuPicker";
        public const string CardPicker = "Metamorph/MetamorphCardPicker";
        public const string ClassPicker = "Metamorph/MetamorphClassPicker";
        public const string MaterialRedemption = "Metamorph/MetamorphMaterialRedemption";
        public const string MorphConfirm = "Metamorph/MetamorphMorphConfirm";
        public const string MorphResult = "Metamorph/MetamorphMorphResult";
        public const string RevertConfirm = "Metamorph/MetamorphRevertConfirm";
        /// <summary>
        /// Points into the folder that the Guide class below uses, not into "Metamorph/". Within
        /// this class the bare name Guide means this string, not the nested class UINames.Guide.
        /// </summary>
        public const string Guide = "Guide/GuideDialog_Morph";
    }

    /// <summary>
    /// Here a path is "Roguelike/" plus the member's name, without exception. Two related views are
    /// listed elsewhere: Dialog.GameOver_Roguelike and Battle.ChooseRoguelikeBuff.
    /// </summary>
    public static class Roguelike
    {
        public const string RoguelikeLobby = "Roguelike/RoguelikeLobby";
        public const string RoguelikeMap = "Roguelike/RoguelikeMap";
        public const string RoguelikeNodeDetail = "Roguelike/RoguelikeNodeDetail";
        public const string RoguelikeEnd = "Roguelike/RoguelikeEnd";
        public const string RoguelikeStatistics = "Roguelike/RoguelikeStatistics";
        public const string RoguelikeBuffInfo = "Roguelike/RoguelikeBuffInfo";
        public const string RoguelikeInfo = "Roguelike/RoguelikeInfo";
        public const string RoguelikeRewardDetail = "Roguelike/RoguelikeRewardDetail";
        public const string RoguelikeAbandoned = "Roguelike/RoguelikeAbandoned";
    }

    /// <summary>
    /// Gauntlet is a member of both this class and Guide, so the qualifier decides: PvP.Gauntlet
    /// gives "PvP/GauntletView" and Guide.Gauntlet gives "Guide/GuideDialog_Gauntlet".
    /// </summary>
    public static class PvP
    {
        public const string PvPLobby = "PvP/PvPLobby";
        public const string Gauntlet = "PvP/GauntletView";
        public const string SeasonInfo = "PvP/SeasonInfo";
        public const string GauntletBuffPopup = "PvP/GauntletBuffPopup";
        public const string BuyGauntletTicketPopup = "PVP/BuyGauntletTicketPopup";
        public const string GauntletSessionEndedPopup = "PVP/GauntletSessionEndedPopup";
    }

    /// <summary>
    /// The loading view for this mode is not here but in Home, as PvELoadingView, next to its PvP
    /// counterpart.
    /// </summary>
    public static class PvE
    {
        public const string AfkRewards = "PvE/AfkRewards";
    }

    /// <summary>
    /// Paths are "Battle/" plus the member's name, except for InGameMenu, whose template is called
    /// InGameMenuPopup.
    /// </summary>
    public static class Battle
    {
        public const string RpsSelectRps = "Battle/RpsSelectRps";
        public const string RpsResult = "Battle/RpsResult";
        public const string RpsChooseOrder = "Battle/RpsChooseOrder";
        public const string BattleText = "Battle/BattleText";
        public const string BattleTextBlackStroke = "Battle/BattleTextBlackStroke";
        public const string ChooseGauntletBuff = "Battle/ChooseGauntletBuff";
        public const string ChooseRoguelikeBuff = "Battle/ChooseRoguelikeBuff";
        public const string InGameMenu = "Battle/InGameMenuPopup";
        public const string InGameFighterInfo = "Battle/InGameFighterInfo";
        public const string InGameRiddlerInfo = "Battle/InGameRiddlerInfo";
        public const string InGamePlayerCards = "Battle/InGamePlayerCards";
        public const string InGameHistory = "Battle/InGameHistory";
        public const string InGameSelectFighters = "Battle/InGameSelectFighters";
        public const string InGameSelectCards = "Battle/InGameSelectCards";
        public const string InGameShowCards = "Battle/InGameShowCards";
        public const string BattleTurn = "Battle/BattleTurn";
        public const string WaitForReady = "Battle/WaitForReady";
        public const string InGameChat = "Battle/InGameChat";
        public const string RiddleIntro = "Battle/RiddleIntro";
        public const string RiddleInfo = "Battle/RiddleInfo";
    }

    public static class Background
    {
        public const string DecoredPopupBG = "DecoredPopupBG";
    }

    /// <summary>
    /// Values share the stem "Guide/GuideDialog_" and mostly add the member's name, so Rune gives
    /// "Guide/GuideDialog_Rune". KavriSpiritBuff and PotentialPoint do not follow this: their
    /// endings are "Kavri_Spirit" and "Potential_Point".
    /// </summary>
    public static class Guide
    {
        public const string Mobu = "Guide/GuideDialog_Mobu";
        public const string PVP = "Guide/GuideDialog_PVP";
        public const string Rune = "Guide/GuideDialog_Rune";
        public const string Charm = "Guide/GuideDialog_Charm";
        public const string Craft = "Guide/GuideDialog_Craft";
        public const string Stamina = "Guide/GuideDialog_Stamina";
        public const string KavriSpiritBuff = "Guide/GuideDialog_Kavri_Spirit";
        public const string PotentialPoint = "Guide/GuideDialog_Potential_Point";
        public const string Gauntlet = "Guide/GuideDialog_Gauntlet";
        /// <summary>
        /// Shares its member name with Home.DailyRewards, which leads to "Home/DailyRewards"
        /// instead, so the class in front matters.
        /// </summary>
        public const string DailyRewards = "Guide/GuideDialog_DailyRewards";
    }
}
