/*
 * Keeps a short history of stages, newest at the end, which starts with a HomeStage from
 * InitManager. Pushing or clearing also notes the logged-in user in a static field, and
 * HasLastStage compares against it.
 */
using System.Collections.Generic;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Remembers the last stages, so that the home screen opens where the player came from.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed class StageManager : VessaSingleton<StageManager>
{
    private const int MostStages = 3;

    /// <summary>Whose stages these are.</summary>
    private static string _currentUserId;

    private readonly List<GameStage> _stageQueue = [];

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<GameStage> stageQueue => _stageQueue;

    public GameStage stage => _stageQueue.Count > 0 ? _stageQueue[^1] : null;

    public GameStage lastStage => _stageQueue.Count > 1 ? _stageQueue[^2] : null;

    /// <summary>Null when it is of another kind.</summary>
    public T GetStageAs<T>()
        where T : GameStage => stage as T;

    public T GetLastStageAs<T>()
        where T : GameStage => lastStage as T;

    public void PushStage(GameStage next)
    {
        UpdateCurrentUserId();
        _stageQueue.Add(next);
        // Drops the oldest first: Home, A, B and then C leaves A, B, C, with C as stage and B as
        // lastStage.
        while (_stageQueue.Count > MostStages)
        {
            _stageQueue.RemoveAt(0);
        }
    }

    public void ClearAllStage()
    {
        UpdateCurrentUserId();
        _stageQueue.Clear();
    }

    /// <summary>
    /// False after another user logs in, until a push or clear notes the new id, and false while
    /// fewer than two stages are held.
    /// </summary>
    public bool HasLastStage() => _currentUserId == GameServerAPI.LoginState?.userID && lastStage != null;

    public void UpdateCurrentUserId() => _currentUserId = GameServerAPI.LoginState?.userID;

    protected override void InitManager()
    {
        base.InitManager();
        PushStage(new HomeStage());
    }
}
