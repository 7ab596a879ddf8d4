/*
 * Translates a StateEdit into a list of delayed changes and runs them within a single battle.Edit.
 * The Read methods check each part and add to the list without touching the battle; one refusal
 * makes TryEdit return false before anything runs. Changes run in the order of reading: turn, draw
 * pile, players, secrets, cards, statuses, fighters. Checks see the battle as it is before the
 * edit, so a fighter summoned by an edit can't yet be named elsewhere in it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;
using Mobu.Rules.Model;
using Action = System.Action;
using Status = Mobu.Rules.Status;

namespace Mobu.Server;

/// <summary>Turns the wishes of a developer into changes of a battle. They are made together, or none of them is.</summary>
internal sealed class BattleEditor
{
    /// <summary>Places on each side.</summary>
    private const int places = 6;

    private readonly Battle battle;
    private readonly BattleTables tables;
    private readonly BattleState known;
    private readonly List<Action> changes = [];

    private BattleEditor(Battle battle, BattleTables tables) => (this.battle, this.tables, known) = (battle, tables, battle.Known(Viewer.Spectator));

    /// <returns>Whether all of it made sense.</returns>
    public static bool TryEdit(Battle battle, BattleTables tables, StateEdit edit)
    {
        var editor = new BattleEditor(battle, tables);
        // A decided battle takes no more changes. When Read refuses, what it has collected so far
        // is dropped with the editor.
        if (battle.Winner != null || !editor.Read(edit))
        {
            return false;
        }
        battle.Edit(() => editor.changes.ForEach(change => change()));
        return true;
    }

    private bool Read(StateEdit edit)
    {
        if (edit.TurnNumber is { } turn)
        {
            changes.Add(() => battle.GoToTurn(turn));
        }
        if (edit.DrawOrders is { } order)
        {
            changes.Add(() => battle.OrderDrawPile(order));
        }
        // A missing list counts as accepted. The first refusal skips all that follows.
        return (edit.Players ?? []).TrueForAll(Read)
            && (edit.PlayerSecrets ?? []).TrueForAll(Read)
            && (edit.Cards ?? []).TrueForAll(Read)
            && (edit.Statuses ?? []).TrueForAll(status => Read(status))
            && (edit.Fighters ?? []).TrueForAll(Read);
    }

    private bool Read(PlayerEdit edit)
    {
        int side = edit.PlayerIndex;
        if (!IsSide(side))
        {
            return false;
        }
        var now = known.Players[side];
        if (edit.Energy is { } energy)
        {
            changes.Add(() => battle.SetEnergy(side, energy));
        }
        // The whole player is sent, and what he gets each turn only stops growing when somebody has changed it.
        if (edit.EnergyPerTurn is { } gain && gain != now.EnergyPerTurn)
        {
            changes.Add(() => battle.SetEnergyPerTurn(side, gain));
        }
        if (edit.CardDrawPerTurn is { } draws && draws != now.CardDrawPerTurn)
        {
            changes.Add(() => battle.SetDrawsPerTurn(side, draws));
        }
        // A missing half is filled in from the known state: with 2 of 5 remnants known, an edit
        // that only sets the maximum to 6 gives (2, 6), and both are set.
        if ((edit.Remnants ?? now.Remnants, edit.MaxRemnants ?? now.MaxRemnants) is var (remnants, most) && (remnants, most) != (now.Remnants, now.MaxRemnants))
        {
            changes.Add(() => battle.SetRemnants(side, remnants, most));
        }
        if (edit.FreeLunarTribute is { } free)
        {
            // The number serves as a switch: anything above 0 turns it on, 0 turns it off.
            changes.Add(() => battle.SetFreeTribute(side, free > 0));
        }
        Arrange(side, Pile.Discard, edit.DiscardPile);
        Arrange(side, Pile.Banished, edit.BanishPile);
        Arrange(side, Pile.Powers, edit.TransformPile);
        return true;
    }

    private bool Read(SecretEdit edit)
    {
        // The side is checked only in the last line. Changes noted for a wrong side never run,
        // since the refusal discards them.
        int side = edit.PlayerIndex;
        Arrange(side, Pile.Draw, edit.DrawPile);
        // The hand is put together from the player's own list and then those of his fighters, in
        // that order.
        Arrange(side, Pile.Hand, [.. edit.CardsInHand ?? [], .. (edit.FighterSecrets ?? []).SelectMany(hand => hand.CardsInHand ?? [])]);
        Arrange(side, Pile.Discard, edit.DiscardPile);
        Arrange(side, Pile.Banished, edit.BanishPile);
        Arrange(side, Pile.Secrets, edit.RemovalPile);
        return IsSide(side) && (edit.Statuses ?? []).TrueForAll(status => Read(status, knownTo: side));
    }

    private void Arrange(int side, Pile pile, List<uint>? cards)
    {
        // A missing or empty list leaves the pile as it is, so an edit can't empty a pile this
        // way.
        if (cards is { Count: > 0 })
        {
            changes.Add(() => battle.Arrange(side, pile, cards));
        }
    }

    private bool Read(FighterEdit edit)
    {
        // An edit without an index asks for a new fighter; with one, it must name a living
        // fighter.
        if (edit.FighterIndex is not { } fighter)
        {
            return ReadNewcomer(edit);
        }
        if (!IsFighter(fighter))
        {
            return false;
        }
        changes.Add(() =>
        {
            // Read when the change runs and not before, so missing values keep what earlier
            // changes of the same edit have left.
            var now = battle.Fighters[fighter];
            battle.SetShield(fighter, edit.Shield ?? now.Shield);
            battle.SetHealth(fighter, edit.Hp ?? now.Health, edit.MaxHp ?? now.MaxHealth);
        });
        return true;
    }

    private bool ReadNewcomer(FighterEdit edit)
    {
        // Side, a position from 0 to 5, a summonable code and health above 0 are required. Missing
        // maximum health equals the health, and a missing shield is 0.
        if (edit is not { PlayerIndex: { } side, Position: >= 0 and < places and var position, FighterCode: { } code, Hp: > 0 and var health } || !IsSide(side) || !tables.Summons.Contains(code))
        {
            return false;
        }
        changes.Add(() => battle.Summon(side, position, code, edit.CharacterClass ?? "", health, edit.MaxHp ?? health, edit.Shield ?? 0));
        return true;
    }

    /// <param name="knownTo">The only player who hears of it.</param>
    private bool Read(StatusEdit edit, int? knownTo = null)
    {
        // A status that is already known by its id keeps its own code, whatever the edit says; the
        // edit's code counts only for a new one. IsDefined is needed because TryParse also accepts
        // bare numbers.
        var now = known.Statuses.Concat(known.PlayerSecrets.SelectMany(secret => secret.Statuses)).FirstOrDefault(status => status.Info.Id == edit.StatusId);
        if (!Enum.TryParse<Status>(now?.Info.CodeString ?? edit.Info?.StatusCode, out var status) || !Enum.IsDefined(status))
        {
            return false;
        }
        var before = now?.AffectedFighterIndices.Select(index => (int)index).ToList() ?? [];
        // Fighters can be named singly or through their side, which stands for its living ones;
        // Distinct keeps a fighter named both ways from being set twice.
        var after = (edit.AffectedFighterIndices ?? []).Concat((edit.AffectedPlayerIndices ?? []).SelectMany(FightersOf)).Distinct().ToList();
        // Naming nobody means the fighters who have it already, so a status is taken away with 0
        // stacks and not with an empty list.
        if (after.Count == 0)
        {
            after = before;
        }
        // Missing stacks count as 1, and a maximum that is missing or 0 sets no limit: 5 stacks
        // with a maximum of 3 give 3.
        int stacks = Math.Min(edit.Stacks ?? 1, edit.MaxStacks is > 0 and var most ? most : int.MaxValue);
        // A timed status is measured by its duration if one is given, otherwise by its stacks.
        int amount = status.IsTimed() && edit.Duration != null ? edit.Duration.Count : stacks;
        // Who is no longer named loses the status: going from fighters 1 and 2 to 2 and 3 sets 1
        // to 0, then 2 and 3 to the amount.
        foreach (int fighter in before.Except(after))
        {
            changes.Add(() => battle.SetStatus(fighter, status, 0));
        }
        foreach (int fighter in after)
        {
            changes.Add(() => battle.SetStatus(fighter, status, amount, status.IsTimed() && edit.Duration is { IsEndless: true }, edit.Countdown?.Count ?? 0, knownTo));
        }
        return after.Count > 0 && after.TrueForAll(IsFighter);
    }

    /// <summary>Without a fighter the card goes to the first one of the player.</summary>
    private bool Read(CardEdit edit)
    {
        // When nobody is found the result is -1, which IsFighter refuses.
        int fighter = edit.FighterIndex ?? FightersOf(edit.PlayerIndex ?? -1).FirstOrDefault(-1);
        if (!IsFighter(fighter) || !tables.Tools.Any(tool => tool.Tool == edit.ToolCode))
        {
            return false;
        }
        changes.Add(() => battle.GiveTool(fighter, edit.ToolCode!));
        return true;
    }

    private static bool IsSide(int index) => index is 0 or 1;

    /// <summary>
    /// Indices run over both sides together, and the dead count as no fighter, so an edit can't
    /// bring them back by setting their health.
    /// </summary>
    private bool IsFighter(int index) => index >= 0 && index < battle.Fighters.Count && battle.Fighters[index].IsAlive;

    private IEnumerable<int> FightersOf(int side) => battle.Living(side).Select(fighter => fighter.Index);
}
