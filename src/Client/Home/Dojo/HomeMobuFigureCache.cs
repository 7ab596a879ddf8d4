/*
 * Lends out creature figures by packed id and keeps those handed back, inactive, under its own
 * transform. LoadFigure reuses a cached figure or creates and renders a new one; RestockFigure and
 * DisableAllFigures take them back through Keep. Lent figures stay in the list too, so idle means
 * inactive in the hierarchy, not absent from the list. Idleness is counted in loads rather than
 * time, and the longest idle are destroyed just before a new figure is made.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Mobu.Look;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Keeps the figures of the dojo, so that one that comes back is there at once.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode)]
public class HomeMobuFigureCache : VessaSingleton<HomeMobuFigureCache>
{
    private const int MostIdle = 6;

    /// <summary>The least idle first.</summary>
    private List<DynamicMobuFigure> cachingMobuFigures = [];

    /// <summary>Hands a figure back.</summary>
    /// <param name="force">Also away from home.</param>
    public static void RestockFigure(DynamicMobuFigure figure, bool force)
    {
        // UnsafeInstance may be null, and then nothing is done. A figure dropped by UnCache is no
        // longer in the list and is left alone.
        if ((Main.IsInHome || force) && UnsafeInstance is { } cache && cache.cachingMobuFigures.Contains(figure))
        {
            cache.Keep(figure);
        }
    }

    public static void DisableAllFigures(bool force)
    {
        if ((Main.IsInHome || force) && UnsafeInstance is { } cache)
        {
            // Goes first, because Keep touches the owner and transform of each figure in the list.
            cache.ForgetDestroyed();
            cache.cachingMobuFigures.ForEach(cache.Keep);
        }
    }

    /// <param name="scale">Above 0 the figure is mirrored.</param>
    public DynamicMobuFigure LoadFigure(string packedId, float scale)
    {
        ForgetDestroyed();
        var figure = cachingMobuFigures.Find(cached => cached.fighterId == packedId);
        if (figure != null)
        {
            figure.Owner.Active = true;
            figure.SetScale(scale);
            // Cleared before CountIdle sorts, or its old count would leave it among the first to
            // be destroyed.
            figure.destroyTick = 0;
            CountIdle();
        }
        else
        {
            DropLongIdle();
            figure = UIHelper.New<DynamicMobuFigure>("Home/DynamicMobuFigure", Transform);
            // HomeDojoReceiver finds its figures by this name.
            figure.Owner.Name = packedId;
            cachingMobuFigures.Add(figure);
            Render(figure, packedId, scale);
        }
        Reset(figure);
        return figure;
    }

    /// <summary>Forgets a figure and leaves it where it is.</summary>
    public void UnCache(string figureName) => cachingMobuFigures.RemoveAll(figure => figure.fighterId == figureName);

    private static bool IsIdle(DynamicMobuFigure figure) => !figure.pexil.Owner.ActiveInHierarchy;

    private static void Reset(DynamicMobuFigure figure)
    {
        figure.interactable = false;
        figure.pexil.AnimationState?.SafePlayAnimation(0, true, FigureDressing.Idle);
    }

    private void Render(DynamicMobuFigure figure, string packedId, float scale)
    {
        figure.fighterId = packedId;
        figure.SetScale(scale);
        CountIdle();
        if (packedId.IsMobuId())
        {
            figure.loadingCircle.SafeActive(true);
            Locators.Mobu2dPexilGenerator.RenderMobuAsync(figure.pexil, packedId, BigInteger.Zero, onComplete: (_, _) => Finish());
        }
        else
        {
            Chimera2dPexilFetcher.RenderAsync(figure.pexil, packedId, (_, _) => Finish());
        }

        void Finish()
        {
            // Rendering ends later, and by then DropLongIdle may have destroyed the figure, or the
            // cache itself may be gone.
            if (!this.IsMissing() && !figure.IsMissing())
            {
                figure.loadingCircle.SafeActive(false);
                // LoadFigure has already reset the figure, but AnimationState may have been null
                // then, so the idle animation is started again.
                Reset(figure);
            }
        }
    }

    private void Keep(DynamicMobuFigure figure)
    {
        figure.Owner.Active = false;
        // Back under the cache, the figure no longer depends on the place that borrowed it.
        figure.Transform.SetParent(Transform, keepWorldPlace: false);
    }

    private void ForgetDestroyed() => cachingMobuFigures.RemoveAll(figure => figure.IsMissing());

    private void CountIdle()
    {
        // Each load adds one to every idle figure. The sort puts the highest counts last, which is
        // the order that DropLongIdle relies on.
        cachingMobuFigures.FindAll(IsIdle).ForEach(figure => figure.destroyTick++);
        cachingMobuFigures = cachingMobuFigures.OrderBy(figure => figure.destroyTick).ToList();
    }

    /// <summary>The whole figures go: one without a skeleton would come back as an empty place.</summary>
    private void DropLongIdle()
    {
        // With eight idle figures the first six stay and the two with the highest counts go.
        // ToList copies them, as the loop removes from the list it reads.
        foreach (var figure in cachingMobuFigures.Where(IsIdle).Skip(MostIdle).ToList())
        {
            cachingMobuFigures.Remove(figure);
            figure.Owner.DestroyNow();
        }
    }
}
