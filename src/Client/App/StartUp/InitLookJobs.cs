using Brelvane.MobuMixer.Vessa;
using Core;
using Engine;
using MobuMixerHelper;

namespace Mobu;

/// <summary>From here on genes become figures.</summary>
public class InitMixerJob : Job
{
    protected override void Execute()
    {
        Mixer.Init();
        MixerCache.mobu2dBuilderV3 = Mixer.Builder;
        MixerCache.mobuMixerMaterials = Mixer.Materials;
        Locator<Mobu2dPexilGenerator>.Set(Mobu2dPexilGenerator.Create());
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
public class InitMorphRenderRT : Job
{
    private const string Address = "morph-vfx/morph_drawer_rt";

    public override float Weight => 0;

    protected override void Execute()
    {
        Locator<MorphAuraDrawerRT>.Instance.OrNull()?.Owner.Destroy();
        if (Locators.AssetDB.Get<SceneObject>(Address) is not { } template)
        {
            return;
        }
        var drawer = template.Copy().Add<MorphAuraDrawerRT>();
        drawer.Setup();
        drawer.Owner.KeepAcrossScenes();
        Locator<MorphAuraDrawerRT>.Set(drawer);
    }
}
