/*
 * Plays through the growth, morphing, crafting, equipping and feeding of creatures by way of the
 * game's requests. Each test makes its own guest, hands him goods with Cheat, and then uses Do for
 * what must succeed and Refused for the error code of what must not. The steps build on each
 * other: amounts expected late in a test come from all that was given and spent before. The server
 * and its clock are shared by the class, so a moved clock is set back.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests;

/// <summary>Creatures that grow, change and wear things, and what is made for them.</summary>
public sealed class GrowthTests(ServerHouse house) : IClassFixture<ServerHouse>
{
    private const string me = "/game/v2/users/me", rpc = "/game/v2/rpc/users/me";

    /// <summary>A beast of the collection "Tovren": six beast parts of the value 2.</summary>
    private const string collectible = "0x000000000000020000000000C0000000000000000800400200000000080040020000000008004002000000000800400200000000080040020000000008004002";

    [Fact]
    public async Task A_starter_grows_part_by_part_and_awakens()
    {
        var guest = await Visitor.Guest(house.Server);
        // The eyes take 4 and leave 24. The other five parts and the awakening use up exactly
        // those 24, so the bag is empty at the end.
        await guest.Cheat("wood", 28);
        var eyes = await guest.Do($"PUT {me}/starter-mobus", new { mobuID = 1, partType = "eyes" });
        Assert.Equal((325, 2), ((int)eyes["mobu"]!["stats"]!["hp"]!, (int)eyes["mobu"]!["stats"]!["speed"]!));
        Assert.Equal(24, (int)eyes["userItems"]![0]!["quantity"]!);
        // A part that is already ahead cannot grow again until the whole creature has awakened.
        Assert.Equal("ERR_PART_WAITS_FOR_BODY", await guest.Refused($"PUT {me}/starter-mobus", new { mobuID = 1, partType = "eyes" }));
        // Without a partType the request means the awakening, which is refused while only the eyes
        // have grown.
        Assert.Equal("ERR_PARTS_TOO_SMALL", await guest.Refused($"PUT {me}/starter-mobus", new { mobuID = 1 }));
        foreach (string part in new[] { "mouth", "ears", "horn", "back", "tail" })
        {
            await guest.Do($"PUT {me}/starter-mobus", new { mobuID = 1, partType = part });
        }

        var awake = await guest.Do($"PUT {me}/starter-mobus", new { mobuID = 1 });
        Assert.Equal(425, (int)awake["mobu"]!["stats"]!["hp"]!);
        Assert.Equal(6, (int)awake["milestonePoint"]!);
        Assert.Equal(0, await guest.Held("wood"));
        var claim = await guest.Do($"POST {rpc}/starter-mobus/1/claim-upgrade-milestone");
        Assert.All(claim["milestones"]!, milestone => Assert.True((bool)milestone["isClaimed"]!));
        // The first call claimed all that was open, so a second finds nothing.
        Assert.Equal("ERR_NOTHING_TO_CLAIM", await guest.Refused($"POST {rpc}/starter-mobus/1/claim-upgrade-milestone"));
    }

    [Fact]
    public async Task A_collectible_creature_morphs_and_turns_back()
    {
        var guest = await Visitor.Guest(house.Server);
        var born = (await guest.Do($"POST /game/v2/rpc/users/{guest.ID}/cheats/mobus", new { genes = new[] { collectible } }))["mobus"]!.Single();
        string upgrade = $"POST {rpc}/mobus/{born["id"]}/upgrade";
        foreach (string essence in new[] { "beast_essence", "plant_essence" })
        {
            await guest.Cheat(essence, 20);
        }
        await guest.Cheat("gold", 900);

        // The later requests are copies made by "with", each changing only what it names; this
        // order itself stays as it is.
        var order = new { partType = "Mouth", partValue = 4, partClass = "Plant", assuranceRate = 40, morphTicket = "" };
        Assert.Equal("ERR_INVALID_REQUEST_ARGUMENT", await guest.Refused(upgrade, order with { partValue = 77 }));
        var morphed = await guest.Do(upgrade, order);
        string genes = (string)morphed["mobu"]!["genesMetamorph"]!;
        // The genes are decoded again, so the check rests on the part that they hold and not on
        // the reply's other members.
        var mouth = GeneText.Decode(genes).parts[Brelvane.MobuMixer.MobuPartType.mouth].groups[0];
        Assert.Equal((Brelvane.MobuMixer.CharacterClass.plant, 4), (mouth.@class, mouth.value));
        Assert.Equal("[beast_essence -2, plant_essence -3, gold -410]", Text(morphed["deltaItems"]));
        // The mouth is still changed, so a second part is one too many for this creature; the
        // mouth itself may be changed again.
        Assert.Equal("ERR_TOO_MANY_PARTS_CHANGED", await guest.Refused(upgrade, order with { partType = "Tail" }));

        // Beast with the value 2 is the mouth it was born with, so the text must match the first
        // genes digit for digit.
        var back = await guest.Do(upgrade, order with { partClass = "Beast", partValue = 2, assuranceRate = 0 });
        Assert.Equal(collectible, (string?)back["mobu"]!["genesMetamorph"]);
        var plant = await guest.Do(upgrade + "-body", new { @class = "Plant", assuranceRate = 0, morphTicket = "" });
        Assert.Equal("Plant", (string?)plant["mobu"]!["class"]);
        // The ticket may be left out altogether, not just be empty.
        Assert.Equal("Beast", (string?)(await guest.Do(upgrade + "-body", new { @class = "Beast", assuranceRate = 0 }))["mobu"]!["class"]);

        // To another guest the creature does not exist: the answer is the same as for a thing that
        // cannot be found.
        Assert.Equal("ERR_RESOURCE_NOT_FOUND", await (await Visitor.Guest(house.Server)).Refused(upgrade, order));
    }

    [Fact]
    public async Task Runes_are_crafted_joined_and_taken_apart()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Cheat("wood", 40);
        await guest.Cheat("stone", 20);
        // Two misses bring the pity that makes the third rune rare.
        await guest.Do($"POST {me}/items/craft", new { recipeID = "forge", quantity = 1, utilitySlots = new string[0] });
        var third = await guest.Do($"POST {me}/items/craft", new { recipeID = "forge", quantity = 2, utilitySlots = new string[0] });
        Assert.Equal("[rune_spark 1, rune_blaze 1]", Text(third["deltaCraftingItems"]));
        // The rare rune uses the pity up, so its points start again at 0.
        Assert.Equal((1, 0), ((int)third["pity"]!["id"]!, (int)third["pity"]!["points"]!));
        // Nobody holds more than five sunstones.
        Assert.Equal("[gold 100, sunstone 5]", Text(third["deltaCraftingLevelUpItems"]));

        await guest.Cheat("utility", 1);
        // The pity was just emptied, so here it is the utility in the slot that makes the rune
        // rare.
        var sure = await guest.Do($"POST {me}/items/craft", new { recipeID = "forge", quantity = 1, utilitySlots = new[] { "utility" } });
        Assert.Equal("[rune_blaze 1]", Text(sure["deltaCraftingItems"]));

        // Two sparks and two blazes came from crafting. With these there are 9 and 3, just enough
        // for two groups of sparks, one group of blazes, and three sparks left over.
        await guest.Cheat("rune_spark", 7);
        await guest.Cheat("rune_blaze", 1);
        // A new rune counts also where older ones of its kind are used up.
        object Upgrades(string id, int times) => new { items = Enumerable.Repeat(new { itemID = id, quantity = 3 }, times), utilityItems = new string[0] };
        // Each group of three makes one rune, so nine go in and three come out, for 6 wood and 3
        // stone. The bag then holds 9 - 6 + 1 = 4 sparks.
        var joined = await guest.Do($"POST {rpc}/runes/mass-upgrade", new { items = new[] { Upgrades("rune_spark", 2), Upgrades("rune_blaze", 1) } });
        Assert.Equal("[rune_spark -6, rune_blaze -3, wood -6, stone -3, rune_blaze 2, rune_spark 1]", Text(joined["deltaItems"]));
        // Two are refused, as an upgrade takes three.
        Assert.Equal("ERR_RUNES_MAKE_NO_UPGRADE", await guest.Refused($"POST {rpc}/runes/upgrade", new { items = new[] { new { itemID = "rune_spark", quantity = 2 } } }));

        // Read just before, because crafting and joining have changed the amount by now; the four
        // sparks then bring 30 stone each.
        int stone = await guest.Held("stone");
        await guest.Do($"POST {me}/items/disenchant", new { charms = new string[0], runes = new[] { new { itemId = "rune_spark", quantity = 4 } } });
        Assert.Equal((0, stone + 120, 0), (await guest.Held("rune_spark"), await guest.Held("stone"), await guest.Held("qtl")));
    }

    [Fact]
    public async Task A_creature_wears_only_what_is_free_and_fits()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Cheat("rune_spark", 1);
        await guest.Cheat("rune_old", 1);
        await guest.Cheat("charm_leaf", 1);
        string Of(int creature) => $"POST {me}/fighters/{creature}/configs?mobuType=starter";
        // Puts the one charm on the eyes, with a free number of Plant points, so that the same
        // charm can be tried with too few points or on the wrong creature.
        object Charm(int points) => new { charmPoints = new { Eyes = new { charm = "charm_leaf", points = new { Plant = points } } } };

        // A part set to null is accepted and carries no charm.
        var worn = await guest.Do(Of(1), new { runes = new[] { "rune_spark" }, charmPoints = new { Tail = (object?)null } });
        // The guest holds a single spark and creature 1 wears it, so none is free for creature 2.
        Assert.Equal("ERR_ITEM_NOT_AVAILABLE", await guest.Refused(Of(2), new { runes = new[] { "rune_spark" } }));
        Assert.Equal("ERR_ITEM_EXPIRED", await guest.Refused(Of(2), new { runes = new[] { "rune_old" } }));
        Assert.Equal("ERR_ITEM_NOT_AVAILABLE", await guest.Refused($"POST {me}/items/disenchant", new { runes = new[] { new { itemId = "rune_spark", quantity = 1 } } }));
        await guest.Cheat("rune_spark", 1);
        var spark = new { itemId = "rune_spark", quantity = 1 };
        // Each entry alone would fit the one free spark, but together they ask for two. Quantities
        // of the same rune must be added up before they are compared.
        Assert.Equal("ERR_ITEM_NOT_AVAILABLE", await guest.Refused($"POST {me}/items/disenchant", new { runes = new[] { spark, spark } }));
        await guest.Do($"POST {me}/items/disenchant", new { runes = new[] { spark } });
        Assert.Equal("ERR_ITEM_DOES_NOT_FIT", await guest.Refused(Of(1), Charm(4)));
        // Creature 2 can wear this charm, but 3 points are too few and 4 are enough.
        Assert.Equal("ERR_NOT_ENOUGH_POTENTIAL_POINTS", await guest.Refused(Of(2), Charm(3)));
        await guest.Do(Of(2), Charm(4));
        // An empty list takes the rune off. The configuration is changed in place and keeps its
        // ID, and the spark is free for creature 2 in the next step.
        Assert.Equal(worn["id"], (await guest.Do(Of(1), new { runes = new string[0] }))["id"]);
        await guest.Do(Of(2), new { runes = new[] { "rune_spark" } });

        // What ran out since stays on while the rest changes, and comes off, by itself when the game starts again.
        house.Clock.Ahead = DateTimeOffset.UnixEpoch.AddSeconds(500) - DateTimeOffset.UtcNow;
        // The clock now reads 500 seconds after the start of Unix time, when this rune has not yet
        // run out and can still be put on.
        await guest.Do(Of(3), new { runes = new[] { "rune_old" } });
        house.Clock.Ahead = default;
        await guest.Do(Of(3), new { runes = new[] { "rune_old" }, charmPoints = new { Tail = (object?)null } });
        Assert.DoesNotContain("rune_old", (await guest.Do($"GET {me}/fighters/configs"))["_items"]!.SelectMany(worn => worn["runes"]!).Select(rune => (string?)rune));
        // This shows that the rune really came off and was not just hidden from the list: while
        // worn, the same request was accepted.
        Assert.Equal("ERR_ITEM_EXPIRED", await guest.Refused(Of(3), new { runes = new[] { "rune_old" } }));
    }

    [Fact]
    public async Task Potions_raise_a_creature_up_to_its_ascension()
    {
        var guest = await Visitor.Guest(house.Server);
        await guest.Cheat("potion_small", 9);
        // The potionID can be left out, as the later requests do; itemID alone names the potion.
        await guest.Do($"POST {rpc}/items/consume-potion", new { itemID = "potion_small", potionID = "potion_small", quantity = 1, mobuID = 1, mobuType = "starter" });
        var xp = (await guest.Do($"GET {me}/fighters/1?mobuType=starter"))["xp"]!;
        Assert.Equal((2, 20), ((int)xp["currentLevel"]!, (int)xp["currentXP"]!));
        // Two are enough for that, and the others stay in the bag.
        var eaten = await guest.Do($"POST {rpc}/items/consume-potion", new { itemID = "potion_small", quantity = 8, mobuID = 1, mobuType = "starter" });
        Assert.Equal("[potion_small 6]", Text(eaten["userItems"]));
        xp = (await guest.Do($"GET {me}/fighters/1?mobuType=starter"))["xp"]!;
        // The level stays at 2 and the points stop at 200, since the creature has to ascend before
        // it can gain more.
        Assert.Equal((2, 200, true), ((int)xp["currentLevel"]!, (int)xp["currentXP"]!, (bool)xp["ascendable"]!));
        Assert.InRange((int)xp["todayGained"]!, 1, (int)xp["todayCap"]!);

        await guest.Cheat("booster_sun", 1);
        // A booster names no creature: it gives the guest a blessing, and that acts on whatever
        // creature is fed afterwards.
        await guest.Do($"POST {rpc}/items/consume-potion", new { itemID = "booster_sun", quantity = 1 });
        Assert.Equal("sunshine", (string?)(await guest.Do($"GET {me}/blessings?offset=0&limit=100"))["_items"]!.Single()["blessingID"]);
        await guest.Cheat("potion_small", 1);
        await guest.Do($"POST {rpc}/items/consume-potion", new { itemID = "potion_small", quantity = 1, mobuID = 2, mobuType = "starter" });
        // Creature 2 had eaten nothing today, so the 180 come from one potion under the blessing,
        // and what creature 1 gained is not counted in.
        Assert.Equal(180, (int)(await guest.Do($"GET {me}/fighters/2?mobuType=starter"))["xp"]!["todayGained"]!);
    }

    /// <summary>
    /// Writes a list as one line in the order of the reply, so that a comparison also checks the
    /// order: an itemID "gold" with the quantity -410 gives "[gold -410]". Both spellings of the ID
    /// are read, as replies use either. The invariant form keeps the minus sign the same under
    /// every culture.
    /// </summary>
    private static string Text(JToken? items) => "[" + string.Join(", ", items!.Select(item => FormattableString.Invariant($"{item["itemID"] ?? item["itemId"]} {(int)item["quantity"]!}"))) + "]";
}
