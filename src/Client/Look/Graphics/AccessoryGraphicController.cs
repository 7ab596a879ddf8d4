using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Figures;
using Mobu.Look;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>Where an accessory is worn. Later ones lie above earlier ones.</summary>
public enum MobuAccessoryType
{
    None,
    Cheek,
    Hip,
    Neck,
    Air,
    Ground,
}

/// <summary>What a creature wears: small figures that ride on its bones, one at each place.</summary>
public sealed class AccessoryGraphicController : Component
{
    private readonly SortedDictionary<MobuAccessoryType, SceneObject> _accessories = [];
    private SkeletonGraphic _graphic;
    private float _scale = 0.001f;

    public AccessoryGraphicController Init(float scale)
    {
        Reset();
        _scale = scale;
        return this;
    }

    /// <summary>Takes everything off.</summary>
    public AccessoryGraphicController Reset()
    {
        _graphic = GetAbove<SkeletonGraphic>(inactive: true);
        // The keys are copied because Unload removes entries while the loop runs.
        foreach (var type in _accessories.Keys.ToList())
        {
            Unload(type);
        }
        return this;
    }

    /// <param name="accessoryName">The place where it is worn, a number, and anything behind.</param>
    public AccessoryGraphicController Equip(string accessoryName)
    {
        // The letters before the first digit name the place: "hip02-red" gives Hip. A null name,
        // one without a digit or one that begins with a digit is ignored.
        var digit = accessoryName?.AsSpan().IndexOfAnyInRange('0', '9') ?? -1;
        if (digit > 0 && Enum.TryParse(accessoryName[..digit], ignoreCase: true, out MobuAccessoryType type) && type != MobuAccessoryType.None)
        {
            Load(type, accessoryName);
        }
        return this;
    }

    public void Load(MobuAccessoryType type, string name)
    {
        // Taken off before the checks, so a name that is refused or has no figure leaves the place
        // bare.
        Unload(type);
        var place = type.ToString().ToLowerInvariant();
        // The name comes from a server and must not lead anywhere else.
        if (_graphic == null || string.IsNullOrWhiteSpace(name) || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
            || _graphic.Skeleton?.FindBone("@body-" + place) == null)
        {
            return;
        }
        Transform.LocalScale = new Vector3(_scale);
        if (StoredFigures.Load($"accessory/{place}/{name}") is not { } asset)
        {
            return;
        }
        var worn = new SceneObject($"{type}-{name}", Owner).Add<SkeletonGraphic>();
        worn.SkeletonDataAsset = asset;
        worn.TakesHits = false;
        if (asset.Animations.Count > 0)
        {
            worn.AnimationState.SetAnimation(0, asset.Animations[0], loop: true);
        }
        var follower = worn.Add<BoneFollowerGraphic>();
        follower.SkeletonGraphic = _graphic;
        follower.FollowRotation = true;
        follower.SetBone("@body-" + place);
        _accessories[type] = worn.Owner;
        // The map is sorted by type and each piece moves to the end in turn, so a Cheek put on
        // last still lies under a Neck.
        foreach (var accessory in _accessories.Values)
        {
            accessory.Transform.MoveLast();
        }
    }

    public void Unload(MobuAccessoryType type)
    {
        if (_accessories.Remove(type, out var worn))
        {
            worn.DestroyNow();
        }
    }
}
