using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>A sandbox battle may be changed while it goes on.</summary>
sealed partial class Match
{
    /// <summary>The computer's next turn passes without a play.</summary>
    bool skipsComputer;

    /// <returns>Whether all of it made sense. Otherwise nothing is changed.</returns>
    bool TryEdit(BattleRequest request)
    {
        StateEdit? edit;
        try
        {
            edit = request.Record<StateEdit>("state");
        }
        catch (Exception exception) when (exception is JsonException or OverflowException)
        {
            return false;
        }
        if (edit == null || ReadStatuses(edit) is not { } statuses || !IsSound(edit, statuses))
            return false;

        request.Grant();
        skipsComputer |= edit.SkipBotAction;
        if (edit.TurnNumber is { } turn)
            battle!.GoToTurn(turn);
        foreach (var player in edit.Players ?? [])
        {
            if (player.Energy is { } energy)
                battle!.SetEnergy(player.PlayerIndex, energy);
            battle!.Arrange(player.PlayerIndex, Pile.Discard, player.DiscardPile ?? []);
            battle.Arrange(player.PlayerIndex, Pile.Banished, player.BanishPile ?? []);
        }
        foreach (var player in edit.PlayerSecrets ?? [])
        {
            battle!.Arrange(player.PlayerIndex, Pile.Draw, player.DrawPile ?? []);
            battle.Arrange(player.PlayerIndex, Pile.Hand, (player.CardsInHand ?? []).Concat((player.FighterSecrets ?? []).SelectMany(hand => hand.CardsInHand ?? [])));
        }
        foreach (var card in edit.Cards ?? [])
            battle!.GiveTool(card.FighterIndex!.Value, card.ToolCode!);
        foreach (var (fighter, status, amount) in statuses)
            battle!.SetStatus(fighter, status, amount);
        foreach (var fighter in edit.Fighters ?? [])
        {
            if (fighter.Shield is { } shield)
                battle!.SetShield(fighter.FighterIndex!.Value, shield);
            if (fighter.Hp is { } health)
                battle!.SetHealth(fighter.FighterIndex!.Value, health);
        }
        battle!.Publish();
        TellNews();
        return true;
    }

    bool IsSound(StateEdit edit, List<(int Fighter, Status, int)> statuses)
    {
        bool isSide(int index) => index is 0 or 1;
        bool isFighter(int? index) => index >= 0 && index < battle!.Fighters.Count;
        return (edit.Players ?? []).TrueForAll(player => isSide(player.PlayerIndex))
            && (edit.PlayerSecrets ?? []).TrueForAll(player => isSide(player.PlayerIndex))
            && (edit.Fighters ?? []).TrueForAll(fighter => isFighter(fighter.FighterIndex))
            && (edit.Cards ?? []).TrueForAll(card => isFighter(card.FighterIndex) && server.BattleTables.Tools.Any(tool => tool.Tool == card.ToolCode))
            && statuses.TrueForAll(status => isFighter(status.Fighter));
    }

    /// <returns>None when one of them is unknown.</returns>
    List<(int Fighter, Status Status, int Amount)>? ReadStatuses(StateEdit edit)
    {
        List<(int, Status, int)> read = [];
        foreach (var wanted in edit.Statuses ?? [])
        {
            var known = battle!.Known(Viewer.Spectator).Statuses.FirstOrDefault(status => status.Info.Id == wanted.StatusId);
            if (!Enum.TryParse<Status>(wanted.Info?.StatusCode ?? known?.Info.CodeString, out var status) || !Enum.IsDefined(status))
                return null;
            foreach (int fighter in wanted.AffectedFighterIndices ?? known?.AffectedFighterIndices.Select(index => (int)index).ToList() ?? [])
                read.Add((fighter, status, wanted.Duration?.Turns ?? wanted.Stacks ?? 1));
        }
        return read;
    }
}
