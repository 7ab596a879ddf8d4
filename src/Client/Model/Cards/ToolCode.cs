namespace Tovren.State;

public sealed partial class ToolCode
{
    /// <summary>What a card of a body part takes from its part: class, slot and value.</summary>
    public (string PartClass, string PartType, uint PartValue) GetPartInfo() => ("tool", CaseName.ToLowerInvariant(), 2);
}
