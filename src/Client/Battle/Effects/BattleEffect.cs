using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Mobu.Vfx;

/// <summary>
/// Plays the clip of its object on whatever it lies on, and sleeps afterwards until it is wanted again. Its children say by
/// their names how they want to lie: "@scaleX" looks the same way on both sides of the field.
/// </summary>
public abstract class BattleEffect : Component
{
    private const string Group = "battle-vfx/";
    private const string Layer = "Effect";

    /// <summary>Effects are drawn for this size.</summary>
    private const float Scale = 54;
    private const string SameWay = "@scaleX";

    private readonly List<SceneObject> marked = [];
    private ClipPlayer player;

    public bool IsPlaying => Owner.Active;

    /// <summary>The children whose names say something about them.</summary>
    protected IReadOnlyList<SceneObject> Marked => marked;

    /// <summary>Null when there is no such effect, or its target has gone meanwhile.</summary>
    protected static async Task<T> Make<T>(SceneObject target, string id)
        where T : BattleEffect, new()
    {
        var template = await Locators.AssetDB.GetAsync<SceneObject>(Group + id);
        if (template == null || target.IsMissing())
        {
            return null;
        }
        var wasActive = template.Active;
        template.Active = false;
        var copy = template.Copy(target);
        template.Active = wasActive;
        copy.Name = id;
        copy.Transform.LocalPosition = default;
        copy.Transform.LocalScale = new(Scale);
        if (copy.Get<Canvas>() == null)
        {
            var canvas = copy.Add<Canvas>();
            (canvas.OverrideSorting, canvas.SortingLayer, canvas.TakesHits) = (true, Layer, false);
        }
        var effect = copy.GetOrAdd<T>();
        effect.player = copy.Get<ClipPlayer>();
        effect.marked.AddRange(copy.GetAllBelow<Transform>(inactive: true).Select(child => child.Owner).Where(child => child.Name.Contains('@', StringComparison.Ordinal)));
        effect.player?.Ended.Add(effect, _ => effect.OnOver());
        return effect;
    }

    protected void Begin()
    {
        Owner.Active = true;
        if (player.OrNull() is { IsPlaying: false })
        {
            player.Play(player.Entrance);
        }
    }

    /// <summary>The clip has come to its end.</summary>
    protected virtual void OnOver() => Owner.Active = false;

    protected override void LateUpdate()
    {
        var isOnLeft = Transform.WorldScale.X < 0;
        foreach (var child in marked)
        {
            if (child.Name.Contains(SameWay, StringComparison.Ordinal))
            {
                var scale = child.Transform.LocalScale;
                child.Transform.LocalScale = scale with { X = isOnLeft ? Math.Abs(scale.X) : -Math.Abs(scale.X) };
            }
            Place(child);
        }
    }

    /// <summary>Where a child wants to be, if its name says so.</summary>
    protected virtual void Place(SceneObject child)
    {
    }
}
