namespace Mobu;

/// <summary>Plays a recorded battle.</summary>
public class ReplayBattleProcessor : BattleProcessor
{
    protected BattleReplayStage replayStage { get; private set; }

    public override void InitConnection()
    {
        replayStage = StageManager.instance.GetStageAs<BattleReplayStage>();
        AddAllMessages();
    }

    /// <summary>They are no news: energy and clock follow them when they are played.</summary>
    protected virtual void AddAllMessages()
    {
        foreach (var message in replayStage.GetActions())
        {
            Take(message, isNews: false);
        }
    }
}
