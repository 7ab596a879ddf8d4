/*
 * Writes a battle as plain text in two ways, from the Battle of the rules and from the BattleState
 * of a replica, so that a test can compare the two strings. Of and In must therefore give the same
 * lines in the same order and format: turn, fighters, sides, secrets, cards. A change to one needs
 * the same change in the other. Both sort card ids and end in Text.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Mobu.Rules;
using Mobu.Rules.Model;

namespace Mobu.Tests.Rules;

/// <summary>What can be seen of a battle, told in lines: once by the rules and once by the copy of a player.</summary>
internal static class Seen
{
    public static string Of(Battle battle, Viewer viewer)
    {
        // A spectator sees both sides; otherwise the viewer's number must be the index of the
        // side.
        bool sees(Side side) => viewer == Viewer.Spectator || (int)viewer == side.Index;
        IEnumerable<string> cards(Side side, params Pile[] piles) =>
            piles.SelectMany(pile => side.Piles[pile]).OrderBy(card => card.Id).Select(card => card.Id.ToString(CultureInfo.InvariantCulture));
        // Returned cards count with the draw pile, as In has one pile for both. A lasting status
        // is told as 99. A hidden side gets the separators alone, just what In writes when its
        // three lists are empty, and its cards are listed only from the discard, banished and
        // powers piles.
        return Text(
        [
            $"turn {battle.Turn} of {battle.Active}, wave {battle.Wave}, winner {battle.Winner}",
            .. battle.Fighters.Select(fighter => $"{fighter.Index}: {fighter.Health}+{fighter.Shield} {fighter.IsAlive} {fighter.Mind?.Intent?.Intent} " + string.Join(' ',
                Enum.GetValues<Status>().Where(fighter.Has).Select(status => $"{status} {(fighter.IsLasting(status) ? 99 : fighter[status])}"))),
            .. battle.Sides.Select(side => $"side {side.Index}: energy {side.Energy}, tribute {battle.CardsToReturn(side)} {side.HasFreeTribute}, played {side.AllCardsPlayed}, " +
                $"hand {side.Piles[Pile.Hand].Count}, draw {side.Piles[Pile.Draw].Count + side.Piles[Pile.Returned].Count}, " +
                $"discard {string.Join(' ', cards(side, Pile.Discard))}, banished {string.Join(' ', cards(side, Pile.Banished))}, powers {string.Join(' ', cards(side, Pile.Powers))}"),
            .. battle.Sides.Select(side => $"secrets {side.Index}: " + (!sees(side) ? " /  / " :
                $"{string.Join(' ', cards(side, Pile.Hand))} / {string.Join(' ', cards(side, Pile.Draw, Pile.Returned))} / {string.Join(' ', cards(side, Pile.Secrets))}")),
            .. battle.Sides.SelectMany(side => side.Piles.All.Where(card => sees(side) || new[] { Pile.Discard, Pile.Banished, Pile.Powers }.Any(pile => side.Piles[pile].Contains(card))))
                .OrderBy(card => card.Id).Select(card => $"card {card.Id}: {card.Ability.Id} {card.Ability.Stage} {card.Ability.Attack} {card.Ability.Defense} {card.Ability.Healing} of {card.Owner} for {battle.Cost(card)}"),
        ]);
    }

    public static string In(BattleState state)
    {
        static string ids(IEnumerable<uint> keys) => string.Join(' ', keys.Order());
        var secrets = state.PlayerSecrets;
        // One id can come from several of these sources, so Distinct follows where the cards are
        // written.
        var shown = state.Players.SelectMany(player => player.NewDiscardPile.Keys.Concat(player.NewTransformPile.Keys).Concat(player.NewBanishPile.Keys))
            .Concat(secrets.SelectMany(secret => Hand(secret).Concat(secret.NewDrawPile.Keys).Concat(secret.NewRemovalPile.Keys)))
            // All that standing creatures have, even if it were in no pile.
            .Concat(state.CardDict.Values.Where(card => card.FighterIndex.IsSome && state.Fighters[(int)card.FighterIndex.ValueOrDefault].IsAlive && secrets[(int)card.PlayerIndex].FighterSecrets.Count > 0).Select(card => card.Info.Id));
        // Statuses are sorted by the enum to match the order of Enum.GetValues in Of. They show
        // turns when their duration is counted in turns, else stacks, and those at zero are left
        // out.
        return Text(
        [
            $"turn {state.TurnNumber} of {state.TurnPlayerIndex}, wave {state.ChimeraWaveNumber}, winner {(state.Winner.IsSome ? state.Winner.ValueOrDefault : null)}",
            .. state.Fighters.Select((fighter, index) => $"{index}: {fighter.Hp}+{fighter.Shield} {fighter.IsAlive} {fighter.Intents.FirstOrDefault()?.CaseName} " + string.Join(' ',
                state.Statuses.Where(status => status.AffectedFighterIndices.Contains((uint)index)).Select(status => (Enum.Parse<Status>(status.Info.CodeString), status))
                    .OrderBy(pair => pair.Item1).Select(pair => (pair.Item1, Number: pair.status.Duration.TurnsVariant is { } turns ? turns.NumTurn : pair.status.Stacks))
                    .Where(pair => pair.Number > 0).Select(pair => $"{pair.Item1} {pair.Number}"))),
            .. state.Players.Select((player, index) => $"side {index}: energy {player.Energy}, tribute {player.KeepableCardsNumber} {player.FreeLunarTribute > 0}, played {player.TotalCardPlayed}, " +
                $"hand {player.CardsInHandSize}, draw {player.DrawPileSize}, " +
                $"discard {ids(player.NewDiscardPile.Keys)}, banished {ids(player.NewBanishPile.Keys)}, powers {ids(player.NewTransformPile.Keys)}"),
            .. secrets.Select((secret, index) => $"secrets {index}: {ids(Hand(secret))} / {ids(secret.NewDrawPile.Keys)} / {ids(secret.NewRemovalPile.Keys)}"),
            .. shown.Distinct().Order().Select(id => state.CardDict[id]).Select(card => $"card {card.Info.Id}: {AbilityOf(card)} {card.Damage} {card.Shield} {card.Healing} of {card.FighterIndex.ValueOrDefault} for {card.EnergyCost.NumberVariant?.Energy}"),
        ]);
    }

    private static IEnumerable<uint> Hand(PlayerSecretState secret) => secret.FighterSecrets.Values.SelectMany(own => own.NewCardsInHand.Keys);

    /// <summary>
    /// A card without a part must be a tool, or ToolVariant is null and this throws. The tool Goo
    /// gives "tool-goo-02 0"; a part with the case names Beast and Mouth and the tag 4 at stage 1
    /// would give "beast-mouth-04 1".
    /// </summary>
    private static string AbilityOf(CardState card) => card.Info.Source.TheMobuPartVariant is not { } part ? $"tool-{card.Info.Source.ToolVariant!.CodeString.ToLowerInvariant()}-02 0"
        : string.Join('-', NamesOf(part.Part).Prepend(part.Part.CaseName)).ToLowerInvariant() + $" {part.PartStage}";

    /// <summary>Slot and number of a body part.</summary>
    private static IEnumerable<string> NamesOf(MobuPart part)
    {
        // Dynamic binding works for whatever type the variant has, but a missing member shows only
        // at run time.
        dynamic slot = ((dynamic)part.Variant).F0;
        dynamic value = ((dynamic)slot.Variant).F0;
        return [slot.CaseName, $"{(uint)value.Tag:00}"];
    }

    /// <summary>
    /// A fighter without statuses leaves a blank at the end of its line, so line ends are trimmed
    /// for both writers.
    /// </summary>
    private static string Text(IEnumerable<string> lines) => string.Join('\n', lines.Select(line => line.TrimEnd()));
}
