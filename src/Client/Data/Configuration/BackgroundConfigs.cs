/*
 * Holds the backgrounds and music of battles and of the home screen, with built-in defaults that
 * the game data can replace.
 */
using System.Collections.Generic;

namespace Mobu;

public sealed class BattleBGMusicConfig : ConfigData
{
    public string defaultBG = "battle-bg/arena";

    /// <summary>By game mode.</summary>
    public Dictionary<string, string> overrideBGs = [];
    public string defaultMusic = "music/pvp";
    public string bloodmoonMusic = "music/lunar_bloodmoon";
    public Dictionary<string, string> overrideMusics = [];

    /// <summary>
    /// A null mode is replaced before the lookup, since a null key would throw. A mode without an
    /// entry gets the default.
    /// </summary>
    public string GetBattleBG(string gameMode) => overrideBGs.GetValueOrDefault(gameMode ?? "", defaultBG);

    public string GetBattleMusic(string gameMode) => overrideMusics.GetValueOrDefault(gameMode ?? "", defaultMusic);
}

public sealed class HomeBGMusicConfig : ConfigData
{
    public string bg = "home-bg/entrance";
    public string music = "music/home";
}
