using System.Collections.Generic;

namespace Engine;

/// <summary>The objects that come and go together.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> RootList = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => RootList;
}

/// <summary>A scene on its way. A routine can wait for it.</summary>
public sealed class SceneLoad(string name) : IWait
{
    /// <summary>Where a load stands that only waits to be let in.</summary>
    public const float Ready = .9f;

    public string Name { get; } = name;

    /// <summary>While false, the load stops at <see cref="Ready"/> and the old scene stays.</summary>
    public bool AllowActivation { get; set; } = true;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; internal set; }

    public bool IsDone => Progress >= 1;

    public bool KeepWaiting => !IsDone;
}
