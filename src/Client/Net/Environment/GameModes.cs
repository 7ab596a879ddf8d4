using System.Collections.Generic;

namespace Mobu;

/// <summary>The rules of a game mode.</summary>
public sealed class GameMode
{
    public string analyticEvent = "QueueMode";

    /// <summary>What the server calls the mode.</summary>
    public string stateMode;

    /// <summary>The message that starts such a battle.</summary>
    public string startMessage;
    public bool checkGiftedMobu = true;
    public bool checkDelegatingMobu = true;
    public bool CheckExceedMaxMorphMobu = true;
    public bool sandboxUI;
    public List<string> battleTypes = [];

    /// <summary>The seconds at which the clock of the turn gets urgent.</summary>
    public int alertBelow = 10;
}

/// <summary>The button of a game mode. Times are Unix seconds.</summary>
public sealed class GameModeVisual
{
    public string gameMode;
    public string title;
    public string description;
    public string icon;
    public string subIcon;
    public long startTime;

    /// <summary>Below 0 for no end.</summary>
    public long endTime = -1;

    /// <summary>The text of the button that plays once more; none without a text.</summary>
    public string nextMatch;

    /// <summary>How fast its battles run.</summary>
    public float timeScale = 1;

    /// <summary>The place among the buttons; below 0 keeps that of the scene.</summary>
    public int order = -1;

    public bool ShouldShowButton()
    {
        var now = Engine.Time.UtcNow.ToUnixTimeS();
        return now >= startTime && (endTime < 0 || now < endTime);
    }
}

internal static class GameModes
{
    private const float Brisk = 1.55f;

    /// <summary>A battle belongs to the first mode that has its type, else to the first of all.</summary>
    public static Dictionary<string, GameMode> Rules()
    {
        var modes = new Dictionary<string, GameMode>();

        GameMode Add(string mode, string startMessage, params string[] battleTypes) =>
            modes[mode] = new GameMode { stateMode = mode, startMessage = startMessage, battleTypes = [.. battleTypes] };

        Add("gauntlet", "start_gauntlet", "gauntlet");
        Add("pve", "start_pve", "pve");
        Add("challenge", "start_challenge", "pvp", "challenge_pvp").checkGiftedMobu = false;
        Add("practice", "start_practice_pvp", "practice_pvp", "practice_pvb").checkGiftedMobu = false;
        Add("ranked", "start_ranked_pvp", "ranked_pvp", "ranked_pvb");
        Add("pvpTutorial", "start_tutorial_pvp", "tutorial_pvp", "tutorial_pve");
        Add("tutorial", "start_tutorial_pvp", "tutorial_pvp", "tutorial_pve", "tutorial_replay_1", "tutorial_replay_2", "tutorial_replay_3", "tutorial_replay_4");
        Add("tournament", "start_tournament", "tournament");
        Add("haunted", "start_haunted", "haunted").analyticEvent = "QueueHaunted";
        var blitz = Add("blitz", "start_blitz_pvp", "blitz_pvp", "blitz_pvb");
        blitz.analyticEvent = "QueueBlitz";
        blitz.alertBelow = 5;
        var sandbox = Add("sandbox", "start_sandbox", "sandbox");
        sandbox.analyticEvent = "queue_sandbox";
        sandbox.checkGiftedMobu = false;
        sandbox.sandboxUI = true;
        sandbox.alertBelow = 5;
        return modes;
    }

    public static Dictionary<string, GameModeVisual> Buttons() => new()
    {
        ["pve"] = new() { timeScale = Brisk },
        ["gauntlet"] = new() { gameMode = "gauntlet", title = "gauntlet_mode", timeScale = Brisk, icon = "general/icon_gauntlet.png" },
        ["challenge"] = new() { gameMode = "challenge", timeScale = Brisk },
        ["practice"] = new() { gameMode = "practice", nextMatch = "next_match", timeScale = Brisk },
        ["ranked"] = new() { gameMode = "ranked", nextMatch = "next_match", timeScale = Brisk },
        ["blitz"] = new()
        {
            gameMode = "blitz",
            title = "blitz_mode",
            description = "blitz_mode_hint",
            startTime = -2,
            timeScale = 1.75f,
            icon = "general/icon_arcade.png",
            nextMatch = "next_match",
        },
    };
}
