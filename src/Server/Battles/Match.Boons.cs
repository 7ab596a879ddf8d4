using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>Boons: before each battle of the gauntlet, and after a won one of the adventure.</summary>
internal sealed partial class Match
{
    private const int offered = 3;

    /// <summary>For so many lanterns the adventure doesn't offer a boon again.</summary>
    private const int rest = 3;

    /// <summary>Seconds for the last blow and the result. Only then the player sees the boons, and the clock for his choice.</summary>
    private const int result = 60;

    private BoonOfferRow BoonOffer => server.Tables.BoonOffers.FirstOrDefault(row => row.GameMode == mode) ?? new();

    private async Task ChooseGauntletBoons()
    {
        if (mode != "gauntlet")
        {
            return;
        }
        var offers = seats.Select(_ => DrawBoons()).ToArray();
        var shown = offers.Select(offer => offer.ToList()).ToArray();
        var picks = new string?[seats.Length];
        int[] rerolls = [.. seats.Select(_ => BoonOffer.MaxRerollTime)];
        for (int i = 0; i < seats.Length; i++)
        {
            if (seats[i].Client == null)
            {
                picks[i] = offers[i].FirstOrDefault() ?? "";
            }
            else
            {
                seats[i].Tell("game_buff_started", Describe(offers[i], rerolls[i]));
            }
        }

        await ServeChoice(Patience(BoonOffer.ChooseBuffTime + 3), () => Array.TrueForAll(picks, pick => pick != null), (seat, request) =>
        {
            int place = Array.IndexOf(seats, seat);
            if (request.Wish == "choose_game_buffs" && request.Texts("buffs") is [var pick] && offers[place].Contains(pick))
            {
                picks[place] = pick;
                request.Grant();
                return true;
            }
            if (request.Wish != "reroll_game_buffs" || rerolls[place] == 0 || !PayForReroll(seat))
            {
                return false;
            }
            rerolls[place]--;
            offers[place] = DrawBoons(shown[place]);
            shown[place].AddRange(offers[place]);
            request.Grant();
            seat.Tell("game_buff_renewed", Describe(offers[place], rerolls[place]), again: "game_buff_started");
            return true;
        });
        foreach (var (seat, pick) in seats.Zip(picks))
        {
            seat.Player = seat.Player with { Boons = string.IsNullOrEmpty(pick) ? [] : [BoonOf(pick)] };
        }
    }

    /// <summary>The boon stays with one creature for the rest of the run. It wakes one that has fallen.</summary>
    private async Task OfferBoon()
    {
        if (!isOnTheWay)
        {
            return;
        }
        List<string> offer = [];
        ForPlayer(seats[0], call =>
        {
            var before = call.Me.Roguelike?.OfferedBoons ?? [];
            offer = DrawBoons(before, [.. call.Me.Roguelike?.Fighters.SelectMany(fighter => fighter.Boons) ?? []]);
            before.AddRange(offer);
            before.RemoveRange(0, Math.Max(0, before.Count - rest * offered));
            call.Server.Store.SaveSoon();
        });
        bool isChosen = false;
        seats[0].Tell("game_buff_started", Describe(offer, 0));
        try
        {
            await Serve(Patience(BoonOffer.ChooseBuffTime + result), () => isChosen, Choose);
        }
        catch (OperationCanceledException)
        {
            // Who closes the game now can't choose any more. The first boon goes to who needs it most.
            ForPlayer(seats[0], call =>
            {
                var carrier = call.Me.Roguelike?.Fighters.MinBy(fighter => (fighter.Health != 0, fighter.Boons.Count));
                Roguelike.Carry(call, BoonOf(offer[0]), carrier?.ID, $"{carrier?.MobuType}");
            });
            throw;
        }

        bool Choose(Seat seat, BattleRequest request)
        {
            if (request.Wish != "choose_game_buffs" || request.Texts("buffs") is not [var pick] || !offer.Contains(pick))
            {
                return false;
            }
            ForPlayer(seat, call => isChosen = Roguelike.Carry(call, BoonOf(pick), request.Number("mobu_id"), request.Text("mobu_type")));
            if (isChosen)
            {
                request.Grant();
            }
            return isChosen;
        }
    }

    private IEnumerable<BoonRow> AllBoons => server.Tables.Boons.Where(row => row.GameModes.Contains(mode));

    /// <summary>Players know a boon by the status that it gives.</summary>
    private string BoonOf(string status) => AllBoons.First(row => row.Code == status).ID;

    /// <summary>By lot, but what was offered before comes last, and the three are never all of one pool: they would suit the same plan.</summary>
    /// <param name="carried">Those of the run. A second one that counts turns would be no gain, since it has no end already.</param>
    private List<string> DrawBoons(List<string>? before = null, HashSet<string>? carried = null)
    {
        BoonRow[] all = [.. AllBoons.Where(row => carried?.Contains(row.ID) != true || !server.BattleTables.Boons[row.ID].Power.Effects[0].Status.IsTimed())];
        Random.Shared.Shuffle(all);
        all = [.. all.OrderBy(row => before?.LastIndexOf(row.Code))];
        var offer = all.Take(offered).ToList();
        if (offer.FirstOrDefault()?.Pools.Find(pool => offer.TrueForAll(row => row.Pools.Contains(pool))) is { } plan
            && Array.Find(all, row => !row.Pools.Contains(plan)) is { } other)
        {
            offer[^1] = other;
        }
        return [.. offer.Select(row => row.Code)];
    }

    private bool PayForReroll(Seat seat)
    {
        bool isPaid = false;
        ForPlayer(seat, call =>
        {
            if (BoonOffer.RerollItemID is not { } item || call.Items[item] < BoonOffer.RerollItemQuantity)
            {
                return;
            }
            call.Items.Pay(item, BoonOffer.RerollItemQuantity);
            call.Server.Store.SaveSoon();
            isPaid = true;
        });
        return isPaid;
    }

    private object Describe(List<string> offer, int rerolls) => new
    {
        client_ids = seats.Select(seat => seat.Player.UserId),
        names = seats.Select(seat => seat.Player.Name),
        ranks = seats.Select(seat => new { rank = seat.Player.Rank, tier = seat.Player.Tier }),
        genes = seats.SelectMany(seat => seat.Genes).ToDictionary(),
        game_buff_candidates = offer,
        reroll_chances = rerolls,
    };

    private ChimeraTeam PickChimeras()
    {
        if (IsLesson(mode))
        {
            return LessonFoe;
        }
        ChimeraTeam[] teams = [.. server.BattleTables.Teams[seats[0].Goal]];
        return teams[Random.Shared.Next(teams.Length)];
    }
}
