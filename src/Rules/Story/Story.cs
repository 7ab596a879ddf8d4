using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Collections;
using Plenk.State;

namespace Mobu.Rules;

/// <summary>Who watches a battle. The players are told only what they may know.</summary>
public enum Viewer { FirstPlayer, SecondPlayer, Spectator }

/// <summary>
/// Tells the players what happens, as trees of actions whose changes they replay. Whatever happens between
/// <see cref="Open"/> and a closing call becomes part of the action that the closing call tells.
/// </summary>
internal sealed partial class Story
{
    private static readonly Viewer[] viewers = Enum.GetValues<Viewer>();

    private readonly Battle battle;
    private readonly BattleChanges changes;

    /// <summary>What each viewer knew in the beginning, and what he knows now.</summary>
    private readonly BattleState[] starts, known;
    private readonly List<ActionMessage>[] messages = [[], [], []];

    /// <summary>What has been told of the actions that aren't over yet, the outermost first.</summary>
    private readonly Stack<Chapter> chapters = [];

    private BattleState State => changes.State;

    public BattleState Known(Viewer viewer) => known[(int)viewer];

    public BattleLog Recording(Viewer viewer) => new() { InitiateLog = starts[(int)viewer], ActionLogs = new(default, Messages(viewer)) };

    public IReadOnlyList<ActionMessage> Messages(Viewer viewer) => messages[(int)viewer];

    /// <summary>Lists of actions, or of what actions are made of, for each viewer.</summary>
    private sealed class Chapter
    {
        private readonly List<List<StateNode>>[] parts = [[[]], [[]], [[]]];

        public void Add(Viewer viewer, StateNode node) => parts[(int)viewer][^1].Add(node);

        public void NextPart()
        {
            foreach (var own in parts)
            {
                own.Add([]);
            }
        }

        public View For(Viewer viewer) => new(viewer, parts[(int)viewer]);
    }

    /// <summary>What one viewer is told of a chapter.</summary>
    private readonly record struct View(Viewer Viewer, List<List<StateNode>> Parts)
    {
        /// <summary>The first part, or a later one, as the list of an action.</summary>
        public Vector<Model.Action> this[int part] => Of<Model.Action>(part);

        public Vector<T> Of<T>(int part) => part < Parts.Count ? new(default, Parts[part].Cast<T>()) : new();

        public bool Sees(Side side) => Viewer == Viewer.Spectator || (int)Viewer == side.Index;
    }

    public void Open()
    {
        TellChanges();
        chapters.Push(new());
    }

    /// <summary>What follows belongs to the next list of the same action.</summary>
    public void Then()
    {
        TellChanges();
        chapters.Peek().NextPart();
    }

    /// <param name="tell">None where there is nothing to say.</param>
    private void Close(Func<View, Model.Action?> tell) => CloseWith(tell);

    /// <param name="tell">Gives an action, or what an action is made of.</param>
    private void CloseWith(Func<View, StateNode?> tell)
    {
        TellChanges();
        var chapter = chapters.Pop();
        foreach (var viewer in viewers)
        {
            if (tell(chapter.For(viewer)) is { } node)
            {
                chapters.Peek().Add(viewer, node);
            }
        }
    }

    /// <param name="onlyFor">Keeps changes of the open state from the other player.</param>
    private void TellChanges(Side? onlyFor = null)
    {
        if (changes.IsEmpty)
        {
            return;
        }
        foreach (var action in changes.Take())
        {
            foreach (var viewer in viewers)
            {
                uint? owner = action.PlayerSecretRawVariant?.PlayerIndex ?? (uint?)onlyFor?.Index;
                if (viewer != Viewer.Spectator && owner != null && owner != (uint)viewer)
                {
                    continue;
                }
                chapters.Peek().Add(viewer, action);
                Replay(action, ref known[(int)viewer]);
            }
        }
    }

    private static void Replay(Model.Action action, ref BattleState state)
    {
        if (action.PlayerSecretRawVariant is { } secret)
        {
            var own = state.PlayerSecrets[(int)secret.PlayerIndex];
            foreach (var entry in secret.Entries)
            {
                StateReplayer.Replay(ref own, entry);
            }
        }
        else
        {
            foreach (var entry in action.RawVariant!.Entries)
            {
                StateReplayer.Replay(ref state, entry);
            }
        }
    }

    /// <summary>Ends a message: everything since the last one.</summary>
    public void Publish()
    {
        TellTribute();
        TellRiddles();
        if (battle.Winner is { } winner && !State.Winner.IsSome)
        {
            Open();
            changes.Set(State, BattleState.WinnerField, (uint)winner);
            Close(view => new Model.Action.Endgame { Winner = (uint)winner, TheEndgame = view[0] });
        }
        TellChanges();
        var told = chapters.Pop();
        chapters.Push(new());
        foreach (var viewer in viewers)
        {
            var actions = told.For(viewer)[0];
            messages[(int)viewer].Add(new()
            {
                Index = (uint)messages[(int)viewer].Count,
                // Hints only count in messages that hold an action.
                Actions = actions.Count > 0 ? actions : [new Model.Action.CommonChange()],
                CardPlayHints = new(default, HintsFor(viewer)),
                TurnNumber = State.TurnNumber,
            });
        }
    }

    /// <summary>What a player may aim the cards of the hand at. Cards without a hint can't be played.</summary>
    public IEnumerable<CardPlayHint> HintsFor(Viewer viewer)
    {
        if (battle.IsBetweenTurns || battle.Winner != null || (int)viewer != battle.Active)
        {
            return [];
        }
        return battle.Sides[battle.Active].Piles[Pile.Hand].Where(battle.CanPlay).Select(card => card.Ability.Aim == Aim.None
            ? new CardPlayHint { CardId = card.Id }
            : new CardPlayHint
            {
                CardId = card.Id,
                TargetCandidates = new(default, battle.Targets(card).Select(fighter => (uint)fighter.Index)),
                NumOptions = 1u,
            });
    }
}
