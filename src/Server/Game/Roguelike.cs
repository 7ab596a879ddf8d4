using System;
using System.Linq;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>The run through a map of places, one after the other, with one team.</summary>
internal static class Roguelike
{
    public static void Map(Routes game)
    {
        game.Get("/users/me/pve-progression", call => new { acensionLevel = call.Me.AscensionLevel });
        game.Post("/rpc/users/me/matches/pve/delete-current-session", call =>
        {
            call.Me.Roguelike = null;
            return null;
        });
        // The map has taken the place of the chapters, so there is none whose milestones could be claimed.
        game.Post("/users/me/items/claim-milestone-reward", _ => throw ApiError.Missing("chapter"));
    }

    /// <summary>Lets the player go to the next place of the run, or begin one at a level's first.</summary>
    public static void Enter(Call call, int teamID, int nodeID, int level)
    {
        if (level > call.Me.AscensionLevel)
        {
            throw ApiError.NotNow("ERR_LEVEL_NOT_REACHED", "You haven't reached this level yet.");
        }
        var running = Running(call);
        if (running != null && running.Level != level)
        {
            throw ApiError.NotNow("ERR_OTHER_RUN_UNDER_WAY", "Your run on another level is still under way.");
        }
        if (Next(call, level)?.NodeID != nodeID)
        {
            throw ApiError.NotNow("ERR_PLACE_NOT_NEXT", "You can't go there now.");
        }
        if (running?.Fighters.Count > 0)
        {
            return;
        }
        call.Me.RoguelikeRecord = new();
        call.Me.Roguelike = new()
        {
            Level = level,
            TeamID = teamID,
            Stage = running?.Stage ?? RoguelikeRun.NoStage,
            Fighters = RunFighter.AllOf(Teams.Find(call.Me, teamID)),
        };
    }

    /// <summary>A run ends when one of its creatures is gone.</summary>
    private static RoguelikeRun? Running(Call call)
    {
        if (call.Me.Roguelike is { } run && run.Fighters.Exists(member => Creatures.Find(call.Me, member.MobuType, member.ID) == null))
        {
            call.Me.Roguelike = null;
            call.Server.Store.SaveSoon();
        }
        return call.Me.Roguelike;
    }

    /// <returns>None behind a level's last place.</returns>
    public static NodeRow? Next(Call call, int level) => call.Tables.Nodes
        .Where(node => node.Level == level && node.NodeID > (call.Me.Roguelike?.Stage ?? RoguelikeRun.NoStage))
        .MinBy(node => node.NodeID);

    /// <summary>
    /// Carries the wounds on and pays for a won place, in full only who has the stamina that it costs. A loss ends the run;
    /// the last win ends it too, and opens the next level.
    /// </summary>
    /// <returns>Whether the run goes on, the creatures' experience, and the newest level if there is one.</returns>
    public static (bool IsOnTheWay, int Experience, int NewLevel) Settle(Call call, Battle battle, Seat seat, ChimeraTeam foes)
    {
        if (call.Me.Roguelike is not { } run)
        {
            return default;
        }
        call.Me.RoguelikeRecord.Count(battle);
        if (battle.Winner != 0)
        {
            call.Me.Roguelike = null;
            return default;
        }
        run.Stage = call.Me.RoguelikeRecord.Farthest = seat.Goal.Node;
        run.FacedTeams.Add(foes.Id);
        foreach (var (plan, fighter) in seat.Player.Fighters.Zip(battle.Fighters))
        {
            run.Fighters.First(member => plan.Id.StartsWith($"{member.MobuType}_{member.ID}_", StringComparison.Ordinal)).Health = fighter.Health;
        }

        int experience = Pay(call, run);
        bool isLast = call.Tables.Nodes.Where(node => node.Level == run.Level).Max(node => node.NodeID) == run.Stage;
        if (!isLast)
        {
            return (true, experience, 0);
        }
        call.Me.Roguelike = null;
        call.Me.AscensionLevel = Math.Max(call.Me.AscensionLevel, Math.Min(run.Level + 1, call.Tables.Nodes.Max(node => node.Level)));
        return (false, experience, call.Me.AscensionLevel);
    }

    private static int Pay(Call call, RoguelikeRun run)
    {
        var place = call.Tables.Nodes.First(node => node.Level == run.Level && node.NodeID == run.Stage);
        var reward = call.Tables.RoguelikeRewards.FirstOrDefault(row => row.Level == run.Level && row.Node == run.Stage) ?? new();
        call.Me.Stamina.Refill(call.Seconds);
        bool isFull = call.Me.Stamina.Remaining >= Math.Max(1, place.ConsumeStamina);
        int experience = Blessings.Raise(call, "growth", "mxp", isFull ? reward.MxpStamina : reward.MxpNoStamina);
        call.Items.Add([new("ticket_morph", isFull ? reward.TicketStamina : reward.TicketNoStamina), new("honor_medal", isFull ? reward.HonorMedalStamina : reward.HonorMedalNoStamina)]);
        if (isFull)
        {
            call.Me.Stamina.Remaining -= place.ConsumeStamina;
            if (!string.IsNullOrEmpty(place.WinRewardPack))
            {
                call.Items.Give(place.WinRewardPack);
            }
        }
        Potions.Teach(call, run.Fighters.Select(fighter => (fighter.MobuType, fighter.ID)), experience);
        return experience;
    }

    /// <summary>Gives a boon to a creature of the run. It wakes one that has fallen, with half of its health.</summary>
    public static bool Carry(Call call, string boon, long? id, string? type)
    {
        if (Running(call)?.Fighters.Find(fighter => fighter.ID == id && $"{fighter.MobuType}" == type) is not { } carrier)
        {
            return false;
        }
        carrier.Boons.Add(boon);
        if (carrier.Health == 0)
        {
            carrier.Health = Lineup.FullHealth(call, carrier) / 2;
        }
        call.Server.Store.SaveSoon();
        return true;
    }

    public static object? Stats(Call call)
    {
        if (Running(call) is not { } run)
        {
            return null;
        }
        return new
        {
            pveStage = run.Stage,
            run.Level,
            joinedTeam = new
            {
                fighters = run.Fighters.Select(member => (member.Position, member.Health, Full: Lineup.FullHealth(call, member), Creature: Creatures.Find(call.Me, member.MobuType, member.ID)!)).Select(fighter => new
                {
                    mobu_id = fighter.Creature.ID,
                    mobu_type = fighter.Creature.MobuType,
                    fighter.Creature.Name,
                    fighter.Creature.Genes,
                    fighter.Position,
                    stats = new { hp = fighter.Full },
                    hp = Math.Min(fighter.Health ?? fighter.Full, fighter.Full),
                }),
            },
            buffs = run.Fighters.SelectMany(fighter => fighter.Boons.Select(boon => new
            {
                status_code = call.Tables.Boons.FirstOrDefault(row => row.ID == boon)?.Code ?? boon,
                mobu_id = fighter.ID,
                mobu_type = fighter.MobuType,
                apply_on_fighter = true,
            })),
            facedChimeraTeams = run.FacedTeams,
        };
    }
}
