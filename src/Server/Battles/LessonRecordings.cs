using System;
using System.Linq;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Mobu.Rules;
using Mobu.Rules.Model;

namespace Mobu.Server;

/// <summary>Battles in which the same cards always come, so that a lesson can speak of each. They are fought anew from their moves.</summary>
internal static class LessonRecordings
{
    private const string Owner = "lesson";

    public static void Map(IEndpointRouteBuilder app, ServerContext server) => app.MapGet("/content/lessons/{name}", (string name) =>
        server.Content.Lessons.TryGetValue(name, out var lesson) ? Results.Bytes(Record(server, lesson)) : Results.NotFound());

    private static byte[] Record(ServerContext server, LessonRow lesson)
    {
        var battle = Begin(server, lesson.Seed);
        foreach (string move in lesson.Moves)
        {
            if (battle.IsBetweenTurns)
            {
                battle.StartTurn();
            }
            Make(battle, move);
        }
        return Writer.Bytes(battle.Recording(Viewer.FirstPlayer));
    }

    internal static Battle Begin(ServerContext server, ulong seed) => new(server.BattleTables, new()
    {
        Mode = BattleMode.Adventure,
        BattleType = "tutorial_replay",
        Players = [Match.InLessonOrder(new() { UserId = Owner, Name = Owner, Fighters = Lineup.OfNewcomer(server, Owner) })],
        Chimeras = Match.LessonFoe,
        Node = 1,
        Seed = seed,
    });

    /// <param name="move">"end", or a card and the number of the fighter whom it is for.</param>
    private static void Make(Battle battle, string move)
    {
        string[] words = move.Split(' ');
        if (move == "end")
        {
            battle.EndTurn(battle.Active);
            // The foe's turn needs nobody.
            battle.StartTurn();
            return;
        }
        var card = battle.Sides[0].Piles[Pile.Hand].FirstOrDefault(card => card.Ability.Id == words[0]);
        var refusal = card == null ? Refusal.NotInHand : battle.Play(0, new(card.Id, words.Length > 1 ? int.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture) : null));
        if (refusal != Refusal.None)
        {
            throw new InvalidOperationException($"The lesson's move \"{move}\" can't be made: {refusal}.");
        }
    }
}
