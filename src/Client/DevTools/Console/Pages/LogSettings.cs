/*
 * Sets one level for the battle channels and keeps it in the preferences. Restore applies the
 * saved level when the console is made, and a choice on the page saves and applies a new one.
 */
using System;
using System.Linq;
using Core;
using Engine;
using LogLevel = Core.LogLevel;

namespace Mobu;

/// <summary>From which level on battles write to the log.</summary>
public class LogSettings : ConsolePage
{
    private const string Key = "log_settings_battle";

    private static readonly string[] _channels = ["Battle", "WS", "AC"];

    public LogLevel battle { get; private set; }

    public override string Title => "Log Settings";

    public override void Restore()
    {
        // With nothing saved, the page shows the level of "AC", and no channel's level is changed.
        battle = VessaLogSettings.Instance.EnsureChannelSetting("AC").FilteredLogLevel;
        if (Preferences.Has(Key))
        {
            Set((LogLevel)Preferences.GetNumber(Key));
        }
    }

    /// <summary>
    /// The dropdown's position serves as the level in both directions, which needs LogLevel to
    /// count from 0 without gaps.
    /// </summary>
    public override void Build(ConsoleRows rows, LogConsole console) =>
        rows.AddChoice(nameof(battle), Enum.GetNames<LogLevel>(), (int)battle, level =>
        {
            Preferences.SetNumber(Key, level);
            Set((LogLevel)level);
        });

    private void Set(LogLevel level)
    {
        battle = level;
        foreach (var channel in _channels.Select(VessaLogSettings.Instance.EnsureChannelSetting))
        {
            channel.FilteredLogLevel = level;
        }
    }
}
