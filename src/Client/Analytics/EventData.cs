/*
 * Defines the shapes of the data that events carry. Field names, and the member names of the
 * anonymous objects, become the JSON keys as they stand, so renaming one changes what the
 * collector receives. The subclasses fix the action and properties of particular events, and
 * wallet addresses pass through Wallets.Shown on their way in.
 */
namespace Analytic
{
    /// <summary>Who the player is.</summary>
    public class IdentifyEventData
    {
        public object user_properties;
    }

    /// <summary>What the player sees.</summary>
    public class ScreenEventData
    {
        public string screen;
        public object screen_properties;
    }

    /// <summary>What the player does.</summary>
    public class TrackEventData
    {
        public string action;
        public object action_properties;
    }
}

namespace Mobu
{
    /// <summary>
    /// Written by name into requests and the stored queue. Renaming a member makes a file that
    /// holds the old name fail to load, and its events are lost.
    /// </summary>
    public enum EventTypes
    {
        unknown,
        identify,
        screen,
        track,
    }

    public static class AnalyticEnums
    {
        public enum ETutorialAction
        {
            show,
            play,
            skip,
        }

        /// <summary>
        /// Put into the properties as an enum, which Json.NET by default writes as a number: start
        /// is 0, end is 1. The order therefore matters.
        /// </summary>
        public enum EStageStatus
        {
            start,
            end,
        }
    }
}

namespace Mobu.Analytic
{
    using global::Analytic;

    public class AnalyticEventDataMatchStart : TrackEventData
    {
        public AnalyticEventDataMatchStart(string mode) => (action, action_properties) = ("match_start", new { mode });
    }

    public class AnalyticEventDataOpponentInfo : TrackEventData
    {
        public AnalyticEventDataOpponentInfo(string position) => (action, action_properties) = ("opponent_info", new { position });
    }

    public class AnalyticEventDataStage : TrackEventData
    {
        public AnalyticEventDataStage(int index, AnalyticEnums.EStageStatus status) => (action, action_properties) = ("data_stage", new { index, status });
    }

    public class AnalyticEventDataTutorial : TrackEventData
    {
        /// <summary>
        /// The parameter hides the field of the same name, hence "this". ToString records the
        /// action as text, such as "skip", unlike the stage status.
        /// </summary>
        public AnalyticEventDataTutorial(string tutorial_id, AnalyticEnums.ETutorialAction action) =>
            (this.action, action_properties) = (action.ToString(), new { tutorial_id });
    }

    public class ABTestingEventData : TrackEventData
    {
        /// <summary>
        /// Feature and scenario are part of the action itself, so action_properties stays null.
        /// </summary>
        public ABTestingEventData(string feature, string scenarioId) => action = $"abtest::{feature}::{scenarioId}";
    }

    public class MobuSyncEventData : TrackEventData
    {
        public MobuSyncEventData(string address) => (action, action_properties) = ("mobu_sync", new { kavri_address = Wallets.Shown(address) });
    }

    public class UserLoginEventData : IdentifyEventData
    {
        public UserLoginEventData(UserLoginSignal login) =>
            user_properties = new { kavri_address = Wallets.Shown(login.kavriAddress), login.language, login.quality, login.avatar, login.border };
    }

    /// <summary>
    /// Whether an address is hashed is decided by the settings at the moment the event is made;
    /// events already queued keep the form they have. The salt belongs to the result, so changing
    /// it gives the same wallet a different text from then on.
    /// </summary>
    internal static class Wallets
    {
        /// <summary>The address, or what can't be turned back into it.</summary>
        public static string Shown(string address) =>
            HttpConstants.Current.analytic.hashAddress ? address.sha256WithSalt(ServiceSettings.Current["analytics.dataSalt"]) : address;
    }
}
