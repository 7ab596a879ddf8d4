using System.Collections.Generic;
using System.Linq;

namespace Mobu.Tutorial;

/// <summary>One thing that a tutorial shows: where, what lies over the screen, and what ends it. Targets are paths of objects.</summary>
public class TutorialStep
{
    public int index;

    /// <summary>The screen on which it is shown.</summary>
    public string page;

    /// <summary>Only this screen ends it, and whatever else the player uses or opens meanwhile doesn't.</summary>
    public string leadsTo;
    public List<Script> preScripts = [];
    public List<Script> postScripts = [];
    public List<Script> updateScripts = [];
    public List<string> enablePermanents = [];
    public List<string> enables = [];
    public List<string> disables = [];

    /// <summary>What stands in the light. Using it ends the step.</summary>
    public List<string> highlights = [];
    public List<string> locks = [];
    public Pointer pointer;
    public List<Bubble> bubbles = [];
    public Ribbon ribbon;
    public List<FloatingText> texts = [];
    public List<DynamicImage> images;
    public bool transparent;
    public float alpha = .75f;

    /// <summary>A click anywhere ends it.</summary>
    public bool anywhere;
    public bool pause;
    public float delay;
    public float timeout;
    public bool require = true;

    /// <summary>Left out where nothing of what it lights is there, or can be used.</summary>
    public bool optional;

    /// <summary>What the steps before it have brought about. Where it isn't there, the player is asked for it once more.</summary>
    public string speaksOf;

    /// <summary>What it asks for can't be done again, so nobody is led back past it.</summary>
    public bool once;
    public bool isAddButton;
    public Position skip;
    public string storyId;
    public string tipTitle = "";
    public List<string> tips = [];
    public List<Arrow> arrows = [];
    public Battle battle;
    public ReplayBattle replay;

    /// <summary>In a battle: another screen ends it.</summary>
    public bool trackUI = true;

    public string tip2L => TutorialTexts.Fill(I2L.SafeGet(tipTitle, null, TutorialTexts.Postfix));

    public List<string> tips2L => tips.Select(tip => TutorialTexts.Find(tip, null)).ToList();
}

/// <summary>Calls "name(parameter)" on the target.</summary>
public class Script
{
    public string target;
    public string function;
    public float delay;
}

public enum ActionTiming
{
    none,
    before,
    after,
}

/// <summary>The moment of the battle at which a step is due. Negative numbers and missing names fit any.</summary>
public class Battle
{
    public int actionIndex = -1;
    public string actionName;
    public int turnNumber = -1;
    public int turnPlayerIndex = -1;
    public ActionTiming timing;

    /// <summary>The battle waits for the end of the step.</summary>
    public bool pause;
}

/// <summary>Up to which message a recorded battle goes on before and after the step.</summary>
public class ReplayBattle
{
    public int preMessageIndex = -1;
    public int postMessageIndex = -1;
}

internal static class TutorialTexts
{
    private const string Folder = "Tutorial/";

    public static string Postfix => Engine.Screen.IsPhone ? "mobile" : null;

    public static string Find(string key, string otherwise) => Fill(I2L.SafeGet(Folder + key, otherwise, Postfix));

    public static string Fill(string text) => Utils.FormatWithUserInfo(text);
}
