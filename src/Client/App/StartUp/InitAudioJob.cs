using Core;

namespace Mobu;

public class InitAudioJob : Job
{
    public override bool CompleteAfterExecution => false;

    protected override void Execute() => AudioManager.instance.Initialize(Complete);
}
