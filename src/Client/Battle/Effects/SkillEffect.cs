using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Mobu.Vfx;

/// <summary>
/// One blow or shot, from the attacker to its targets. Its clip says when the attacker strikes, when something flies and
/// when it lands.
/// </summary>
public class SkillEffect : BattleEffect
{
    private const string AtAttacker = "@attacker";
    private const string AtDefender = "@defender";
    private const string Flying = "@projectile";

    /// <summary>What has the colour of the card's class.</summary>
    private const string OfClass = "@class";
    private const float Shade = .3f;

    private static readonly Color Paper = Color.Parse("#FFF6E4");
    private static readonly Color Night = Color.Parse("#2A1A5E");

    /// <summary>How fast most battles run. The sounds are made for it.</summary>
    private const float UsualPace = 1.55f;

    /// <summary>Closer together than this, targets stand in one row.</summary>
    private const float SameRow = .05f;

    public FighterEffect attacker { get; private set; }

    public IReadOnlyList<FighterEffect> defenders { get; private set; } = [];

    /// <summary>Told the motion of the attacker.</summary>
    public Action<string> onAttack;

    /// <summary>Told the motion of who is hit.</summary>
    public Action<string> onHit;

    /// <summary>The attacker can go home.</summary>
    public Action onBack;

    private Transform Projectile => Owner.Find(Flying)?.Transform;

    public static async Task<SkillEffect> Spawn(FighterEffect attacker, string id, IReadOnlyList<FighterEffect> defenders, MobuClass ofClass)
    {
        var effect = attacker.Owner.GetAllBelow<SkillEffect>(inactive: true).FirstOrDefault(idle => idle.Owner.Name == id && !idle.IsPlaying)
            ?? await Make<SkillEffect>(attacker.Owner, id);
        if (effect != null)
        {
            (effect.attacker, effect.defenders) = (attacker, defenders);
            effect.Paint(ofClass);
        }
        return effect;
    }

    /// <summary>What an attack aims at: between the targets, or for a blow the nearest of them.</summary>
    public static Vector3 GetTargetPosition(bool isMelee, IEnumerable<Vector3> targets)
    {
        var all = targets.ToList();
        if (all.Count == 0)
        {
            return default;
        }
        if (!isMelee)
        {
            return new(all.Average(place => place.X), all.Average(place => place.Y), all[0].Z);
        }
        // Both sides strike from the middle of the field.
        var nearest = all.MinBy(place => Math.Abs(place.X));
        var height = nearest.Y;
        foreach (var place in all.Where(place => Math.Abs(place.Y - height) >= SameRow).ToList())
        {
            height = Math.Abs(place.Y - height) >= SameRow ? (place.Y + height) / 2 : height;
        }
        return nearest with { Y = height };
    }

    public void Play()
    {
        // It may lie where it landed last time.
        if (Projectile is { } projectile)
        {
            Tweens.Kill(projectile);
            projectile.LocalPosition = default;
        }
        Begin();
    }

    // Called by the clip.
    public void OnAttack(string motion)
    {
        // It ends as the blow lands or flies, so in a slow lesson it begins later.
        var end = MotionClip.Find(Get<ClipPlayer>().Entrance)?.Calls.Find(call => call.Time > 0)?.Time ?? 0;
        this.RunAfterSeconds(end * (1 - Time.Scale / UsualPace), () => BattleSounds.PlayBlow(Owner.Name + "_attack"));
        onAttack?.Invoke(motion);
    }

    public void OnThrow(float duration)
    {
        BattleSounds.PlayBlow(Owner.Name + "_fly");
        if (Projectile is { } projectile)
        {
            var (target, way) = (TargetPosition(), TargetPosition() - projectile.Position);
            // It is drawn as it flies to the left.
            projectile.LocalEuler = new(0, 0, -MathF.Atan2(way.Y, Math.Abs(way.X)) * 180 / MathF.PI);
            projectile.TweenPosition(target, duration).SetEase(Ease.Linear).SetOwner(projectile);
        }
    }

    public void OnHit(string motion)
    {
        BattleSounds.Stop(Owner.Name + "_fly");
        BattleSounds.PlayBlow(Owner.Name + "_hit");
        onHit?.Invoke(motion);
    }

    public void OnBack() => onBack?.Invoke();

    protected override void OnOver()
    {
        base.OnOver();
        // Whoever waits has waited long enough, also for a clip that was cut short.
        onBack?.Invoke();
        (onAttack, onHit, onBack) = (null, null, null);
    }

    protected override void Place(SceneObject child)
    {
        if (child.Name == AtAttacker)
        {
            child.Transform.Position = attacker.Transform.Position;
        }
        else if (child.Name == AtDefender)
        {
            child.Transform.Position = TargetPosition();
        }
    }

    private void Paint(MobuClass ofClass)
    {
        if (ofClass == MobuClass.None)
        {
            return;
        }
        var color = Color.Parse(GameDefines.GetColorHexFromClass(ofClass));
        foreach (var part in Marked.Where(part => part.Name.Contains(OfClass, StringComparison.Ordinal)))
        {
            if (part.Get<Image>() is { } paper)
            {
                // How much is seen of it is up to the clip.
                paper.Color = color.WithAlpha(paper.Color.A);
            }
            if (part.Get<ParticleSystem>() is { } scraps)
            {
                scraps.Colors = [Paper, color, Color.Lerp(color, Night, Shade)];
            }
        }
    }

    private Vector3 TargetPosition() => GetTargetPosition(Projectile == null, defenders.Where(target => !target.IsMissing()).Select(target => target.Transform.Position));
}
