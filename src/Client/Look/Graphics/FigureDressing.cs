using System.Collections.Generic;
using Brelvane.MobuMixer.Vessa;
using Engine;
using Engine.Figures;

namespace Mobu.Look;

/// <summary>Puts a built creature into a graphic, with all that belongs to it.</summary>
public static class FigureDressing
{
    public const string Idle = "action/idle/normal";

    /// <summary>Seconds from one motion into the next.</summary>
    private const float Mix = .1f;

    private const string DefaultSkin = "default";
    private const string AccessoryObject = "AccessoryController";

    /// <summary>The figure in its plain pose.</summary>
    public static void Show(this SkeletonGraphic graphic, SkeletonDataAsset asset)
    {
        graphic.SkeletonDataAsset = asset;
        graphic.Initialize(overwrite: true);
        if (asset.Data.FindSkin(DefaultSkin) != null)
        {
            graphic.Skeleton.SetSkin(DefaultSkin);
        }
        graphic.Skeleton.SetSlotsToSetupPose();
    }

    /// <summary>An animation that the figure lacks changes nothing.</summary>
    public static void Loop(this SkeletonGraphic graphic, int track, string animation)
    {
        if (graphic.AnimationState?.Data.FindAnimation(animation) is { } found)
        {
            graphic.AnimationState.SetAnimation(track, found, loop: true);
        }
    }

    /// <summary>Then it idles again. A motion that the figure lacks changes nothing.</summary>
    public static void PlayOnce(this SkeletonGraphic graphic, string animation)
    {
        if (graphic.AnimationState?.Data.FindAnimation(animation) is { } found)
        {
            graphic.AnimationState.SetAnimation(0, found, loop: false).MixDuration = Mix;
            graphic.AnimationState.AddAnimation(0, Idle, loop: true).MixDuration = Mix;
        }
    }

    /// <summary>A creature built from genes, idling or doing what the animation says.</summary>
    public static void Show(this SkeletonGraphic graphic, Mobu2dBuilderResult result, string animation = Idle)
    {
        graphic.Show(result.skeletonDataAsset);
        graphic.Material = result.sharedGraphicMaterial ?? graphic.Material;
        graphic.Loop(0, animation);
        graphic.Owner.GetOrAdd<AutoBlendAnimGraphicController>();
        if (result.adultCombo?.GetValueOrDefault("body")?.Contains("mystic") == true
            && result.adultCombo.TryGetValue("body-class", out var bodyClass) && result.adultCombo.TryGetValue("body-id", out var bodyId))
        {
            graphic.Owner.GetOrAdd<MysticIdGraphicController>().Init(bodyClass, bodyId);
        }
    }

    /// <summary>What a starter does at its stage on top of idling.</summary>
    public static void PlayStarterLayers(this SkeletonGraphic graphic, StarterMobusStageInfo stage)
    {
        foreach (var layer in stage.GetMixAnimConfig()?.mixAnims ?? [])
        {
            graphic.Loop(layer.channel, layer.anim);
        }
    }

    /// <summary>Accessories by the place where they are worn; none takes off what an earlier creature wore.</summary>
    public static void Wear(this SkeletonGraphic graphic, Dictionary<string, string> accessories, float scale)
    {
        var controller = graphic.GetBelow<AccessoryGraphicController>(inactive: true);
        if (accessories == null || accessories.Count == 0)
        {
            controller?.Owner.SafeActive(false);
            return;
        }
        controller ??= new SceneObject(AccessoryObject, graphic.Owner).Add<AccessoryGraphicController>();
        controller.Init(scale);
        controller.Owner.Active = true;
        foreach (var accessory in accessories.Values)
        {
            controller.Equip(accessory);
        }
    }

    public static void HideAccessories(this SkeletonGraphic graphic) => graphic.Wear(null, 0);
}
