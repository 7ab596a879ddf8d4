/*
 * Takes over showing and hiding from bubbles that share a place. The bubbles go on deciding
 * CanShow in their own Update, but leave their visibility alone once SetGroup has given them a
 * group. A loop started on enabling collects those that can show, hides the rest and passes the
 * candidates to the handler. Handlers see just this short list, so their indices count candidates,
 * not the bubbles of the template.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu.Notice;

/// <summary>Chooses which of the bubbles at one place are seen.</summary>
public class NoticeBubbleGroup : Component, INoticeBubbleGroup
{
    private const float Interval = .05f;

    /// <summary>The first ones come first.</summary>
    [InTemplate] private List<NoticeBubble> _notices = [];

    /// <summary>A class of <see cref="NoticeBubbleGroupHandler"/>; without one all are shown.</summary>
    [InTemplate] private Type _handler;

    private NoticeBubbleGroupHandler _chooser;

    protected override void Created()
    {
        // The class needs a public constructor without parameters. One instance serves all rounds,
        // which lets SequenceBubble remember whose turn it is.
        _chooser = _handler == null ? null : (NoticeBubbleGroupHandler)Activator.CreateInstance(_handler);
        _notices.ForEach(static notice => notice.Hide());
    }

    protected override void Enabled()
    {
        _notices.ForEach(notice => notice.SetGroup(this));
        Run(Choose());
    }

    private IEnumerator Choose()
    {
        var candidates = new List<INoticeBubble>();
        while (true)
        {
            yield return new WaitSeconds(Interval);
            candidates.Clear();
            foreach (var notice in _notices)
            {
                if (notice.CanShow)
                {
                    candidates.Add(notice);
                }
                else
                {
                    notice.Hide();
                }
            }
            if (_chooser != null)
            {
                _chooser.Handle(candidates);
            }
            else
            {
                candidates.ForEach(static candidate => candidate.Show());
            }
        }
    }
}

/// <summary>A way to choose among bubbles that all have a reason.</summary>
public abstract class NoticeBubbleGroupHandler
{
    public abstract void Handle(List<INoticeBubble> bubbles);

    protected static void ShowOnly(List<INoticeBubble> bubbles, int shown)
    {
        for (var i = 0; i < bubbles.Count; i++)
        {
            if (i == shown)
            {
                bubbles[i].Show();
            }
            else
            {
                bubbles[i].Hide();
            }
        }
    }
}

/// <summary>
/// Candidates keep the order of the template, so index 0 is the earliest listed bubble that has a
/// reason.
/// </summary>
public class FirstBubble : NoticeBubbleGroupHandler
{
    public override void Handle(List<INoticeBubble> bubbles) => ShowOnly(bubbles, 0);
}

/// <summary>One after the other.</summary>
public class SequenceBubble : NoticeBubbleGroupHandler
{
    private const float Interval = 1;

    private int _index;
    private int _count;
    private double _tick;

    public override void Handle(List<INoticeBubble> bubbles)
    {
        // The turn passes when Interval is over, or at once when the number of candidates changes.
        // Until then nothing is touched and the shown bubble stays.
        if (bubbles.Count == 0 || Time.RealNow - _tick < Interval && bubbles.Count == _count)
        {
            return;
        }
        // With three candidates 1 is followed by 2 and then 0. The remainder also keeps the index
        // in range after the list has shrunk.
        _index = (_index + 1) % bubbles.Count;
        ShowOnly(bubbles, _index);
        (_tick, _count) = (Time.RealNow, bubbles.Count);
    }
}
