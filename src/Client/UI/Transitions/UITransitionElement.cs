/*
 * Plays one sheet row on the object it sits on. PlayAnim picks the way by the row's type: a clip
 * on the object itself, a skeleton animation, or clips on the children in an order worked out by
 * PlaceOf. Groups with a delay run as a coroutine of this component, the others start at once.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Figures;

namespace Mobu.UITransition;

/// <summary>Something that the rows of a transition's sheet can move.</summary>
public class UITransitionElement : Component
{
    private const int CellsInLine = 100;

    public void PlayAnim(UITransitionSheetRow row)
    {
        switch (row.type)
        {
            case UITransitionElementType.Single:
                if (Owner.Active || row.includeInactive)
                {
                    Get<ClipPlayer>()?.Play(row.animName, row.timeScale);
                }
                break;
            case UITransitionElementType.SinglePexil:
                PlayFigure(row);
                break;
            default:
                PlayGroup(row);
                break;
        }
    }

    private void PlayGroup(UITransitionSheetRow row)
    {
        var children = FindChildren(row.includeInactive).OrderBy(child => PlaceOf(child.Transform, row.type)).ToList();
        if (row.delayPerChild == 0)
        {
            children.ForEach(child => child.Play(row.animName, row.timeScale));
        }
        else if (Owner.ActiveInHierarchy)
        {
            // A row with a delay needs a coroutine, so it plays nothing while the element is
            // inactive in the scene, even with includeInactive.
            Run(PlayInTurn());
        }

        IEnumerator PlayInTurn()
        {
            foreach (var child in children)
            {
                // A child can be destroyed during the waits; its turn still takes its delay.
                if (!child.IsMissing())
                {
                    child.Play(row.animName, row.timeScale);
                }
                if (row.delayPerChild > 0)
                {
                    yield return new WaitSeconds(row.delayPerChild);
                }
            }
        }
    }

    /// <summary>What belongs to an element further in is left to its own rows.</summary>
    private List<ClipPlayer> FindChildren(bool includeInactive)
    {
        var children = Owner.GetAllBelow<ClipPlayer>(includeInactive);
        // The element's own clip belongs to rows of type Single.
        children.RemoveAll(child => child.Owner == Owner);
        foreach (var inner in Owner.GetAllBelow<UITransitionElement>().Where(inner => inner != this))
        {
            var own = inner.Owner.GetAllBelow<ClipPlayer>();
            children.RemoveAll(own.Contains);
        }
        return children;
    }

    private static int PlaceOf(Transform child, UITransitionElementType type) => type switch
    {
        UITransitionElementType.GroupAsc => child.SiblingIndex,
        UITransitionElementType.GroupDesc => -child.SiblingIndex,
        UITransitionElementType.DynamicScrollerAsc => child.Parent.SiblingIndex * CellsInLine + child.SiblingIndex,
        _ => -(child.Parent.SiblingIndex * CellsInLine + child.SiblingIndex),
    };

    private void PlayFigure(UITransitionSheetRow row)
    {
        if (Get<SkeletonGraphic>() is not { } figure || !Owner.Active)
        {
            return;
        }
        if (figure.AnimationState is not { } state)
        {
            Log.Error("SkeletonDataAsset null!");
            return;
        }
        if (state.Data.FindAnimation(row.animName) is not { } animation)
        {
            Log.Error($"Not found Pexil anim: {row.animName} in path: {row.path}");
            return;
        }
        // Clears track 0 with no mixing time, so that the new animation doesn't blend out of the
        // one before; it then plays once, as false means no loop.
        state.SetEmptyAnimation(0, 0);
        state.SetAnimation(0, animation, false).TimeScale = row.timeScale;
    }
}
