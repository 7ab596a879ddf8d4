/*
 * Checks what the client works out about a creature from its gene text, its owner and its charms.
 * The constructor loads a small set of game tables and registers them with the Locator, where the
 * code under test finds them, and Dispose takes them out again; xunit does both around each test.
 * Creature makes the usual specimen through Genes, and the tests then change its owner, charms or
 * genes to reach the cases they need.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Brelvane.MobuMixer;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>What a creature's genes, its owner and its charms come to.</summary>
public sealed class CreatureTests : IDisposable
{
    /// <summary>
    /// The rows are picked so that a wrong lookup shows: the two collections have different limits,
    /// 3 and 5, and the row from Bug to Bird must not turn up for a Plant.
    /// </summary>
    private const string Tables =
        """
        [
          { "$type": "Mobu.PotentialPointInfos", "_items": [ { "pureness": 2, "total": 2 }, { "pureness": 4, "total": 4 } ] },
          { "$type": "Mobu.StarterMobuInfos", "_items": [] },
          { "$type": "Mobu.MetamorphCollectibleInfos", "_items": [
            { "mobuCollection": "Mystic", "collectionId": 3, "maxMagicCard": 3 }, { "mobuCollection": "Frosty", "collectionId": 5, "maxMagicCard": 5 } ] },
          { "$type": "Mobu.MetamorphBodyInfos", "_items": [
            { "collectionId": 3, "fromClasses": ["Plant"], "toClasses": ["Dusk"] }, { "collectionId": 5, "fromClasses": ["Plant"], "toClasses": ["Dawn", "Mech"] },
            { "collectionId": 5, "fromClasses": ["Bug"], "toClasses": ["Bird"] } ] }
        ]
        """;

    private readonly DataSystem data = new();

    public CreatureTests()
    {
        Locator<DataSystem>.Set(data);
        // Goes through the same reader as bytes of a data file would, so the "$type" names have to
        // be ones that it knows.
        GameDataReader.Apply(GameDataReader.Read(Encoding.UTF8.GetBytes(Tables)), data);
    }

    /// <summary>
    /// The Locator is static, so tables left in it would be seen by later tests.
    /// </summary>
    public void Dispose() => Locator<DataSystem>.Set(null!);

    /// <param name="parts">Class and value of eyes, mouth, ears, horn, back and tail.</param>
    internal static string Genes(string parts, int bodyStage = 0, int skin = 0, int bodySkin = 0)
    {
        var body = new MobuBodyStructure { @class = CharacterClass.plant, bodySkin = bodySkin };
        // Pairs by position and stops at the shorter side: with fewer than six words the remaining
        // slots stay unset.
        foreach (var (slot, part) in GeneText.PartOrder.Zip(parts.Split(' ')))
        {
            var pieces = part.Split('-');
            // The slot comes from the order, the rest from the word: "plant-02" in the first place
            // becomes plant-eyes-02-01.
            body.parts[slot] = GeneText.PartOfId($"{pieces[0]}-{slot}-{pieces[1]}-01", skin);
        }
        return GeneText.Encode(body, bodyStage);
    }

    /// <summary>
    /// The two gene texts differ in the tail, beast-04 against bug-04, so exactly one part counts
    /// as morphed. Four of the six parts are Plant, which gives a pureness of 4.
    /// </summary>
    private static MobuData Creature(MobuType type = MobuType.kavri) => new()
    {
        id = 98765,
        mobuType = type,
        userID = "u1",
        @class = MobuClass.Plant,
        genes = Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", bodyStage: 2),
        genesMetamorph = Genes("plant-02 plant-04 plant-06 plant-08 beast-02 bug-04"),
    };

    [Fact]
    public void Genes_name_the_parts_and_what_became_of_them()
    {
        var (kavri, starter) = (Creature(), Creature(MobuType.starter));
        // An id is type, number and owner joined by underscores, and the type is read back in any
        // case of letters.
        Assert.Equal(("kavri_98765_u1", (MobuType.kavri, 98765L, "u1")), (kavri.Id, BaseMobuData.UnpackId("KAVRI_98765_u1")));
        // The tail is still beast-tail-04-01: parts follows genes, not genesMetamorph.
        Assert.Equal("plant-eyes-02-01 plant-mouth-04-01 plant-ears-06-01 plant-horn-08-01 beast-back-02-01 beast-tail-04-01", string.Join(' ', kavri.parts.Select(part => part.abilityStageId)));
        // The same genes give a starter stage 00 for its back where the kavri has 01.
        Assert.Equal(("beast-back-02-00", 2, 4), (starter.parts[4].abilityStageId, starter.BodyStage, starter.pureness));
        Assert.Equal([PartType.Tail], kavri.GetParts().Where(part => part.isMorphed).Select(part => part.type));
        Assert.Equal((true, 1, false), (kavri.IsMorphed(), kavri.GetTotalMorphedPart(), kavri.IsClassMorphed()));
        Assert.Equal("Mobu #98765", starter.Name());
        // With both gene texts equal nothing is morphed any more, and the given name replaces the
        // one made from the number.
        kavri.UpdateData(new MobuData { genes = kavri.genes, genesMetamorph = kavri.genes, name = "Leaf" });
        Assert.Equal((false, 0, "Leaf"), (kavri.IsMorphed(), kavri.GetTotalMorphedPart(), kavri.Name()));
    }

    [Fact]
    public void A_collection_decides_what_may_be_changed()
    {
        using var host = new Host();
        var mobu = Creature();
        // Without a collection the limit is 0, and the one morphed tail already exceeds it.
        Assert.Equal((0, true, false), (mobu.GetMaxMorphedPart(), mobu.IsExceedMaxMorph(), mobu.CanMorphBody()));
        mobu = new() { mobuType = MobuType.kavri, @class = MobuClass.Plant, genes = Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1) };
        Assert.Equal(["Frosty", "Mystic"], mobu.GetCollectibleTags().Order());
        // The creature belongs to both collections. Its limit is the 5 of Frosty although
        // Collection says Mystic, and the classes below come from Frosty's row for Plant as well,
        // not from Mystic's Dusk.
        Assert.Equal(("Mystic", 6, 5), (mobu.Collection, mobu.GetCollectableTagsOfParts().Count, mobu.GetMaxMorphedPart()));
        Assert.Equal([MobuClass.Dawn, MobuClass.Mech], mobu.GetAvailableMorphBodyClasses());

        // Lent out: the borrower may change it only with permission, and then the owner may not.
        mobu.userID = "owner";
        // The far expiry keeps the loan running for the whole test.
        mobu.ownership = new() { delegatorID = "owner", delegateeID = "friend", delegationExpireAt = long.MaxValue };
        Assert.True(mobu.CanMorph());
        mobu.ownership.delegateeMorphPermission = DelegateeMorphPermission.Allow;
        Assert.False(mobu.CanMorph());
        mobu.userID = "friend";
        Assert.True(mobu.CanMorph());
    }

    [Fact]
    public void Charms_take_the_points_that_the_parts_give()
    {
        using var host = new Host();
        var mobu = Creature();
        mobu.genesMetamorph = "";
        GameServerAPI.MobusData.Add(mobu);
        var config = new MobuConfig(mobu);
        Assert.Equal(new Dictionary<MobuClass, int> { [MobuClass.Plant] = 7, [MobuClass.Beast] = 2 }, config.GetTotalPPs());

        // Takes 5 of the 7 Plant points and leaves 2.
        Assert.True(config.TryEquipCharm(new() { itemId = "big", @class = MobuClass.Plant, potentialPoint = 5 }, PartType.Eyes));
        // Points are not the reason for this refusal, as 1 is needed and 2 are free; the charm is
        // Plant and the tail a Beast part.
        Assert.False(config.TryEquipCharm(new() { itemId = "big", @class = MobuClass.Plant, potentialPoint = 1 }, PartType.Tail));
        // Asks for 5 but gets the 2 that are left.
        Assert.Equal(2, config.GetEquipedCharmPP(new() { @class = MobuClass.Plant, potentialPoint = 5 }, PartType.Mouth)[MobuClass.Plant]);
        // A charm without a class draws on all classes: it wants 9, takes the remaining 2 Plant
        // and 2 Beast, and is accepted all the same.
        Assert.True(config.TryEquipCharm(new() { itemId = "any", @class = MobuClass.None, potentialPoint = 9 }, PartType.Tail));
        Assert.Equal((0, 0, true), (config.GetFreePPs()[MobuClass.Plant], config.GetFreePPs()[MobuClass.Beast], config.HasCharm("any", PartType.Tail)));
        // True does not mean that the charm is in place: with no points left the slot stays empty.
        Assert.True(config.TryEquipCharm(new() { itemId = "more", @class = MobuClass.None, potentialPoint = 1 }, PartType.Ears));
        Assert.True(config.charmPoints[PartType.Ears].IsEmpty());

        var free = new Dictionary<MobuClass, int> { [MobuClass.Beast] = 3, [MobuClass.Bird] = 1, [MobuClass.Plant] = 1 };
        // The preferred class pays first, then the smaller stocks: Plant 1, Bird 1, and Beast the
        // missing 2 of 4. The dictionary passed in is reduced on the way, from 3 Beast to 1.
        var share = MobuConfigCharmExt.GetEquipNeutralCharmPP(free, new() { potentialPoint = 4 }, MobuClass.Plant);
        Assert.Equal("Plant 1, Bird 1, Beast 2, 1 left", $"{string.Join(", ", share.Select(part => $"{part.Key} {part.Value}"))}, {free[MobuClass.Beast]} left");
    }

    [Fact]
    public void A_gift_is_locked_until_midnight_and_favourites_come_first()
    {
        using var host = new Host();
        var gift = new MobuData { id = 1, mobuType = MobuType.kavri, giftedAt = new DateTime(2024, 5, 6, 23, 30, 0, DateTimeKind.Utc).ToUnixTimeS() };
        // Given at 23:30 UTC, the creature is locked for half an hour, until the next midnight.
        Assert.Equal(new DateTime(2024, 5, 7), gift.UnlockTime);
        gift.playableAt = DateTime.UtcNow.ToUnixTimeS() + 100;
        Assert.True(gift.IsLocked);
        var team = new TeamData { fighters = [new() { mobuType = MobuType.kavri }, new() { mobuType = MobuType.kavri, playableAt = gift.playableAt }, new()] };
        Assert.Equal((1, true, false), (team.kavriSpirit, team.haveMobuLocked, team.haveMobuBanned));

        // An action that already has its response fills the client data without a server; creature
        // 2 becomes the favourite.
        GameServerAPI.Dispatch(new FluxAction((int)FluxActions.Type.GetClientData) { response = """{"setting":{"common":{"favMobus":[2]}}}""" });
        GameServerAPI.MobusData.AddRange([new() { id = 3 }, new() { id = 2 }, new() { id = 4, xp = { currentLevel = 9 } }, gift]);
        GameServerAPI.MobusData.SortMobuList();
        Assert.Equal([2L, 1, 4, 3], GameServerAPI.MobusData.Items.Select(mobu => mobu.id));
        // A copy, so that sorting by level leaves the order of the store alone.
        var list = GameServerAPI.MobusData.Items.ToList();
        BaseMobuData.SortMobuList(list, MobuSortMode.Level);
        // The favourite stays ahead of level 9. Of the two without xp, 3 precedes 1 although the
        // list had 1 first, so the sort decides and not the old order.
        Assert.Equal([2L, 4, 3, 1], list.Select(mobu => mobu.id));
    }
}
