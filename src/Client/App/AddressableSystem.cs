namespace Mobu;

/// <summary>The catalogue of assets that come from the content service.</summary>
public partial class AddressableSystem
{
}
