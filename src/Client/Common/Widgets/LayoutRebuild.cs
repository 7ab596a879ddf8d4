using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Works layouts out that need more than one round, such as groups around texts that were just written.</summary>
public static partial class TransformExtensions
{
    /// <summary>Takes the ends of two frames, then calls back. It ends with its host; an inactive host is called back at once.</summary>
    public static void RebuildLayout_ForChildren(this Component host, Transform rect, Action callback = null) =>
        Rebuild(host, rect, GroupsBelow, callback);

    /// <summary>The same with the groups above.</summary>
    public static void RebuildLayout_ForParents(this Component host, Transform rect, Action callback = null) =>
        Rebuild(host, rect, GroupsAbove, callback);

    /// <summary>For callers that don't wait.</summary>
    public static void RebuildLayout_ForChildrenAsync(this Component host, Transform rect) => host.RebuildLayout_ForChildren(rect);

    public static void RebuildLayout_ForChildren_Immediate(this Component host, Transform rect)
    {
        if (CanRebuild(host, rect))
        {
            Layout.Rebuild(rect);
            GroupsBelow(rect).ForEach(Layout.Rebuild);
        }
    }

    private static void Rebuild(Component host, Transform rect, Func<Transform, List<Transform>> findGroups, Action callback)
    {
        if (!CanRebuild(host, rect))
        {
            callback?.Invoke();
            return;
        }
        host.Run(Steps());

        IEnumerator Steps()
        {
            yield return EndOfFrame.Wait;
            if (!rect.IsMissing())
            {
                Layout.Rebuild(rect);
            }
            yield return EndOfFrame.Wait;
            if (!rect.IsMissing())
            {
                findGroups(rect).ForEach(Layout.Rebuild);
            }
            callback?.Invoke();
        }
    }

    private static bool CanRebuild(Component host, Transform rect) => host.OrNull() is { Owner.ActiveInHierarchy: true } && !rect.IsMissing();

    private static List<Transform> GroupsBelow(Transform rect) =>
        rect.Owner.GetAllBelow<LayoutGroup>().Select(group => group.Transform).ToList();

    private static List<Transform> GroupsAbove(Transform rect)
    {
        var groups = new List<Transform>();
        for (var at = rect; at != null; at = at.Parent)
        {
            if (at.Owner.ActiveInHierarchy && at.Owner.Get<LayoutGroup>() != null)
            {
                groups.Add(at);
            }
        }
        return groups;
    }
}
