/*
 * Sends trails from one point to another, each starting a short random pause after the last and
 * flying an arc of its own height. ShowTrail starts Fly as a routine and returns at once; Fly
 * draws on a pool shared by all calls, and a tween moves each trail and switches it off at the
 * end, which hands it back.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Lets some cards fly in small arcs from pile to pile. Nobody waits for them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class TrailManager : VessaSingleton<TrailManager>
{
    private const string Template = "Prefabs/Battle/PileTrail";
    private const float Flight = .5f;
    private const float Rest = .5f;
    private const float Height = 2;
    private const float HeightSpread = 1.5f;
    private const float ShortestPause = .01f;
    private const float LongestPause = .04f;

    private readonly List<SceneObject> trails = [];

    /// <summary>Both places in the world.</summary>
    public void ShowTrail(Vector3 from, Vector3 to, int numberOfTrail) => Run(Fly(from, to, numberOfTrail));

    private IEnumerator Fly(Vector3 from, Vector3 to, int count)
    {
        for (; count > 0; count--)
        {
            // Inactive means idle, so the pool grows only when every trail is busy. Flight and
            // Rest keep one busy for a second.
            var trail = trails.Find(idle => !idle.Active);
            if (trail == null)
            {
                trails.Add(trail = Templates.Create(Template, Owner));
            }
            var arc = Height + Spread(-HeightSpread, HeightSpread);
            trail.Transform.Position = from;
            trail.Active = true;
            float t = 0;
            // The assignment in Lerp runs first, so both terms use the new t. At t = .5 a trail
            // has covered an eighth of the way but is at its full arc, between .5 and 3.5.
            Tweens.Sequence(trail)
                .Append(Tweens.To(() => t, value => trail.Transform.Position = Vector3.Lerp(from, to, (t = value) * t * t) + new Vector3(0, arc * 4 * t * (1 - t), 0), 1, Flight).SetEase(Ease.Linear))
                .Wait(Rest)
                .OnComplete(() => trail.Active = false);
            yield return new WaitSeconds(Spread(ShortestPause, LongestPause));
        }
    }

    private static float Spread(float from, float to) => from + Random.Shared.NextSingle() * (to - from);
}
