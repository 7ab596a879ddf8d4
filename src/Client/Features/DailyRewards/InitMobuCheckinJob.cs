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

    public static Task LoadEvents() => BelongingsKeeper.instance.Renew(Belongings.CheckIns);
}
