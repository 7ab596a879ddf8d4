using Core;

namespace Mobu;

/// <summary>Short names of the services that everybody uses. Each is null until its start-up job has made it.</summary>
public static partial class Locators
{
    public static DataSystem DataSystem => Locator<DataSystem>.Instance;

    public static AssetDB AssetDB => Locator<AssetDB>.Instance;
}
