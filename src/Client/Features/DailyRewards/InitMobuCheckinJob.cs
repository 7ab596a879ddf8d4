using System.Linq;
using Core;
using Home.Rewards;

namespace Mobu;

/// <summary>Asks for the check-ins of creatures; nothing waits for them.</summary>
public class InitMobuCheckinJob : Job
{
    protected override void Execute()
    {
        Locator<MobuCheckinSystem>.Set(new MobuCheckinSystem());
        GetMobuCheckinEvents();
    }

    private static async void GetMobuCheckinEvents()
    {
        foreach (var info in Locators.DataSystem.Get<MobuCheckinInfos>().ToList())
        {
            await Locators.GameAPIService.GetMobuCheckin(info.eventId);
        }
    }
}
