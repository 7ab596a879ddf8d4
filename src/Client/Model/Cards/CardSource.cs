/*
 * Tells the class, slot and value of the part behind a card, whatever the card comes from. A body
 * part answers for itself and a tool through GetPartInfo. Any other source gets beast, eyes and 2,
 * which CardState joins to the key "beast-eyes-02".
 */
namespace Tovren.State;

public sealed partial class CardSource
{
    public string PartClass => TheMobuPartVariant is { } source
        ? source.Part.PartClass().ToString().ToLowerInvariant()
        : ToolVariant?.GetPartInfo().PartClass ?? "beast";

    public string PartType => TheMobuPartVariant is { } source
        ? source.Part.PartType().ToString()
        : ToolVariant?.GetPartInfo().PartType ?? "eyes";

    public int PartValue => TheMobuPartVariant is { } source
        ? (int)source.Part.PartValue()
        : (int)(ToolVariant?.GetPartInfo().PartValue ?? 2);

    public sealed partial class Tool
    {
        /// <summary>A tool that this program has no name for brings its own.</summary>
        public (string PartClass, string PartType, uint PartValue) GetPartInfo() => string.IsNullOrEmpty(CodeString)
            ? Code.GetPartInfo()
            : ("tool", CodeString.Replace(" ", "").ToLowerInvariant(), 2);
    }
}
