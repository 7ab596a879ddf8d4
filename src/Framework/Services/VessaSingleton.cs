/*
 * Keeps one instance of each manager class in a static field of the generic base, so that each T
 * has its own. Reading the instance leads through TouchInstance to Generate, which tries the ways
 * listed in the class's attribute until one yields an object, and then calls InitManager. Created
 * turns away a second copy and listens for scene loads, so that the manager can go in the scenes
 * its attribute names. Destroyed ends the listening and clears the field, after which the next
 * access makes a new instance.
 */
using System;
using System.Linq;
using System.Reflection;
using Engine;
using Type = MobuCore.Singleton.VessaSingletonAttribute.Type;

namespace MobuCore.Singleton;

/// <summary>A manager of which there is one. The first access makes it as its attribute says.</summary>
public abstract class VessaSingleton<T> : Component
    where T : VessaSingleton<T>
{
    private static T? s_instance;

    /// <summary>
    /// Kept so that Destroyed can unsubscribe the very delegate that Created added. It stays null
    /// in a copy that was turned away.
    /// </summary>
    private Action<Scene>? _sceneLoaded;

    public static bool InstanceExists => !s_instance.IsMissing();

    /// <summary>The instance if there is one.</summary>
    public static T? UnsafeInstance => s_instance.OrNull();

    public static T instance
    {
        get
        {
            TouchInstance();
            // This can still be null, despite the mark: when the attribute is missing or none of
            // its ways yields an object.
            return UnsafeInstance!;
        }
        set
        {
            if (FindAttribute() is not { } attribute)
            {
                return;
            }
            if (attribute.allowSetInstance)
            {
                s_instance = value;
            }
            else
            {
                EngineLog.Error($"{typeof(T).Name} is not allowed to set instances.  Please set the allowSetInstace flag to true to enable this feature.");
            }
        }
    }

    public static void TouchInstance()
    {
        if (!InstanceExists)
        {
            Generate();
        }
    }

    /// <param name="wholeObject">Also the object that carries it.</param>
    public static void DestroyInstance(bool wholeObject = true)
    {
        if (!InstanceExists)
        {
            return;
        }
        var gone = s_instance!;
        // Cleared before the object goes, so that from here on the manager no longer counts as
        // existing.
        s_instance = null;
        if (wholeObject)
        {
            gone.Owner.DestroyNow();
        }
        else
        {
            gone.DestroyNow();
        }
    }

    /// <summary>Runs once, when the instance has been made.</summary>
    protected virtual void InitManager()
    {
    }

    protected override void Created()
    {
        // Only a copy that meets a different live instance is destroyed, and it returns before it
        // subscribes. Created doesn't register the object itself; that is left to Generate or the
        // setter.
        if (InstanceExists && s_instance != this)
        {
            Owner.Destroy();
            return;
        }
        _sceneLoaded = scene =>
        {
            // The field is filled only by Generate and the setter, and both need the attribute, so
            // it can't be missing once this instance is the registered one.
            if (s_instance == this && FindAttribute()!.destroyAtScenes.Contains(scene.Name))
            {
                DestroyInstance();
            }
        };
        Scenes.Loaded += _sceneLoaded;
    }

    protected override void Destroyed()
    {
        Scenes.Loaded -= _sceneLoaded;
        // Else all that it knew would stay in memory.
        if (s_instance == this)
        {
            s_instance = null;
        }
    }

    private static void Generate()
    {
        if (FindAttribute() is not { } attribute)
        {
            return;
        }
        foreach (var type in attribute.singletonTypePriority)
        {
            // Only the last way reports its failure, since the earlier ones have a fallback. With
            // ExistsInScene before CreateOnNewScenode, an empty scene causes no error and a new
            // object is made.
            s_instance = Make(type, attribute, warn: type == attribute.singletonTypePriority[^1]);
            if (s_instance == null)
            {
                continue;
            }
            // An object below a parent is left where it is; only one at the root is kept across
            // scenes.
            if (!attribute.destroyOnLoad && s_instance.Owner.Parent == null)
            {
                s_instance.Owner.KeepAcrossScenes();
            }
            // The field is already set, so InitManager may read the instance without starting
            // another Generate. An instance given through the setter doesn't pass here.
            s_instance.InitManager();
            EngineLog.Info("InitManager " + typeof(T).Name);
            return;
        }
    }

    private static T? Make(Type type, VessaSingletonAttribute attribute, bool warn)
    {
        T? made = null;
        var problem = "";
        switch (type)
        {
            case Type.CreateOnNewScenode:
                made = (T)new SceneObject(typeof(T).Name + " Singleton").Add(typeof(T));
                break;
            case Type.LoadedFromResources:
                made = Templates.Create(attribute.resourcesLoadPath)?.Get<T>();
                problem = $"There is no template \"{attribute.resourcesLoadPath}\" with a {typeof(T).Name}.";
                break;
            case Type.ExistsInScene:
                made = Scenes.Find<T>();
                problem = $"Cannot find an object with a {typeof(T).Name} .  Please add one to the scene.";
                break;
        }
        if (made == null && warn)
        {
            EngineLog.Error(problem);
        }
        return made;
    }

    private static VessaSingletonAttribute? FindAttribute()
    {
        var attribute = typeof(T).GetCustomAttribute<VessaSingletonAttribute>(inherit: true);
        // The error is logged here, so callers just return when they get null.
        if (attribute == null)
        {
            EngineLog.Error("Cannot find VessaSingleton attribute on " + typeof(T).Name);
        }
        return attribute;
    }
}
