using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Makes pieces of screens from templates and finds their parts.</summary>
public static class UIHelper
{
    /// <param name="path">Of the template, below "Prefabs/".</param>
    /// <returns>Null when there is no such template.</returns>
    public static SceneObject New(string path, Transform parentHolder)
    {
        var made = Templates.Create("Prefabs/" + path, parentHolder.OrNull()?.Owner);
        if (made == null)
        {
            return null;
        }
        made.Name = made.Name.Split('(')[0];
        made.Transform.LocalScale = Vector3.One;
        made.Transform.AnchoredPosition = Vector2.Zero;
        made.Active = true;
        return made;
    }

    public static T New<T>(string path, Transform parentHolder)
        where T : class => New(path, parentHolder)?.Get<T>();

    /// <summary>Shows so many of the entries. Missing ones are copied from the first, the others sleep.</summary>
    public static void ResizeListEntries<T>(List<T> entries, int size)
        where T : Component => ResizeListEntries(entries, entries.Count > 0 ? entries[0] : null, entries.Count > 0 ? entries[0].Transform.Parent : null, size);

    public static void ResizeListEntries<T>(List<T> entries, T sample, Transform pr, int size)
        where T : Component
    {
        while (entries.Count < size)
        {
            entries.Add(sample.CreateInstance(pr, worldPositionStays: false));
        }
        for (var i = 0; i < entries.Count; i++)
        {
            entries[i].SafeActive(i < size);
        }
    }

    public static Transform SafeFindRectTransform(Transform root, string childPath) => root.FindChildByRecursion(childPath);

    public static T SafeFindComponent<T>(Transform root, string childPath)
        where T : class => root.FindChildByRecursion(childPath)?.Owner.Get<T>();

    /// <summary>Without a name nothing happens, and nobody is called.</summary>
    public static void LoadSpriteAsync(Image image, string spriteName, Action onComplete = null)
    {
        if (!string.IsNullOrEmpty(spriteName))
        {
            image.AwaitSprite(spriteName, sprite => image.SafeSprite(sprite ?? image.Sprite), onComplete);
        }
    }
}
