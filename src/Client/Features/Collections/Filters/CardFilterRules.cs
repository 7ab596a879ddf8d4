/*
 * Tests cards one at a time by part type, part value and stage, keyword, display flag or a set of
 * parameters. The rules are independent of each other, and one that takes a choice reads it from a
 * public field at the moment IsMatch runs.
 */
namespace Mobu;

public class CardFilterByPartType : DataFilterRule<CardInfo>
{
    public PartType partType = PartType.Eyes;

    public override bool IsMatch(CardInfo item) => item.partType == partType;
}

/// <summary>Creatures of the chain have the parts with odd numbers, starters the others.</summary>
public class CardFilterByType : DataFilterRule<CardInfo>
{
    public bool isNft = true;
    public bool isStarter = true;

    public override int Priority => 5;

    public override bool IsMatch(CardInfo item)
    {
        // Compared with 0 and not with 1, because -3 % 2 is -1 in C#.
        var isOdd = item.partValue % 2 != 0;
        // With both flags on everything passes; with both off nothing can, as the part value would
        // have to be odd and even at once.
        return (isNft || isOdd) && (isStarter || (!isOdd && item.stage != 0));
    }
}

public class CardFilterByKeyword : KeywordRule<CardInfo>
{
    protected override string[] TextsOf(CardInfo item)
    {
        var visual = item.GetVisualInfo(null, 0);
        return [item.EngName(), visual.lName, item.EngDesc(), visual.lDesc];
    }
}

public class CardFilterByCollectionDisplay : DataFilterRule<CardInfo>
{
    public override bool IsMatch(CardInfo item) => item.collectionDisplay;
}

/// <summary>The choices of the card filter.</summary>
public class CardFilterByParams : DataFilterRule<CardInfo>
{
    public AbilityCardFilterParams param;

    public override int Priority => 11;

    public override bool IsMatch(CardInfo item) => param == null || param.IsMatched(item);
}
