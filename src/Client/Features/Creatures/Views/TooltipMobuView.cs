using Engine;

namespace Mobu;

/// <summary>Names the creature that a tooltip is about.</summary>
public class TooltipMobuView : Component
{
    [NotInTemplate] public string MobuId { get; set; }
}
