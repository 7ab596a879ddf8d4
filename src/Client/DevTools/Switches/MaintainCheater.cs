using Core;

namespace Mobu;

/// <summary>Lets developers into a game that is under maintenance.</summary>
public class MaintainCheater : KeyCheater
{
    public static bool passed
    {
        get => MaintenanceData.passed;
        set => MaintenanceData.passed = value;
    }

    protected override bool IsListening => !passed;

    protected override void Execute()
    {
        passed = true;
        SignalHub.Emit(new BypassMaintenanceScreen());
    }
}
