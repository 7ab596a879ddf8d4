using System.Collections.Generic;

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
}

/// <summary>Goes on at home.</summary>
public class NextTutorial
{
    public string tutorialId = "";
    public string unlockItemId = "";
}
