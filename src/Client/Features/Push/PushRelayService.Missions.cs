/*
 * Applies news of quests to the stored missions. MissionUpdated reads the outer record, whose
 * context decides how the inner payload is read: as progress of known quests or as quests to add.
 * Both ways change the mission in place and then emit MissionDataUpdated with its id, which is how
 * the rest of the program learns of it.
 */
using System.Collections.Generic;
using Core;
using Mobu.Toast.Tovren;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>Quests go on while the player does something else.</summary>
public sealed partial class PushRelayService
{
    public class PushRelayMission
    {
        public string context;
        public JObject payload;

        public class MissionUpdate
        {
            /// <summary>By quest, such as "daily_1".</summary>
            public Dictionary<string, int> questProgress = [];
        }

        public class NewMission
        {
            public string missionID;
            public List<Mission.Quest> quests = [];
        }
    }

    private static void MissionUpdated(PushRelayMessage message)
    {
        var update = ReadPayload<PushRelayMission>(message.payload);
        // An unreadable payload gives a null context, which matches no case.
        switch (update?.context)
        {
            case "completed_quest":
                MissionUpdateQuest(ReadPayload<PushRelayMission.MissionUpdate>(update.payload));
                break;
            case "new_quest":
                MissionNewQuest(ReadPayload<PushRelayMission.NewMission>(update.payload));
                break;
        }
    }

    private static void MissionUpdateQuest(PushRelayMission.MissionUpdate update)
    {
        foreach (var (questId, progress) in update?.questProgress ?? [])
        {
            // The id must have exactly two parts: "daily_1" belongs to mission "daily", while
            // "daily_1_2" is skipped. UpdateProgress stands last because it changes the quest, and
            // its result decides whether there is anything to tell.
            if (progress > 0
                && questId.Split('_') is [var missionId, _]
                && Locators.DataSystem.Get<UserMissionData>().Get(missionId)?.GetQuest(questId) is { } quest
                && quest.UpdateProgress(progress))
            {
                SignalHub.Emit(new MissionDataUpdated { missionId = missionId });
                // The name is a template: "Win {quantity} battles" with a total of 3 reads "Win 3
                // battles". A quest without a name is updated without a toast.
                if (quest.Name is { Length: > 0 } name)
                {
                    // During a battle the server is ahead of what the player sees.
                    AtHome(() => PlayerNotices.Tell(new SimpleToast(ToastSeconds, name.Replace("{quantity}", $"{quest.total}"))));
                }
            }
        }
    }

    private static void MissionNewQuest(PushRelayMission.NewMission update)
    {
        if (update?.quests == null || Locators.DataSystem.Get<UserMissionData>().Get(update.missionID) is not { } mission)
        {
            return;
        }
        // Some may have come already, when the missions were loaded.
        update.quests.RemoveAll(quest => mission.GetQuest(quest?.questID) != null);
        (mission.quests ??= []).AddRange(update.quests);
        // New quests were added at the end, so the order is restored before listeners hear of the
        // change.
        mission.SortQuestsAndMilestones();
        SignalHub.Emit(new MissionDataUpdated { missionId = mission.id });
    }
}
