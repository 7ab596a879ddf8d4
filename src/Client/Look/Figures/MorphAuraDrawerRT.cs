using Engine;

namespace Mobu;

/// <summary>Draws the aura of changed creatures once for all of them.</summary>
public partial class MorphAuraDrawerRT : Component
{
}
