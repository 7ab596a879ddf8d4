using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A text under a caret. It moves, deletes and counts by whole characters, however many parts they have.</summary>
internal sealed class TextEditor
{
    private const int LongestHistory = 200;

    private enum Edit { None, Typing, Deleting, Other }

    private readonly record struct State(string Text, int Anchor, int Caret);

    private readonly List<State> undo = [];
    private readonly List<State> redo = [];
    private Edit last;

    public string Text { get; private set; } = "";

    /// <summary>Where the selection began.</summary>
    public int Anchor { get; private set; }

    public int Caret { get; private set; }

    /// <summary>Longest length; 0 is no limit.</summary>
    public int Limit { get; set; }

    public bool HasLines { get; set; }

    public bool OnlyDigits { get; set; }

    public int SelectionStart => Math.Min(Anchor, Caret);

    public int SelectionEnd => Math.Max(Anchor, Caret);

    public bool HasSelection => Anchor != Caret;

    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>Takes another text; limits hold only for what is typed. The caret stays as far as it can.</summary>
    public bool Reset(string text)
    {
        text = Clean(text, typed: false);
        if (text == Text)
        {
            return false;
        }
        Text = text;
        Anchor = Snap(Anchor);
        Caret = Snap(Caret);
        undo.Clear();
        redo.Clear();
        last = Edit.None;
        return true;
    }

    public void Type(string text) => Replace(SelectionStart, SelectionEnd, Clean(text, typed: true), text.Length > 2 ? Edit.Other : Edit.Typing);

    public void Delete(int to)
    {
        if (HasSelection)
        {
            Replace(SelectionStart, SelectionEnd, "", Edit.Other);
        }
        else
        {
            Replace(Math.Min(Caret, to), Math.Max(Caret, to), "", Edit.Deleting);
        }
    }

    /// <param name="select">Keep the selection's other end where it is.</param>
    public void Move(int to, bool select)
    {
        Caret = Snap(to);
        if (!select)
        {
            Anchor = Caret;
        }
        last = Edit.None;
    }

    public void Select(int from, int to)
    {
        Move(from, select: false);
        Move(to, select: true);
    }

    public void Undo() => Travel(undo, redo);

    public void Redo() => Travel(redo, undo);

    public int Next(int at) => at >= Text.Length ? Text.Length : at + StringInfo.GetNextTextElementLength(Text, at);

    public int Previous(int at)
    {
        int before = 0;
        for (int i = 0; i < at; i = Next(i))
        {
            before = i;
        }
        return before;
    }

    /// <summary>The end of the word that lies behind a place.</summary>
    public int NextWord(int at)
    {
        while (at < Text.Length && !IsWord(at))
        {
            at = Next(at);
        }
        while (at < Text.Length && IsWord(at))
        {
            at = Next(at);
        }
        return at;
    }

    public int PreviousWord(int at)
    {
        while (at > 0 && !IsWord(Previous(at)))
        {
            at = Previous(at);
        }
        while (at > 0 && IsWord(Previous(at)))
        {
            at = Previous(at);
        }
        return at;
    }

    /// <summary>How many whole characters stand before a place.</summary>
    public int CountBefore(int at)
    {
        int count = 0;
        for (int i = 0; i < at; i = Next(i))
        {
            count++;
        }
        return count;
    }

    private bool IsWord(int at) => Rune.TryGetRuneAt(Text, at, out var rune) && (Rune.IsLetterOrDigit(rune) || rune.Value == '_');

    /// <summary>The nearest place before that is not inside of a character.</summary>
    private int Snap(int at) => at >= Text.Length ? Text.Length : at <= 0 ? 0 : Previous(at + 1);

    private void Replace(int from, int to, string with, Edit kind)
    {
        if (Limit > 0)
        {
            with = Shorten(with, Limit - (Text.Length - (to - from)));
        }
        if (from == to && with.Length == 0)
        {
            return;
        }
        // Letters typed in one go are taken back in one go.
        if (kind != last || kind == Edit.Other)
        {
            undo.Add(new(Text, Anchor, Caret));
        }
        if (undo.Count > LongestHistory)
        {
            undo.RemoveAt(0);
        }
        redo.Clear();
        last = with == " " ? Edit.None : kind;
        Text = Text[..from] + with + Text[to..];
        Anchor = Caret = from + with.Length;
    }

    private void Travel(List<State> from, List<State> to)
    {
        if (from.Count == 0)
        {
            return;
        }
        to.Add(new(Text, Anchor, Caret));
        (Text, Anchor, Caret) = from[^1];
        from.RemoveAt(from.Count - 1);
        last = Edit.None;
    }

    private string Clean(string text, bool typed)
    {
        var clean = new StringBuilder();
        foreach (var rune in text.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (rune.Value == '\n')
            {
                clean.Append(HasLines || !typed ? '\n' : ' ');
            }
            else if (rune != Rune.ReplacementChar && !Rune.IsControl(rune) && (!typed || !OnlyDigits || rune.Value is >= '0' and <= '9'))
            {
                clean.Append(rune);
            }
        }
        // Accents that come as characters of their own would count against the limit.
        return clean.ToString().Normalize();
    }

    private static string Shorten(string text, int length)
    {
        int end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) is var next && next <= length)
        {
            end = next;
        }
        return text[..end];
    }
}
