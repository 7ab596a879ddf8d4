/*
 * Adds the aura to a slot whose creature counts as changed, beside the handler that draws the
 * creature itself. Render gives the slot a presenter once, with one picture below the graphic and
 * one above, and registers it with the shared drawer. Cleanup deregisters the presenter but leaves
 * it on the slot for the next render.
 */
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>Lays the aura around creatures that a metamorphosis has changed.</summary>
public sealed class MorphVfxRenderHandler : IPexilRenderHandler
{
    private const string kMorphPresenter = "morph_presenter";

    /// <summary>Off while everybody in a battle looks changed.</summary>
    public bool Enable { get; set; } = true;

    /// <summary>
    /// For a fighter its own flag decides, and IsMorphed isn't asked.
    /// </summary>
    public bool CanHandle(PexilRenderer renderer) =>
        Enable
        && HttpConstants.Current.metamorph.enableMorphAuraInUI
        && renderer.Data is MobuData mobu
        && mobu.IsKavri()
        && (mobu is FighterMobuData fighter ? fighter.isMoprhed : mobu.IsMorphed());

    public Task Prepare(PexilRenderer renderer) => Task.CompletedTask;

    public void Render(PexilRenderer renderer)
    {
        if (Locator<MorphAuraDrawerRT>.Instance.OrNull() is not { } drawer)
        {
            return;
        }
        if (renderer.Get<MorphAuraPresenter>() is not { } presenter)
        {
            presenter = renderer.Add<MorphAuraPresenter>();
            presenter.ImgAura = drawer.AuraTemplate.Owner.Copy(renderer.BelowGraphic.Owner).Get<RawImage>();
            presenter.ImgStar = drawer.StarTemplate.Owner.Copy(renderer.AboveGraphic.Owner).Get<RawImage>();
            renderer.Extras[kMorphPresenter] = presenter;
        }
        drawer.Register(presenter);
    }

    /// <summary>
    /// Runs whatever the slot shows, without asking CanHandle first, so a slot that never had an
    /// aura finds no extra here and is left alone.
    /// </summary>
    public void Cleanup(PexilRenderer renderer)
    {
        if (renderer.GetExtra<MorphAuraPresenter>(kMorphPresenter) is { } presenter)
        {
            Locator<MorphAuraDrawerRT>.Instance.OrNull()?.Deregister(presenter);
        }
    }
}
