using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Lets weather come and go: each effect runs for a while and rests for a while.</summary>
public sealed class ParticleRandomizer : Component
{
    /// <summary>Seconds between the first beginnings.</summary>
    public float paddingDelay = 3;

    public List<ItemRunner> runners = [];

    public sealed class ItemRunner
    {
        public ParticleSystem particleSystem;
        public float MaxLiveTime = 10;
        public float MaxDeadTime = 18;

        /// <summary>Seconds left to run; below zero, seconds left to rest.</summary>
        [NotInTemplate]
        public float liveTime;
    }

    protected override void Start()
    {
        runners.RemoveAll(runner => runner.particleSystem.IsMissing());
        for (var i = 0; i < runners.Count; i++)
        {
            runners[i].liveTime = -paddingDelay * (i + 1);
        }
    }

    protected override void Update()
    {
        foreach (var runner in runners)
        {
            if (runner.particleSystem.IsMissing())
            {
                continue;
            }
            if (runner.liveTime > 0)
            {
                runner.liveTime -= Time.Delta;
                if (runner.liveTime <= 0)
                {
                    // What is in the air still falls.
                    runner.particleSystem.Loop = false;
                    runner.liveTime = -runner.MaxDeadTime;
                }
            }
            else if (runner.liveTime < 0)
            {
                runner.liveTime += Time.Delta;
                if (runner.liveTime >= 0)
                {
                    Begin(runner);
                }
            }
        }
    }

    private static void Begin(ItemRunner runner)
    {
        runner.liveTime = runner.MaxLiveTime;
        var effect = runner.particleSystem;
        effect.Owner.Active = false;
        effect.Loop = true;
        effect.Owner.Active = true;
    }
}
