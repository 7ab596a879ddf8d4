/*
 * Raises a starter's parts and body by rewriting its genes, and hands out milestone rewards for
 * the part upgrades made. An order with a part type grows that part by one stage; an order without
 * one awakens the body. The row of the next body stage serves both: it caps each part, and it is
 * what all parts must reach before the awakening. Points and claimed keys lie in one book per
 * creature, which Upgrade fills and the claim route reads and marks.
 */
using System;
using System.Linq;

namespace Mobu.Server;

/// <summary>Starters grow part by part, and wake to the next body stage when every part has grown enough.</summary>
internal static class StarterUpgrades
{
    private sealed record Order(long MobuID, string? PartType);

    public static void Map(Routes game)
    {
        game.Put("/users/me/starter-mobus", Upgrade);
        game.Get("/users/me/starter-mobus/{id}/milestone", call => Reply(call, Creatures.Asked(call, call.Me, MobuType.starter)));
        game.Post("/rpc/users/me/starter-mobus/{id}/claim-upgrade-milestone", call =>
        {
            var creature = Creatures.Asked(call, call.Me, MobuType.starter);
            var book = Book(call, creature);
            // Points aren't spent by a claim: with 12 points and milestones at 5, 10 and 20, a
            // first claim gives the rewards of 5 and 10 together. The list is complete before the
            // loop adds to Claimed, which the filter reads.
            var open = call.Tables.StarterStages
                .Where(row => row.MobuID == creature.ID)
                .SelectMany(row => row.Milestones.Select(milestone => (Key: Key(row, milestone.Point), milestone.Point, milestone.Reward)))
                .Where(milestone => milestone.Point <= book.Points && !book.Claimed.Contains(milestone.Key))
                .ToList();
            if (open.Count == 0)
            {
                throw ApiError.NothingToClaim;
            }
            foreach (var (key, _, reward) in open)
            {
                book.Claimed.Add(key);
                call.Items.Give(reward);
            }
            return Reply(call, creature);
        });
    }

    private static object Upgrade(Call call)
    {
        var order = call.Body<Order>();
        var creature = Creatures.Find(call.Me, MobuType.starter, order.MobuID) ?? throw ApiError.Missing("creature");
        int bodyStage = Genes.BodyStage(creature.Genes);
        // For a body at stage 1 the row of stage 2 counts. If that asks 3 of a part, the part may
        // grow from 2 to 3 and then waits until the body has awakened.
        var next = call.Tables.PartRequirements.FirstOrDefault(row => row.BodyStage == bodyStage + 1)
            ?? throw ApiError.NotNow("ERR_FULLY_AWAKENED", "This creature is fully awakened.");

        string genes;
        if (order.PartType == null)
        {
            if (Starters.Parts.Any(part => Genes.PartStage(creature.Genes, part) < next[part]))
            {
                throw ApiError.NotNow("ERR_PARTS_TOO_SMALL", "Not every part has grown enough.");
            }
            Pay(creature.Class, bodyStage, "awaken");
            genes = Genes.WithBodyStage(creature.Genes, bodyStage + 1);
        }
        else
        {
            // TryParse also takes numbers, even those that stand for no named value, so the result
            // must be among Starters.Parts as well.
            if (!Enum.TryParse<PartType>(order.PartType, ignoreCase: true, out var part) || !Starters.Parts.Contains(part))
            {
                throw ApiError.Invalid("Unknown partType");
            }
            int stage = Genes.PartStage(creature.Genes, part);
            if (stage >= next[part])
            {
                throw ApiError.NotNow("ERR_PART_WAITS_FOR_BODY", "This part can't grow before the body does.");
            }
            // A part is priced by the class that Born gives for it, while awakening goes by the
            // creature's own class.
            Pay(CreaturePart.Born(creature).Find(born => born.Type == part)!.Class, stage, "upgrade_part");
            genes = Genes.WithPartStage(creature.Genes, part, stage + 1);
        }

        // Pay throws when no material row fits, so the genes change only after it has returned.
        // Measure comes next because it has to see the new genes.
        creature.Genes = genes;
        Starters.Measure(creature, call.Tables);
        if (order.PartType != null)
        {
            // Only growing a part earns a point; awakening earns none.
            Book(call, creature).Points++;
        }
        Missions.Count(call, Deed.UpgradeCreature);
        return Reply(call, creature);

        void Pay(MobuClass group, int stage, string action)
        {
            var row = call.Tables.StarterMaterials.FirstOrDefault(row => row.Class == group && row.CurrentStage == stage && row.UpgradeAction == action)
                ?? throw ApiError.NotNow("ERR_UPGRADE_NOT_OPEN", "This upgrade isn't open yet.");
            call.Items.Pay(call.Items.Price(row.MaterialPackRequired));
        }
    }

    /// <summary>
    /// A new book is stored with the player at once, so what callers change in it is kept. Merely
    /// asking for the milestones creates one too.
    /// </summary>
    private static UpgradeMilestones Book(Call call, Creature creature)
    {
        if (!call.Me.UpgradeMilestones.TryGetValue(creature.ID, out var book))
        {
            call.Me.UpgradeMilestones[creature.ID] = book = new();
        }
        return book;
    }

    /// <summary>
    /// The stage keeps equal points apart: 10 points in stages 2 and 3 give 2:10 and 3:10, two
    /// separate claims.
    /// </summary>
    private static string Key(StarterStageRow row, int point) => $"{row.BodyStage}:{point}";

    private static object Reply(Call call, Creature creature)
    {
        var book = Book(call, creature);
        return new
        {
            milestonePoint = book.Points,
            milestones = call.Tables.StarterStages.Where(row => row.MobuID == creature.ID).SelectMany(row =>
                row.Milestones.Select(milestone => new { row.BodyStage, milestone.Point, isClaimed = book.Claimed.Contains(Key(row, milestone.Point)) })),
            mobu = creature,
            userItems = call.Items.Totals,
        };
    }
}
