/*
 * Answers two calls that change a creature's look for a price: one swaps the card in a body part,
 * the other the class of the whole body. MorphPart and MorphBody each find the rule row that
 * prices the step, gather the class materials and hand Carry a Plan together with a callback that
 * edits the decoded body. Carry takes the payment, rolls the dice, and either runs the callback
 * and stores the new genes or gives part of the payment back. The genes of birth in Genes stay as
 * they are, and results go to GenesMetamorph, so going back to a birth card or class can be told
 * from a new morph.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;

namespace Mobu.Server;

/// <summary>Gives a collectible creature another card in one of its parts, or another class, and takes it back.</summary>
internal static class Morphs
{
    private sealed record PartOrder(PartType PartType, int PartValue, MobuClass PartClass, int AssuranceRate, string? MorphTicket);
    private sealed record BodyOrder(MobuClass Class, int AssuranceRate, string? MorphTicket);

    /// <summary>A morph with its price, before luck decides.</summary>
    private sealed record Plan(Creature Creature, MorphRow Row, bool IsRevert, List<Item> Materials, int AssuranceRate, string? Ticket);

    public static void Map(Routes game)
    {
        game.Post("/rpc/users/me/mobus/{id}/upgrade", MorphPart);
        game.Post("/rpc/users/me/mobus/{id}/upgrade-body", MorphBody);
    }

    private static object MorphPart(Call call)
    {
        var order = call.Body<PartOrder>();
        var creature = Asked(call);
        var rule = RuleOf(call, creature);
        var now = CreaturePart.Of(creature);
        var born = CreaturePart.Born(creature);
        var worn = now.Find(part => part.Type == order.PartType) ?? throw ApiError.Invalid("Unknown partType");
        // The comparison needs a full card, so the order is laid over the worn part and keeps its
        // type.
        var wanted = worn with { Class = order.PartClass, Value = order.PartValue };
        if (wanted.IsSameCard(worn) || order.PartClass == MobuClass.None)
        {
            throw ApiError.Unfit("ERR_HAS_PART_ALREADY", "The creature has this part already.");
        }

        // A revert is recognised by the wanted card being one of birth, not by a flag from the
        // client. It skips the card lookup and the limit below.
        bool isRevert = born.Exists(part => part.IsSameCard(wanted)), wasMorphed = !born.Exists(part => part.IsSameCard(worn));
        if (!isRevert && !call.Server.BattleTables.Abilities.Any(card => card.Id == wanted.AbilityID))
        {
            throw ApiError.Invalid("There is no such card.");
        }
        // Counts the parts that will differ from birth after a morph. With two morphed parts,
        // changing a third gives 3, while changing one of those two again stays at 2. A revert
        // adds nothing, so its row is that of the present count, with the part it takes back still
        // included.
        int morphed = now.Count(part => !born.Exists(part.IsSameCard)) + (isRevert || wasMorphed ? 0 : 1);
        if (!isRevert && morphed > rule.MaxMagicCard)
        {
            throw ApiError.NotNow("ERR_TOO_MANY_PARTS_CHANGED", "No more parts of this creature can be morphed.");
        }
        var row = call.Tables.PartMorphs.FirstOrDefault(row => row.CollectionID == rule.CollectionID && row.NextMagicCardAmount == morphed) ?? throw NotAllowed;

        var materials = isRevert ? [] : Materials(call, (worn.Class, row.RequiredMaterialBaseCardClass), (wanted.Class, row.RequiredMaterialMagicCardClass));
        return Carry(call, new(creature, row, isRevert, materials, order.AssuranceRate, order.MorphTicket), body =>
        {
            // All groups of the part get the same class and value, so the part stays one card
            // throughout.
            foreach (var group in body.parts[order.PartType.ToCodec()].groups)
            {
                (group.@class, group.value) = (order.PartClass.ToCodec(), order.PartValue);
            }
        });
    }

    private static object MorphBody(Call call)
    {
        var order = call.Body<BodyOrder>();
        var creature = Asked(call);
        int collection = RuleOf(call, creature).CollectionID;
        var born = GeneText.Decode(creature.Genes).@class.ToClass();
        bool isRevert = order.Class == born;
        // The way back is priced by the rule that led to the present class.
        var goal = isRevert ? creature.Class : order.Class;
        // The row is chosen by the class of birth even if the creature has been morphed since,
        // whereas the base material below follows the class it has now.
        var row = call.Tables.BodyMorphs.FirstOrDefault(row => row.CollectionID == collection && row.FromClasses.Contains(born) && row.ToClasses.Contains(goal)) ?? throw NotAllowed;
        if (order.Class == creature.Class)
        {
            throw ApiError.Unfit("ERR_HAS_CLASS_ALREADY", "The creature has this class already.");
        }

        var materials = isRevert ? [] : Materials(call, (creature.Class, row.RequiredMaterialBaseClass), (order.Class, row.RequiredMaterialMagicClass));
        return Carry(call, new(creature, row, isRevert, materials, order.AssuranceRate, order.MorphTicket), body =>
        {
            // The class is held twice, in the genes and on the creature, and both must change
            // together. Carry runs this only after a lucky roll.
            body.@class = order.Class.ToCodec();
            creature.Class = order.Class;
        });
    }

    /// <summary>
    /// Shared end of both morphs. The callers have checked that the change itself is allowed; here
    /// only price, chance and outcome are settled.
    /// </summary>
    private static object Carry(Call call, Plan plan, Action<MobuBodyStructure> change)
    {
        var row = plan.Row;
        int rate = plan.IsRevert ? row.RevertSuccessRate : row.SuccessRate + plan.AssuranceRate;
        const int certain = 100;
        // A negative assurance is refused even for a revert, which otherwise ignores the value.
        // The ceiling binds only bought chance: a row whose own SuccessRate lies above
        // MaxAssuranceRate still works with an assurance of 0.
        if (plan.AssuranceRate < 0 || (!plan.IsRevert && plan.AssuranceRate > 0 && rate > row.MaxAssuranceRate))
        {
            throw ApiError.Unfit("ERR_CHANCE_TOO_HIGH", "The success can't be bought so high.");
        }

        List<Item> materials = plan.Materials, fees;
        if (!string.IsNullOrEmpty(plan.Ticket))
        {
            // A ticket replaces materials and fees alike and makes success certain, so it must be
            // listed in the row and can't pay for a revert.
            if (plan.IsRevert || !row.MorphTickets.Contains(plan.Ticket))
            {
                throw ApiError.Unfit("ERR_TICKET_DOES_NOT_FIT", "This ticket doesn't pay for this morph.");
            }
            (materials, fees, rate) = ([], [new(plan.Ticket, 1)], certain);
        }
        else if (plan.IsRevert)
        {
            fees = [.. call.Items.Price(row.RevertFeeItemPack)];
        }
        else
        {
            // Assurance is priced by the points bought and adds no fee at 0.
            fees = [.. call.Items.Price(row.RequiredItemPack), .. plan.AssuranceRate == 0 ? [] : call.Items.Price(row.AssuranceItemPack, plan.AssuranceRate)];
        }
        var spent = ItemChanges.Sum(materials.Concat(fees));
        // Payment comes before the roll, so a failed try costs too, and an exception from here
        // leaves the creature unchanged.
        call.Items.Pay(spent);

        List<Item> refund = [];
        // Next(100) gives 0 to 99, so a rate of 30 wins on 0 to 29, 100 always wins and 0 never
        // does.
        if (Random.Shared.Next(100) < rate)
        {
            // Starts from the morphed genes if there are some, so earlier morphs are kept. The
            // body stage for encoding is still read from the genes of birth.
            var body = GeneText.Decode(plan.Creature.GenesMetamorph == "" ? plan.Creature.Genes : plan.Creature.GenesMetamorph);
            change(body);
            plan.Creature.GenesMetamorph = GeneText.Encode(body, Genes.BodyStage(plan.Creature.Genes));
        }
        else
        {
            refund = ItemChanges.Sum(Share(materials, row.MaterialFailureRefundRate).Concat(Share(fees, row.ItemFailureRefundRate)));
            call.Items.Add(refund);
        }
        // What comes back stands for itself, since the client shows it.
        var changes = spent.Select(item => item with { Quantity = -item.Quantity }).Concat(refund);
        return new { mobu = plan.Creature, deltaItems = changes.Select(item => new ItemQuantity(item.ItemID, item.Quantity)) };
    }

    /// <summary>
    /// Rounds down for each entry and drops what becomes nothing: at 50 percent, 3 items give back
    /// 1 and a single item gives back none.
    /// </summary>
    private static IEnumerable<Item> Share(IEnumerable<Item> items, int percent) =>
        items.Select(item => item with { Quantity = item.Quantity * percent / 100 }).Where(item => item.Quantity > 0);

    /// <summary>
    /// Turns classes into their material items. A class without a material row ends the request,
    /// and this happens before anything is paid.
    /// </summary>
    private static List<Item> Materials(Call call, params (MobuClass Class, int Quantity)[] needs) =>
        ItemChanges.Sum(needs.Select(need => new Item(call.Tables.ClassMaterials.FirstOrDefault(row => row.Class == need.Class)?.MaterialID ?? throw NotAllowed, need.Quantity)));

    private static Creature Asked(Call call)
    {
        // A borrower may morph only if the loan allows it. The loan counts while its expiry lies
        // ahead and the caller is the delegatee; otherwise this test doesn't apply.
        var creature = Creatures.Asked(call, call.Me, MobuType.kavri);
        bool isBorrowed = creature.Ownership is { } owner && owner.DelegationExpireAt > call.Seconds && owner.DelegateeID == call.Me.ID;
        return isBorrowed && !creature.Ownership!.AllowDelegateeMorph ? throw NotAllowed : creature;
    }

    /// <returns>The rule of the collection that allows most.</returns>
    private static MorphCollectionRow RuleOf(Call call, Creature creature)
    {
        // A creature can carry the tags of several collections. MaxBy gives null when none has a
        // rule, which becomes the refusal.
        var tags = CreatureTags.Of(creature);
        return call.Tables.MorphCollections.Where(row => tags.Contains(row.MobuCollection)).MaxBy(row => row.MaxMagicCard) ?? throw NotAllowed;
    }

    private static ApiError NotAllowed => new(403030, "ERR_MORPH_IS_NOT_ALLOWED", "This creature can't be morphed so.");
}
