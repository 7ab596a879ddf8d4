using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Something with a name, such as a picture.</summary>
public class ObjectInfo
{
    public string id;
    public object gameObject;

    /// <summary>For templates, which know by this what to look for.</summary>
    public Sprite sprite
    {
        get => gameObject as Sprite;
        set => gameObject = value ?? gameObject;
    }
}

/// <summary>Things that widgets pick by name.</summary>
public class ObjectDictionary : Component
{
    public List<ObjectInfo> gameObjects = [];

    /// <summary>Fails for a name that is unknown or names another kind of thing.</summary>
    public T GetScenodeById<T>(string id)
        where T : class
    {
        var info = gameObjects.Find(entry => entry.id == id);
        if (info == null || info.gameObject is not (null or T))
        {
            var problem = "No gameobject found for id: " + id + ".";
            Log.Error(problem);
            throw new KeyNotFoundException(problem);
        }
        return (T)info.gameObject;
    }
}
