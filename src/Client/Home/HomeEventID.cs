namespace Mobu;

/// <summary>What the parts of the home screen tell each other.</summary>
public enum HomeEventID
{
    None,
    OnDojoSetPosition,
    OnDojoRemovePosition,
    OnDojoStartChangePosition,
    OnDojoEndChangePosition,
    OnDojoSelectMobu,
    OnDojoSpawnedMobu,
    OnStartListenAddress,
    OnRemoveDirectAddress,
    OnAddDirectAddress,
    CursorChange,
}
