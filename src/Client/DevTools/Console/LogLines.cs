/*
 * Gathers log lines from all threads and shows the latest of them. Hear may run on any thread, so
 * it does no more than filter a line and queue it. Update moves queued lines into the list, drops
 * the oldest and rebuilds the view if something new has come.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using Core;
using Core.UIScrollView;
using Engine;
using LogLevel = Engine.LogLevel;

namespace Mobu;

/// <summary>The latest lines of the log. A click on one shows all of it.</summary>
public class LogLines : Component
{
    private const int Most = 1000;

    public ScrollView list;

    /// <summary>Lines without this text are left out.</summary>
    public string only = "";
    public Color warning;
    public Color error;

    /// <summary>Lines come from all threads.</summary>
    private readonly ConcurrentQueue<(LogLevel Level, string Text)> arriving = new();
    private readonly List<(LogLevel Level, string Text)> lines = [];
    /// <summary>
    /// Stays false while the view can't be drawn, so lines that came meanwhile appear once it runs
    /// again.
    /// </summary>
    private bool isShown;

    protected override void Created()
    {
        // The view gets this very list, so it must be changed in place and not replaced.
        list.DataSource = lines;
        list.FuncItemType = _ => "line";
        list.ActionItemDisplay = item =>
        {
            var (level, text) = lines[item.Index];
            var label = item.GetBelow<Label>();
            label.Text = text.Split('\n')[0];
            label.Color = level switch { LogLevel.Info => Color.White, LogLevel.Warning => warning, _ => error };
        };
        // Without a LogConsole on the same object a click does nothing.
        list.ActionItemSelection = item => Get<LogConsole>()?.Open(new TextPage("Log line", lines[item.Index].Text));
        EngineLog.Written += Hear;
        // The event would otherwise keep calling a component that is gone.
        WhenGone(() => EngineLog.Written -= Hear);
    }

    protected override void Update()
    {
        while (arriving.TryDequeue(out var line))
        {
            lines.Add(line);
            isShown = false;
        }
        // Drops from the front: of 1003 lines the first 3 go. With 400 the difference is negative,
        // and Max makes it 0, so nothing is removed.
        lines.RemoveRange(0, Math.Max(0, lines.Count - Most));
        if (isShown || !list.IsRunning || list.ScrollRect == null)
        {
            return;
        }
        // Who reads older lines is not torn away from them.
        var isAtEnd = list.ScrollRect.VerticalPosition < .01f || list.ActiveItems.Count == 0;
        // Whether the reader was at the end is found out before this, because new rows can shift
        // the position.
        list.Rebuild(RebuildType.All);
        if (isAtEnd)
        {
            list.ScrollRect.VerticalPosition = 0;
        }
        isShown = true;
    }

    private void Hear(LogLevel level, string text)
    {
        // Compares letter by letter, so upper and lower case count as different.
        if (text.Contains(only, StringComparison.Ordinal))
        {
            arriving.Enqueue((level, text));
        }
    }
}
