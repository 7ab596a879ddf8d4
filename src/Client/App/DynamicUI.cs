/*
 * Applies patches from the remote settings to object trees. The first instance to be created
 * subscribes Process to view changes and to loaded scenes. Process picks the patches whose root
 * name matches and schedules Apply for each one after that patch's own frame delay. Apply finds
 * objects by path below the root and changes them; a component class must be in the Allowed table,
 * and any other name is skipped without a message.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>
/// Changes screens as the remote configuration says, each time that one opens or a scene comes: shows, hides and removes objects, and
/// switches components. One such component in the first scene is enough for the whole run.
/// </summary>
public class DynamicUI : Component
{
    /// <summary>What a server may put on an object: only what draws, arranges or takes clicks.</summary>
    private static readonly Dictionary<string, Type> Allowed = new Type[]
    {
        typeof(Image), typeof(RawImage), typeof(Label), typeof(HitArea), typeof(OpacityGroup), typeof(RectMask),
        typeof(Button), typeof(Toggle), typeof(Slider), typeof(Scrollbar), typeof(ScrollRect), typeof(InputField),
        typeof(LineLayout), typeof(GridLayout), typeof(LayoutElement), typeof(AspectFitter), typeof(UIGrayScale),
    }.ToDictionary(type => type.Name);

    /// <summary>
    /// Static, so it outlasts the component that set it. Nothing sets it back, which keeps a second
    /// instance from subscribing again and applying each patch twice.
    /// </summary>
    public static bool registered { get; private set; }

    public static void Process(SceneObject root)
    {
        var settings = HttpConstants.Current.dynamicUi;
        if (!settings.enable || root.IsMissing())
        {
            return;
        }
        // The suffix that an instance of a template carries is cut off, so "Shop(Clone)" matches a
        // patch whose root is "Shop".
        var name = root.Name.Replace("(Clone)", "", StringComparison.Ordinal);
        foreach (var patch in settings.views.Where(view => view.root == name).ToList())
        {
            Runner.RunAfterFrames(patch.delayFrames, () => Apply(patch, root));
        }
    }

    protected override void Created()
    {
        if (registered)
        {
            return;
        }
        registered = true;
        UIManager.onUIChanged += (_, view) => Process(view.Owner);
        Scenes.Loaded += scene => scene.Roots.ToList().ForEach(Process);
    }

    private static void Apply(Env.DynamicUI.View patch, SceneObject root)
    {
        // The root may have been destroyed during the frames that Process let pass, so it is
        // checked once more.
        if (root.IsMissing())
        {
            return;
        }
        // The order decides conflicts: an object listed under both enables and disables ends
        // inactive.
        ForEach(patch.enables, found => found.Active = true);
        ForEach(patch.disables, found => found.Active = false);
        ForEach(patch.deletes, found => found.Destroy());
        ForEachClass(patch.addComponents, (found, type) => found.Add(type));
        ForEachClass(patch.removeComponents, (found, type) => found.Get(type)?.Destroy());
        ForEachClass(patch.enableComponents, (found, type) => found.Get(type).SafeEnable(true));
        ForEachClass(patch.disableComponents, (found, type) => found.Get(type).SafeEnable(false));

        void ForEach(List<string> paths, Action<SceneObject> change) =>
            paths.ForEach(path => TutorialView.FindChildAtPath(root, true, path).ForEach(change));

        // The path is the key, so one dictionary names one class for a path. Several patches may
        // share a root, and each is applied.
        void ForEachClass(Dictionary<string, string> classes, Action<SceneObject, Type> change)
        {
            foreach (var (path, className) in classes)
            {
                if (Allowed.TryGetValue(className, out var type))
                {
                    TutorialView.FindChildAtPath(root, true, path).ForEach(found => change(found, type));
                }
            }
        }
    }
}
