using Core;

namespace Mobu;

/// <summary>A new data system with what all players of this machine share.</summary>
public class InitDataSystemJob : Job
{
    protected override void Execute()
    {
        Locator<DataSystem>.Instance?.Close();
        var system = new DataSystem();
        system.AddRepo(new DataStorage(typeof(SharedPersistentData), "shared"));
        Locator<DataSystem>.Set(system);
        Locator<InventorySystem>.Set(new InventorySystem());
    }
}

/// <summary>What belongs to one player lies in a folder of his own.</summary>
public class InitDataAfterLogin : Job
{
    protected override void Execute() =>
        Locators.DataSystem.AddRepo(new DataStorage(typeof(PersistentData), GameServerAPI.LoginState.userID));
}
