using System.Collections.Generic;
using Engine;

namespace Home.HomePvE;

/// <summary>Fills with what the creatures find: one thing after an hour, and a heap when nothing more fits in.</summary>
public class FindsWagon : Component
{
    private const double Pause = 1;
    private const double Hour = 3600;

    /// <summary>As fast as the road runs below the wheels.</summary>
    private const double WheelTurn = .9;

    public bool rolls;
    public List<Transform> wheels = [];

    /// <summary>The first find first.</summary>
    public List<SceneObject> load = [];

    private double _nextLook;

    protected override void Created()
    {
        if (rolls)
        {
            wheels.ForEach(wheel => wheel.TweenRotationBy(new(0, 0, -360), WheelTurn).SetEase(Ease.Linear).SetLoops(-1));
        }
    }

    protected override void Update()
    {
        if (Time.RealNow < _nextLook)
        {
            return;
        }
        _nextLook = Time.RealNow + Pause;
        var (hours, most) = (AfkRewardsService.GetElapsedSeconds() / Hour, AfkRewardsService.maxSeconds / Hour);
        for (var i = 0; i < load.Count; i++)
        {
            load[i].Active = hours >= 1 + ((most - 1) * i / (load.Count - 1));
        }
    }
}
