using System.Collections.Generic;
using Newtonsoft.Json;
using Plenk.State;

namespace Mobu.Tutorial;

/// <summary>What is explained during a battle.</summary>
public class BattleTutorialConfig : TutorialConfig
{
    public string tutorialId;

    /// <summary>Earlier battles, whose tips can be looked up again.</summary>
    public List<string> unlockTipTutorials = [];
    public NextTutorial nextTutorial;
    public List<string> locks = [];
    public List<string> disables = [];

    /// <summary>Changes of a recording's first state.</summary>
    [JsonProperty(ItemConverterType = typeof(WireConverter<LogEntry>))]
    public List<LogEntry> preLogEntries = [];
    public List<InjectAction> injectActions = [];

    /// <summary>Something that happens besides what was recorded.</summary>
    public class InjectAction
    {
        public int messageIndex;
        public int actionIndex;

        [JsonConverter(typeof(WireConverter<BattleAction>))]
        public BattleAction action;
    }
}

/// <summary>Goes on at home.</summary>
public class NextTutorial
{
    public string tutorialId = "";
    public string unlockItemId = "";
}
