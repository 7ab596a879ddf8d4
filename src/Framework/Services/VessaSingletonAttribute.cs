using System;

namespace MobuCore.Singleton;

/// <summary>How the one instance of a manager comes about, and how long it lives.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class VessaSingletonAttribute : Attribute
{
    public enum Type
    {
        ExistsInScene,
        LoadedFromResources,
        CreateOnNewScenode,
    }

    public VessaSingletonAttribute(Type type, bool destroyInstanceOnLevelLoad = true, string resourcesPath = "", bool allowSet = false, params string[] destroyAtScenes)
        : this([type], destroyInstanceOnLevelLoad, resourcesPath, allowSet) =>
        this.destroyAtScenes = destroyAtScenes;

    public VessaSingletonAttribute(Type[] types, bool destroyInstanceOnLevelLoad = true, string resourcesPath = "", bool allowSet = false)
    {
        singletonTypePriority = types;
        destroyOnLoad = destroyInstanceOnLevelLoad;
        resourcesLoadPath = resourcesPath;
        allowSetInstance = allowSet;
    }

    /// <summary>Tried in this order.</summary>
    public Type[] singletonTypePriority { get; }

    /// <summary>Goes with the scene in which it was made.</summary>
    public bool destroyOnLoad { get; }

    public string resourcesLoadPath { get; }

    public bool allowSetInstance { get; }

    /// <summary>Loading one of these starts the manager anew.</summary>
    public string[] destroyAtScenes { get; } = [];
}
