using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine;

/// <summary>The current scene, the objects that outlive scenes, and the change between scenes.</summary>
public static class Scenes
{
    /// <summary>How long the last scene fades into the new one.</summary>
    private const float ChangeTime = .28f;

    private static readonly List<Destroyable> Doomed = [];
    private static SceneLoad? loading;

    public static Scene Current { get; private set; } = new("");

    /// <summary>Holds what is kept across scenes.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    /// <summary>
    /// Reads what a scene needs, possibly before it is let in; gives what then makes its objects in the current scene.
    /// Scenes are templates where nothing else is said.
    /// </summary>
    public static Func<string, Action> Prepare { get; set; } = Templates.PrepareScene;

    /// <summary>After the creation hooks of a new scene.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>Loads a scene in place of the current one, from the next frame on. A second call replaces one that has not been let in yet.</summary>
    public static SceneLoad Load(string name, bool allowActivation = true) =>
        loading = new SceneLoad(name) { AllowActivation = allowActivation };

    /// <summary>The first component of a class or interface in the scene, kept objects included.</summary>
    public static T? Find<T>(bool inactive = false) where T : class => FindIn<T>(Current, inactive) ?? FindIn<T>(Kept, inactive);

    private static T? FindIn<T>(Scene scene, bool inactive) where T : class
    {
        for (int i = 0; i < scene.Roots.Count; i++)
        {
            if ((inactive || scene.Roots[i].Active) && scene.Roots[i].GetBelow<T>(inactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in AllRoots().Where(root => inactive || root.Active))
        {
            found.AddRange(root.GetAllBelow<T>(inactive));
        }
        return found;
    }

    /// <summary>An active object by its name or by its path ("/Root/Panel" from the top, "Panel/Title" from anywhere).</summary>
    public static SceneObject? FindObject(string path)
    {
        string tail = path.TrimStart('/');
        int slash = tail.IndexOf('/');
        string first = slash < 0 ? tail : tail[..slash];
        foreach (var root in AllRoots())
        {
            var found = Search(root);
            if (found is not null)
            {
                return found;
            }
        }
        return null;

        SceneObject? Search(SceneObject at)
        {
            if (!at.ActiveInHierarchy)
            {
                return null;
            }
            if (at.Name == first)
            {
                var end = slash < 0 ? at : at.Find(tail[(slash + 1)..]);
                if (end is { ActiveInHierarchy: true })
                {
                    return end;
                }
            }
            if (path.StartsWith('/'))
            {
                return null;
            }
            foreach (var child in at.Transform.Children)
            {
                if (Search(child.Owner) is { } found)
                {
                    return found;
                }
            }
            return null;
        }
    }

    public static IEnumerable<SceneObject> AllRoots() => [.. Current.RootList, .. Kept.RootList];

    internal static void AddRoot(SceneObject root) => Place(root, Current);

    /// <summary>Moves objects from below another one to the top, where all of them stand before the first is created.</summary>
    internal static void AddChildrenOf(SceneObject holder)
    {
        SceneObject[] arriving = [.. holder.Transform.Children.Select(static child => child.Owner)];
        foreach (var root in arriving)
        {
            root.Transform.Detach();
            Current.RootList.Add(root);
            root.Transform.SetScene(Current);
        }
        SceneObject.Wake(arriving);
    }

    internal static void RemoveRoot(SceneObject root) => root.Scene?.RootList.Remove(root);

    internal static void Keep(SceneObject root)
    {
        if (root.Parent is not null)
        {
            throw new InvalidOperationException($"\"{root.Path}\" does not stand at the top, so it can't be kept.");
        }
        if (root.Scene == Kept)
        {
            return;
        }
        RemoveRoot(root);
        Place(root, Kept);
    }

    private static void Place(SceneObject root, Scene scene)
    {
        scene.RootList.Add(root);
        root.Transform.SetScene(scene);
        root.Refresh();
    }

    internal static void DestroyLater(Destroyable thing)
    {
        if (!thing.IsDestroyed)
        {
            Doomed.Add(thing);
        }
    }

    internal static void DestroyDoomed()
    {
        // Destruction hooks may doom others, which go in the same pass.
        for (int i = 0; i < Doomed.Count; i++)
        {
            if (Doomed[i] is SceneObject sceneObject)
            {
                sceneObject.DestroyNow();
            }
            else
            {
                ((Component)Doomed[i]).DestroyNow();
            }
        }
        Doomed.Clear();
    }

    private static Action? build;

    internal static void ApplyChange()
    {
        if (loading is not { } load)
        {
            return;
        }
        if (load.Progress == 0)
        {
            build = Prepare(load.Name);
            load.Progress = SceneLoad.Ready;
            return;
        }
        if (!load.AllowActivation)
        {
            return;
        }
        loading = null;
        AfterImage.Leave(ChangeTime);
        foreach (var root in Current.RootList.ToArray())
        {
            root.DestroyNow();
        }
        Current = new Scene(load.Name);
        build!();
        load.Progress = 1;
        Raise(Current);
    }

    private static void Raise(Scene scene)
    {
        foreach (var listener in Loaded?.GetInvocationList() ?? [])
        {
            try { ((Action<Scene>)listener)(scene); }
            catch (Exception e) { EngineLog.Exception(e, $"Scene \"{scene.Name}\""); }
        }
    }

    internal static void Reset()
    {
        loading = null;
        foreach (var root in AllRoots())
        {
            root.DestroyNow();
        }
        Doomed.Clear();
        Current = new("");
        Kept = new("Kept");
        Prepare = Templates.PrepareScene;
        Loaded = null;
    }
}
