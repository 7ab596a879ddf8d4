using System.Collections.Generic;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The last stages of the game, so that home can open the screen from which a battle was begun.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public class StageManager : VessaSingleton<StageManager>
{
    private const int Kept = 3;

    private static string currentUserId;

    private readonly List<GameStage> _stageQueue = [];

    public GameStage stage => _stageQueue.Count > 0 ? _stageQueue[^1] : null;

    public GameStage lastStage => _stageQueue.Count > 1 ? _stageQueue[^2] : null;

    public T GetStageAs<T>()
        where T : GameStage => stage as T;

    public T GetLastStageAs<T>()
        where T : GameStage => lastStage as T;

    /// <summary>Whether the stage before belongs to the player of now.</summary>
    public bool HasLastStage() => lastStage != null && currentUserId == GameServerAPI.LoginState?.userID;

    public void PushStage(GameStage next)
    {
        UpdateCurrentUserId();
        _stageQueue.Add(next);
        if (_stageQueue.Count > Kept)
        {
            _stageQueue.RemoveAt(0);
        }
    }

    public void ClearAllStage()
    {
        UpdateCurrentUserId();
        _stageQueue.Clear();
    }

    public void UpdateCurrentUserId() => currentUserId = GameServerAPI.LoginState?.userID;

    protected override void InitManager() => PushStage(new HomeStage());
}
