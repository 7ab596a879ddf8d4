using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Home.Rewards;

namespace Mobu;

/// <summary>Asks for the check-ins of creatures; nothing waits for them.</summary>
public class InitMobuCheckinJob : Job
{
    protected override void Execute()
    {
        Locator<MobuCheckinSystem>.Set(new MobuCheckinSystem());
        LoadEvents().Watch();
    }

    public static async Task LoadEvents()
    {
        foreach (var info in Locators.DataSystem.Get<MobuCheckinInfos>().ToList())
        {
            await Locators.GameAPIService.GetMobuCheckin(info.eventId);
        }
    }
}
