namespace Mobu;

/// <summary>Knows who can draw which kind of figure.</summary>
public partial class PexilRenderSystem
{
}
