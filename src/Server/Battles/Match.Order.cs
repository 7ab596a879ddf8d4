/*
 * Settles which seat begins by putting it first in seats, whose order the battle then takes for
 * its sides. A lone seat needs no decision, a lesson keeps its order, and against the computer the
 * lot decides. Two players show hand signs through PlayHandSigns, and the winner chooses in
 * AskForOrder. Both return a place, where 1 means that the seats are swapped. Each wait has a
 * limit, so silence can't hold up the battle.
 */
using System;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu.Server;

/// <summary>Who begins: hand signs, then the winner's choice. The lot stands in for whoever stays silent.</summary>
internal sealed partial class Match
{
    private const int tries = 3;
    /// <summary>
    /// The order matters: each sign loses to the next, and the last to the first. "rps_" and the
    /// sign make the wish that clients send.
    /// </summary>
    private static readonly string[] signs = ["rock", "paper", "scissor"];

    /// <summary>
    /// Filled on first use, before the seats can be swapped, and kept, so later readers see the
    /// order of the meeting.
    /// </summary>
    private object? meeting;

    /// <summary>Both teams in the order in which they met, whoever begins.</summary>
    private object Meeting => meeting ??= new
    {
        client_ids = seats.Select(seat => seat.Player.UserId).ToArray(),
        names = seats.Select(seat => seat.Player.Name).ToArray(),
        genes = seats.SelectMany(seat => seat.Genes).ToDictionary(),
        genes_metamorph = seats.SelectMany(seat => seat.Player.Fighters).Where(fighter => fighter.GenesMetamorph != "").ToDictionary(fighter => fighter.Id, fighter => fighter.GenesMetamorph),
    };

    private async Task DecideWhoBegins()
    {
        if (seats.Length == 1)
        {
            return;
        }
        // Clients show both teams from now on.
        TellAll("rps_started", Meeting);
        if (IsLesson(mode))
        {
            await PretendToDecide();
        }
        else if ((IsAgainstComputer ? Random.Shared.Next(2) : await PlayHandSigns()) == 1)
        {
            Array.Reverse(seats);
        }
    }

    /// <summary>In lessons the client plays this by itself, and the player begins.</summary>
    private async Task PretendToDecide()
    {
        seats[0].Tell("choose_order_go");
        bool isChosen = false;
        // The answer only ends the wait; the seats stay as they are, whatever comes.
        await Serve(Patience(10), () => isChosen, (_, request) => isChosen = Grants(request, "rps_go_first"));
    }

    private async Task<int> PlayHandSigns()
    {
        var present = new bool[2];
        // Play goes on after the limit even if somebody isn't ready. The assignment yields true,
        // which marks the request as handled.
        await Serve(Patience(10), () => present[0] && present[1], (seat, request) =>
            Grants(request, "rps_ready") && (present[Array.IndexOf(seats, seat)] = true));

        for (int i = 0; i < tries; i++)
        {
            var picks = new int?[2];
            TellAll("rps_go");
            // A little longer than the countdown that the players see.
            await ServeChoice(Patience(5), () => picks[0] != null && picks[1] != null, (seat, request) =>
            {
                int sign = Array.FindIndex(signs, sign => request.Wish == "rps_" + sign);
                if (sign < 0)
                {
                    return false;
                }
                request.Grant();
                // The first sign counts. A later one is granted but changes nothing.
                picks[Array.IndexOf(seats, seat)] ??= sign;
                return true;
            });
            int[] shown = [.. picks.Select(pick => pick ?? Random.Shared.Next(signs.Length))];
            // Each sign loses to the next one.
            int lead = (shown[0] - shown[1] + signs.Length) % signs.Length;
            // A lead of 1 is a win for place 0, and 2 for place 1. Rock against paper gives (0 - 1
            // + 3) % 3 = 2, so paper at place 1 wins.
            foreach (int place in new[] { 0, 1 })
            {
                seats[place].Tell("rps_result", new
                {
                    result = lead == 0 ? "draw" : lead == 1 == (place == 0) ? "win" : "lose",
                    your_choice = signs[shown[place]],
                    opponent_choice = signs[shown[1 - place]],
                });
            }
            // The condition is never met, so this is a plain pause before the next step.
            await Serve(Patience(2.5), () => false, (_, _) => false);
            if (lead != 0)
            {
                return await AskForOrder(lead == 1 ? 0 : 1);
            }
        }
        // After three draws the lot decides, and nobody is asked.
        return Random.Shared.Next(2);
    }

    /// <returns>The place of the one who begins.</returns>
    private async Task<int> AskForOrder(int winner)
    {
        int? first = null;
        seats[winner].Tell("choose_order_go");
        await ServeChoice(Patience(10), () => first != null, (seat, request) =>
        {
            if (seat != seats[winner])
            {
                return false;
            }
            // Another wish leaves first null, so the request isn't taken and the wait goes on.
            // With winner 0, "rps_go_second" gives 1.
            first = request.Wish switch { "rps_go_first" => winner, "rps_go_second" => 1 - winner, "rps_no_preference" => Random.Shared.Next(2), _ => null };
            return first != null && Grants(request, request.Wish);
        });
        return first ?? Random.Shared.Next(2);
    }

    private static bool Grants(BattleRequest request, string wish)
    {
        if (request.Wish != wish)
        {
            return false;
        }
        request.Grant();
        return true;
    }
}
