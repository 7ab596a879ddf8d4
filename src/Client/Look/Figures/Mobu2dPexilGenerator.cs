namespace Mobu;

/// <summary>Makes the figures of creatures from their genes.</summary>
public partial class Mobu2dPexilGenerator
{
}
