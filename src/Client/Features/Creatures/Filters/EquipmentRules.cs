/*
 * Rules that pick creatures by their runes and charms, each deciding in IsMatch for one creature.
 * The first looks at what is worn now, the other two at what could be worn. Those two let all
 * creatures pass while no rune or charm is set.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>By what it wears. Any of these is enough.</summary>
public class MobuFilterByEquipment : DataFilterRule<MobuData>
{
    public bool hasRune = true;
    public bool hasCharm = true;
    public bool hasNone = true;

    public override int Priority => 5;

    public override bool IsMatch(MobuData item)
    {
        var config = GameServerAPI.MobuConfigs.Find(item.Id);
        // A creature without a config counts as wearing nothing, so it passes through hasNone.
        // With all three flags off no creature passes.
        var (rune, charm) = (config?.runes is { Count: > 0 }, config?.charmPoints.Values.Any(slot => slot.charm.IsOk()) == true);
        return (hasRune && rune) || (hasCharm && charm) || (hasNone && !rune && !charm);
    }
}

/// <summary>Could wear this rune.</summary>
public class MobuFilterByEquipRune : DataFilterRule<MobuData>
{
    public RuneInfo runeInfo;

    public override int Priority => 10;

    public override bool IsMatch(MobuData item) => runeInfo == null || runeInfo.@class == MobuClass.None || runeInfo.@class == item.@class;
}

/// <summary>Has a card that could take this charm, whatever hangs on it now.</summary>
public class MobuFilterByEquipCharm : DataFilterRule<MobuData>
{
    public CharmInfo charmInfo;

    public override int Priority => 10;

    public override bool IsMatch(MobuData item)
    {
        if (charmInfo == null)
        {
            return true;
        }
        // A creature that was never fitted out still needs a config, from which its free points
        // are counted.
        var config = GameServerAPI.MobuConfigs.Find(item.Id) ?? new MobuConfig(item);
        // One and the same part has to pass all the tests; a fitting class on one and enough
        // points on another don't add up.
        return item.GetParts().Exists(part => part.ToCard() is { } card && IsMatchClass(card) && IsMatchTag(card) && HasEnoughPotentialPoints(config, part));
    }

    public bool IsMatchClass(CardInfo card) => charmInfo.FitsClass(card);

    public bool IsMatchTag(CardInfo card) => charmInfo.FitsTags(card);

    public bool HasEnoughPotentialPoints(MobuConfig config, Part part)
    {
        var free = config.GetFreePPs();
        // A charm without a class may draw on the points of all classes, another only on those of
        // the part's class. With 2 and 1 free in two classes, a cost of 3 is met by the first kind
        // (3 >= 3) but not by the second (2 < 3).
        return (charmInfo.@class == MobuClass.None ? free.Values.Sum() : free.GetValueOrDefault(part.@class)) >= charmInfo.potentialPoint;
    }
}
