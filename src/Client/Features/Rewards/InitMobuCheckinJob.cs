using Core;
using Home.Rewards;

namespace Mobu;

/// <summary>The check-ins of creatures begin empty.</summary>
public class InitMobuCheckinJob : Job
{
    protected override void Execute() => Locator<MobuCheckinSystem>.Set(new MobuCheckinSystem());
}
