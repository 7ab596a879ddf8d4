/*
 * Supplies the default settings of a battle: what it shows, its layout, its timing and the limits
 * for the opening choice. Env holds one instance of Battle, BattleSpeed, GameLogic and RPSConfig,
 * while SurrenderWarning and Battlefield hang on Battle, and the card timings on BattleSpeed. The
 * classes hold data without logic, and the initialisers are what applies when the configuration
 * leaves a field out. A field without an initialiser starts as false or 0.
 */
using System.Collections.Generic;
using Tovren.State;

namespace Mobu;

public sealed partial class Env
{
    /// <summary>What a battle shows and allows.</summary>
    public sealed class Battle
    {
        public float handPaddingStep = 8.5f;
        public bool showWaitReady = true;
        public int waitReadyTimeout = 60;
        public int waitReadyDelay = 2;
        public bool showRuneAsStatus = true;
        public bool showAllSoloRunes;
        public string solo = "Solo";
        public bool soloUseMasterId = true;

        /// <summary>-1 shows the points themselves, 0 nothing.</summary>
        public int starPerPoint = 10;
        public List<DynamicActionInfo> dynamicActions = [];
        public int turnsPerRound = 2;
        public bool shortcutKeys = true;
        public bool chatEnable;
        public bool rpsName = true;
        public bool stopCoroutine = true;
        public bool showSuggestionImproveTeam;
        public bool enableAttributeVFX = true;
        public bool enableShowNoticeLiveView;
        public bool showShareLiveViewButton;
        public bool fixZP1906 = true;
        public bool enableSortKeepCardsFollowHand = true;
        public bool useNewPointerLogic = true;
        /// <summary>
        /// Json.NET by default adds to a list that is already filled. Configured names then join
        /// these four instead of replacing them, unless the field is marked with
        /// ObjectCreationHandling.Replace.
        /// </summary>
        public List<string> blitzStatuses = ["HeatWave", "BeachBall", "CoolRain", "SummerBreeze"];
        public List<string> particles = ["WindlinesStormy"];
        public bool whpEnable = true;
        public List<string> whpIgnoreBattleTypes = ["sandbox"];
        public bool whpShowNumber;
        /// <summary>
        /// Enum members, unlike the plain strings of the lists above: a name that LiveMode lacks is
        /// an error for Json.NET by default, while a misspelt string is read without complaint.
        /// </summary>
        public List<LiveMode> whpLiveModes = [LiveMode.Live, LiveMode.LiveView, LiveMode.Replay];
        /// <summary>
        /// Created here so that it is not null when the configuration is silent. Json.NET by
        /// default fills the existing object, so setting turnNo alone keeps teamHp at 0.25.
        /// </summary>
        public SurrenderWarning surrenderWarning = new();
        public Battlefield battlefield = new();
    }

    /// <summary>When giving up warns that the rewards are lost.</summary>
    public sealed class SurrenderWarning
    {
        public List<string> ignoreModes = ["tutorial_pve", "pve"];
        public float teamHp = 0.25f;
        public int turnNo = 10;
        public int playedCardNo = 5;
        public bool vsBot = true;
        public bool alwaysWarn;
    }

    public sealed class Battlefield
    {
        public int offsetY;
        public int teamSpace = 236;
        public int paddingY = 75;
        public int paddingX = 78;
    }

    /// <summary>How long things take in a battle, in seconds.</summary>
    public sealed class BattleSpeed
    {
        public bool useScaledTime = true;
        public float meleeDistance = 1.9f;
        public float fighterMove = 0.75f;
        public float liveActionDelay = 1;
        public float replayActionDelay = 1.8f;
        public float cardDrawMin = 0.15f;
        public float cardPlayMin = 0.5f;
        public float newCardDuration = 0.25f;
        public float bloodmoonDuration = 0.25f;
        /// <summary>
        /// These two groups are objects of their own, so in the configuration their times stand one
        /// level deeper, as cardAddition.delayToHand.
        /// </summary>
        public CardAddition cardAddition = new();
        public DestroyCard destroyCard = new();
        public float enegyGain = 0.85f;
        public float pileMove = 0.75f;
        public float powerCastWait = 0.6f;
        public float skillCastWait = 0.6f;
        public float endturnWait = 0.5f;

        public sealed class CardAddition
        {
            public float delayToHand = 0.2f;
            public float delayToOther = 1.6f;
            public float moveToCenter = 0.3f;
            public float idleInCenter = 1;
            public float moveToHide = 1.5f;
        }

        public sealed class DestroyCard
        {
            public float waitDrawCardToHand = 0.5f;
            public float waitParticle = 0.2f;
        }
    }

    /// <summary>Which attacks are shown hit by hit.</summary>
    public sealed class GameLogic
    {
        public List<string> sequencyActionCards = ["bird-horn-10"];
        public List<string> sequencySlowActions = ["CardMove", "CardAddition", "Summoning"];
        public int sequencySlowActionsMin = 3;
    }

    /// <summary>The seconds to choose a hand sign, and then who begins.</summary>
    public sealed class RPSConfig
    {
        /// <summary>
        /// The defaults allow 3 + 8 = 11 seconds for the two choices together.
        /// </summary>
        public int timeoutSelectRps = 3;
        public int timeoutSelectOrder = 8;
    }
}
