using System;
using Engine;

namespace MobuCore.Singleton;

/// <summary>A manager of which there is one. It is made on the first access.</summary>
public abstract class VessaSingleton<T> : Component
    where T : VessaSingleton<T>, new()
{
    private static T _instance;

    public static bool InstanceExists => !_instance.IsMissing();

    public static T instance
    {
        get
        {
            TouchInstance();
            return _instance;
        }
    }

    public static void TouchInstance()
    {
        if (InstanceExists)
        {
            return;
        }
        var owner = new SceneObject(typeof(T).Name);
        owner.KeepAcrossScenes();
        _instance = owner.Add<T>();
        _instance.InitManager();
    }

    public static void DestroyInstance()
    {
        if (InstanceExists)
        {
            _instance.Owner.DestroyNow();
        }
        _instance = null;
    }

    /// <summary>Runs once, when the instance is made.</summary>
    protected virtual void InitManager()
    {
    }
}
