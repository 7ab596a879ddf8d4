/*
 * Puts a creature, a chimera or a summoned fighter on a component, through a builder that collects
 * settings and then starts the loading. Build picks the route: genes other than zero go to the
 * generator, an id that the chimera table has goes to the chimera fetcher, and the rest goes to
 * the summoner fetcher. Each route gets Complete as its callback, which sizes and turns the
 * graphic, starts the idle animation and tells the caller.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>The figure of a creature, a chimera or a summoned fighter. Its builder makes it.</summary>
public class MobuFigure : Component
{
    public enum Side
    {
        Left,
        Right,
    }

    [NotInTemplate] public SkeletonGraphic Graphic { get; private set; }

    public static Builder CreateBuilder(string packedId, BigInteger genes) => new(packedId, genes);

    public static Builder CreateBuilder(string packedId) => new(packedId);

    /// <param name="packedId">Without genes the id of a chimera or the code of a summoned fighter.</param>
    public class Builder(string packedId, BigInteger genes)
    {
        public Builder(string packedId)
            : this(packedId, BigInteger.Zero)
        {
        }

        public string PackedId { get; set; } = packedId;

        public BigInteger Genes { get; set; } = genes;

        public float Scale { get; set; } = 64;

        public MobuAccessory AccessoryConfig { get; set; }

        public Action CompletedCallback { get; set; }

        public Side Side { get; set; } = Side.Right;

        public Builder SetScale(float scale)
        {
            Scale = scale;
            return this;
        }

        public Builder SetAccessory(MobuAccessory accessoryConfig)
        {
            AccessoryConfig = accessoryConfig;
            return this;
        }

        /// <summary>Called also when there is no such figure.</summary>
        public Builder SetCompletedCallback(Action callback)
        {
            CompletedCallback = callback;
            return this;
        }

        public Builder LookTo(Side side)
        {
            Side = side;
            return this;
        }

        public bool IsChimera(string packedId) => Locators.DataSystem.Get<ChimeraInfos>().Has(packedId);

        /// <summary>Returns at once.</summary>
        public void Build(MobuFigure figure)
        {
            // The sign is dropped because Complete uses the sign of the x scale for the side: a
            // Scale of -64 gives the same figure as 64.
            var size = Math.Abs(Scale);
            // A graphic that is already below is used again, even an inactive one, so a second
            // Build on the same figure replaces what it shows instead of stacking another graphic
            // on it.
            var graphic = figure.Graphic = figure.GetBelow<SkeletonGraphic>(inactive: true) ?? figure.Add<SkeletonGraphic>();
            if (!Genes.IsZero)
            {
                Locators.Mobu2dPexilGenerator.RenderMobuAsync(graphic, PackedId, Genes, AccessoryConfig?.Meta, (_, _) => Complete(graphic, size));
            }
            else if (IsChimera(PackedId))
            {
                Chimera2dPexilFetcher.RenderAsync(graphic, PackedId, (_, _) => Complete(graphic, size));
            }
            else
            {
                Summoner2dFetcher.RenderAsync(graphic, PackedId, (_, _) => Complete(graphic, size));
            }
        }

        /// <summary>
        /// Size was fixed when Build ran, but Side and the callback are read only now, so changing
        /// them while the figure loads still has an effect.
        /// </summary>
        private void Complete(SkeletonGraphic graphic, float size)
        {
            // The graphic can be destroyed while the figure loads. The callback below runs all the
            // same, so that nobody waits forever.
            if (!graphic.IsMissing())
            {
                // Right mirrors the x axis and Left leaves it: a size of 64 gives (-64, 64, 64)
                // for Right and (64, 64, 64) for Left.
                graphic.Transform.LocalScale = new(Side == Side.Right ? -size : size, size, size);
                graphic.AnimationState?.SafePlayAnimation(0, true, FigureDressing.Idle);
                graphic.MatchRectToBounds();
            }
            CompletedCallback?.Invoke();
        }
    }
}
