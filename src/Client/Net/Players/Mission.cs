/*
 * Holds missions with their quests and milestones, works out what can be claimed, and swaps a
 * changed mission into the player's list. No state is stored: Quest.State compares progress with
 * total, GetState compares the mission's points with the milestone's, and the HasAnyClaimable
 * methods look for Completed among the results. UserMissionData.Replace sorts the incoming mission
 * before it takes the old one's place, then announces it with MissionDataUpdated.
 */
using System;
using System.Collections.Generic;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A set of quests. Their points lead to milestones.</summary>
public class Mission : IIdentifiable
{
    /// <summary>
    /// The order of the values matters, because SortQuestsAndMilestones sorts by them: Completed
    /// (0), InProgress (1), Claimed (2).
    /// </summary>
    public enum State
    {
        /// <summary>Its reward waits.</summary>
        Completed,
        InProgress,
        Claimed,
    }

    public string id;
    public string name;
    public string description;

    /// <summary>What the player has collected.</summary>
    public int point;
    public int displayOrder;

    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime startTime;

    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endTime;
    public List<Quest> quests;
    public List<Milestone> milestones;

    public string Id => id;

    /// <summary>
    /// The claimed flag wins over the points. With 50 points, an unclaimed milestone at 50 is
    /// Completed and one at 60 is InProgress.
    /// </summary>
    public State GetState(Milestone milestone) =>
        milestone.isClaimed ? State.Claimed : point < milestone.point ? State.InProgress : State.Completed;

    public Quest GetQuest(string questId) => quests?.Find(quest => quest.questID == questId);

    public bool HasAnyClaimableMissionRewards() => quests?.Exists(quest => quest.State == State.Completed) == true;

    public bool HasAnyClaimableMilestoneRewards() => milestones?.Exists(milestone => GetState(milestone) == State.Completed) == true;

    public bool HasAnyClaimableRewards() => HasAnyClaimableMissionRewards() || HasAnyClaimableMilestoneRewards();

    /// <summary>What can be claimed comes first.</summary>
    public void SortQuestsAndMilestones()
    {
        // Null entries must go first, since the numbering and the comparison below read members of
        // each entry.
        quests?.RemoveAll(quest => quest == null);
        milestones?.RemoveAll(milestone => milestone == null);
        // The index is the place in the list as received, because milestones are not sorted here.
        // Without a list the comparison with null is false and the loop doesn't run.
        for (var i = 0; i < milestones?.Count; i++)
        {
            milestones[i].index = i;
        }
        // State decides before displayOrder, so a Completed quest with order 9 stands before an
        // InProgress one with order 1.
        quests?.Sort((one, other) => (one.State, one.displayOrder).CompareTo((other.State, other.displayOrder)));
    }

    public class Quest : IItemPackRef
    {
        /// <summary>Names its texts too.</summary>
        public string questID;

        [JsonProperty("maxCompletion")]
        public int total;

        [JsonProperty("count")]
        public int progress;
        public int point;
        public string reward;
        public bool isClaimed;
        public int displayOrder;

        [JsonProperty("isBonusQuest")]
        public bool isBonus;

        [JsonConverter(typeof(UTCDateTimeConverter))]
        public DateTime endTime;

        /// <summary>Where its button leads.</summary>
        public string action;

        public string ItemPackId => reward;

        /// <summary>
        /// With a total of 3, progress 2 is InProgress and 3 is Completed; a total of 0 is
        /// Completed from the start.
        /// </summary>
        public State State => isClaimed ? State.Claimed : progress < total ? State.InProgress : State.Completed;

        public string Name => I2L.SafeGet("Mission/mission_name_" + questID);

        public string Desc => I2L.SafeGet("Mission/mission_desc_" + questID);

        /// <returns>Whether this completed it.</returns>
        public bool UpdateProgress(int value)
        {
            // State follows from progress, so it has to be read before the new value is set. With
            // a total of 3, going from 2 to 3 returns true, and from 3 to 4 false.
            var wasOpen = State == State.InProgress;
            progress = value;
            return wasOpen && State == State.Completed;
        }
    }

    public class Milestone : IItemPackRef
    {
        public int index;
        public int point;
        public string reward;
        public string boxImage;
        public bool isClaimed;

        public string ItemPackId => reward;
    }
}

public class UserMissionData : DataDict<Mission>
{
    /// <summary>Takes the place of the mission with the same id.</summary>
    public void Replace(Mission mission)
    {
        // A null mission or an unknown id changes nothing and sends no signal; missions are
        // replaced here, not added.
        var index = mission == null ? -1 : FindIndex(known => known.id == mission.id);
        if (index < 0)
        {
            return;
        }
        mission.SortQuestsAndMilestones();
        _items[index] = mission;
        UpdateDict();
        SignalHub.Emit(new MissionDataUpdated { missionId = mission.id });
    }

    public bool AnyExpireMission() => Find(mission => mission.endTime < Time.UtcNow) != null;
}
