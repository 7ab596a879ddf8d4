/*
 * Renders one fighter into a skeleton figure, whether a creature, a chimera or a summon, each
 * through its own renderer. The three Render methods share Prepare, which stores the id, shows the
 * spinner and hides the figure, and Finish, which plays the idle animation and calls back. In
 * between the work is asynchronous, so the figure may be destroyed before Finish runs.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Figures;
using Mobu.Look;

namespace Mobu;

/// <summary>A figure that can be clicked, with its spinner and its tooltip.</summary>
public class DynamicMobuFigure : Component
{
    private const float Size = 64;

    public Transform rectTransform;
    public LoadingCircle loadingCircle;
    public SkeletonGraphic pexil;
    public Button button;
    public TooltipSource tooltipSource;
    [NotInTemplate] public BigInteger genes;
    [NotInTemplate] public MobuAccessory accessory;
    [NotInTemplate] public string fighterId;

    /// <summary>For how long nobody has needed it.</summary>
    [NotInTemplate] public int destroyTick;
    /// <summary>
    /// Receives this figure, so that one handler can serve many of them.
    /// </summary>
    [NotInTemplate] public Action<DynamicMobuFigure> onClick;

    [NotInTemplate]
    public bool interactable
    {
        // A figure without a button reads as not interactable.
        get => button is { Interactable: true };
        set => button.SafeInteractable(value);
    }

    public void OnClick() => onClick?.Invoke(this);

    /// <param name="scale">Above 0 the figure is mirrored.</param>
    public void RenderMobu(string packedId, BigInteger genes, MobuAccessory accessory, Action<DynamicMobuFigure> callback, float scale, bool isMorphed = false)
    {
        Owner.Active = true;
        (this.accessory, this.genes) = (accessory, genes);
        Prepare(packedId, scale);
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(pexil, packedId, genes, accessory?.Meta, (_, _) => Finish(callback), isMorphed: isMorphed);
    }

    public void RenderChimera(string fighterId, Action<DynamicMobuFigure> callback, float scale)
    {
        Prepare(fighterId, scale);
        Chimera2dPexilFetcher.RenderAsync(pexil, fighterId, (_, _) => Finish(callback));
    }

    /// <summary>
    /// The fighterId is what the figure is known by afterwards, while fighterCode tells the fetcher
    /// what to draw.
    /// </summary>
    public void RenderSummon(string fighterId, string fighterCode, Action<DynamicMobuFigure> callback, float scale)
    {
        Prepare(fighterId, scale);
        Summoner2dFetcher.RenderAsync(pexil, fighterCode, (_, _) => Finish(callback));
    }

    internal void SetScale(float scale)
    {
        // The sign of the scale decides the mirroring alone, so the size uses its absolute value.
        // A scale of 0.5 gives (-32, 32, 32), and -0.5 gives (32, 32, 32).
        var size = Size * Math.Abs(scale);
        pexil.Transform.LocalScale = new(scale > 0 ? -size : size, size, size);
    }

    protected override void Created()
    {
        // References set beforehand are kept, and the rest are searched for below, inactive
        // objects included, because the spinner and the figure may be hidden at this point.
        rectTransform ??= Transform;
        loadingCircle ??= GetBelow<LoadingCircle>(inactive: true);
        pexil ??= GetBelow<SkeletonGraphic>(inactive: true);
        button ??= GetBelow<Button>(inactive: true);
        tooltipSource ??= GetBelow<TooltipSource>(inactive: true);
    }

    /// <summary>
    /// Resetting destroyTick marks the figure as needed again. The old picture is hidden so that it
    /// doesn't show under the new id while loading.
    /// </summary>
    private void Prepare(string id, float scale)
    {
        (fighterId, destroyTick) = (id, 0);
        loadingCircle.SafeActive(true);
        pexil.Owner.Active = false;
        SetScale(scale);
    }

    private void Finish(Action<DynamicMobuFigure> callback)
    {
        // For a figure destroyed meanwhile the callback is skipped too, so callers can't count on
        // it.
        if (this.IsMissing())
        {
            return;
        }
        loadingCircle.SafeActive(false);
        pexil.AnimationState?.SafePlayAnimation(0, true, FigureDressing.Idle);
        callback?.Invoke(this);
    }
}
