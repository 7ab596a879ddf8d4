using Core;

namespace Mobu;

/// <summary>Short names of the services that everybody uses.</summary>
public static partial class Locators
{
    public static DataSystem DataSystem => Locator<DataSystem>.Instance;
}
