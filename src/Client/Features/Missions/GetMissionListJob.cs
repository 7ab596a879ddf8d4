using System.Threading.Tasks;

namespace Mobu;

public class GetMissionListJob : OptionalLoadJob
{
    protected override Task Load() => Locators.GameAPIService.GetMissions();
}
