/*
 * Hands on the part's class, slot and value from the card's source.
 */
namespace Tovren.State;

public sealed partial class CardInfo
{
    public string PartClass => Source.PartClass;
    public string PartType => Source.PartType;
    public int PartValue => Source.PartValue;
}
