/*
 * Reduces the opinions of the enabled ILayoutElement components on an object to one number for an
 * axis and a kind. Min, Preferred and Flexible all choose through Get, which gives 0 when nobody
 * has an opinion; IsTold tells that case from a wanted 0. Nothing is measured here, so the numbers
 * are as fresh as the last measuring of those components.
 */
using System;

namespace Engine;

public enum SizeKind { Min, Preferred, Flexible }

/// <summary>What an object wants to be: of all opinions on it the highest priority, then the largest.</summary>
public static class LayoutSize
{
    public static float Min(Transform transform, int axis) => Get(transform, axis, SizeKind.Min);

    /// <summary>Never less than the least size.</summary>
    public static float Preferred(Transform transform, int axis) =>
        Math.Max(Min(transform, axis), Get(transform, axis, SizeKind.Preferred));

    public static float Flexible(Transform transform, int axis) => Get(transform, axis, SizeKind.Flexible);

    /// <summary>Whether anything on the object says how long it should be along that axis.</summary>
    public static bool IsTold(Transform transform, int axis)
    {
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutElement element and Component { IsEnabled: true }))
            {
                continue;
            }
            // Only negative values mean no opinion, so a 0 counts as told.
            if (axis == 0 ? element.MinWidth >= 0 || element.PreferredWidth >= 0 || element.FlexibleWidth >= 0 : element.MinHeight >= 0 || element.PreferredHeight >= 0 || element.FlexibleHeight >= 0)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Each kind is decided by itself. Given a group of priority 0 that prefers 200 and an element
    /// of priority 1 with a minimum of 50 and no preferred size, the minimum is 50 and the
    /// preferred size is still 200.
    /// </summary>
    private static float Get(Transform transform, int axis, SizeKind kind)
    {
        float best = 0;
        int priority = int.MinValue;
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutElement element and Component { IsEnabled: true }) || element.LayoutPriority < priority)
            {
                continue;
            }
            float size = (axis, kind) switch
            {
                (0, SizeKind.Min) => element.MinWidth,
                (0, SizeKind.Preferred) => element.PreferredWidth,
                (0, _) => element.FlexibleWidth,
                (_, SizeKind.Min) => element.MinHeight,
                (_, SizeKind.Preferred) => element.PreferredHeight,
                _ => element.FlexibleHeight,
            };
            // Skipped before the priority is raised; otherwise a component without an opinion
            // would shut out those of lower priority.
            if (size < 0)
            {
                continue;
            }
            // A higher priority replaces the value even with a smaller one, an equal priority can
            // only raise it. The outcome doesn't depend on the order of the components.
            best = element.LayoutPriority > priority ? size : Math.Max(best, size);
            priority = element.LayoutPriority;
        }
        return best;
    }
}
