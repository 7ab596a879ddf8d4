using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using Core;
using Engine;
using MobuMixerHelper;

namespace Mobu;

/// <summary>From here on genes become figures.</summary>
public class InitMixerJob : AsyncJob
{
    protected override async Task ExecuteAsync()
    {
        await Mixer.InitAsync();
        MixerCache.UseMixer();
        Locator<Mobu2dPexilGenerator>.Set(new Mobu2dPexilGenerator());
    }
}

/// <summary>Everybody who can draw a figure, in the order in which they are asked.</summary>
public class InitPexilRenderSystem : Job
{
    public override float Weight => 0;

    protected override void Execute()
    {
        var system = new PexilRenderSystem();
        system.AddHandler(new KavriMobuRenderHandler());
        system.AddHandler(new StarterMobuRenderHandler());
        system.AddHandler(new MorphVfxRenderHandler());
        system.AddHandler(new ChimeraRenderHandler());
        Locator<PexilRenderSystem>.Set(system);
    }
}

/// <summary>The aura of changed creatures. Without its template there is none.</summary>
public class InitMorphRenderRT : AsyncJob
{
    private const string Address = "morph-vfx/morph_drawer_rt";

    public override float Weight => 0;

    protected override async Task ExecuteAsync()
    {
        Locator<MorphAuraDrawerRT>.Instance.OrNull()?.Owner.Destroy();
        if (await Locators.AssetDB.GetAsync<SceneObject>(Address) is not { } template)
        {
            return;
        }
        var drawer = template.Copy().Add<MorphAuraDrawerRT>();
        drawer.Setup();
        drawer.Owner.KeepAcrossScenes();
        Locator<MorphAuraDrawerRT>.Set(drawer);
    }
}
