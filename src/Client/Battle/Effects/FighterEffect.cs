using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Vfx;

/// <summary>One skill on the screen: how many of its blows have landed, and whether it is over.</summary>
public sealed class SkillPlay
{
    /// <summary>For a skill without a picture.</summary>
    public static SkillPlay None => new() { IsOver = true };

    public int Hits { get; internal set; }

    /// <summary>Also when it could not be shown at all.</summary>
    public bool IsOver { get; internal set; }
}

/// <summary>The effects that a fighter shows: its blows, and what lies on it.</summary>
public class FighterEffect : Component
{
    /// <summary>Seconds between the blows of one skill.</summary>
    private const float Interval = .25f;

    public FighterFigure Figure => Owner.GetAbove<FighterFigure>(inactive: true);

    public void PlayBuff(string id) => BuffEffect.PlayBuff(Owner, id);

    public void HideBuff(string id) => BuffEffect.HideBuff(Owner, id);

    /// <summary>Each blow has a target of its own, unless there is only one blow: that one is for all.</summary>
    /// <param name="id">The effect of the skill.</param>
    /// <param name="animation">What the fighter does meanwhile.</param>
    /// <param name="ofClass">Gives the effect its colour.</param>
    public SkillPlay PlaySkill(IReadOnlyList<FighterEffect> targets, string id, string animation, int hits, MobuClass ofClass)
    {
        var play = new SkillPlay();
        if (targets.Count == 0 || hits == 0)
        {
            play.IsOver = true;
            return play;
        }
        var left = hits;
        for (var i = 0; i < hits; i++)
        {
            var index = i;
            IReadOnlyList<FighterEffect> aimed = hits == 1 ? targets : [targets[i < targets.Count ? i : 0]];
            Runner.RunAfterSeconds(i * Interval, () => Strike(play, aimed, id, ofClass, index == 0 ? animation : null, () => play.IsOver = --left == 0));
        }
        return play;
    }

    private async void Strike(SkillPlay play, IReadOnlyList<FighterEffect> targets, string id, MobuClass ofClass, string animation, System.Action onOver)
    {
        var effect = this.IsMissing() ? null : await SkillEffect.Spawn(this, id, targets, ofClass);
        if (effect == null)
        {
            onOver();
            return;
        }
        var isOver = false;
        // Only the first blow moves the attacker; the others follow from it.
        effect.onAttack = _ =>
        {
            if (animation != null)
            {
                Figure.OrNull()?.Play(FigureAnimationList.FallbackAttacks(animation));
            }
        };
        effect.onHit = motion =>
        {
            foreach (var figure in targets.Where(target => !target.IsMissing()).Select(target => target.Figure.OrNull()))
            {
                figure?.Play(FigureAnimationList.FallbackHits(motion));
            }
            play.Hits++;
        };
        effect.onBack = () =>
        {
            if (!isOver)
            {
                isOver = true;
                onOver();
            }
        };
        effect.Play();
    }
}
