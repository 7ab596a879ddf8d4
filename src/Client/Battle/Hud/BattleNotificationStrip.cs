using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Short notices in the middle of the battle. Those that come close together wait for each other.</summary>
public class BattleNotificationStrip : Component
{
    private const double Apart = .5;
    private const float ComeTime = .25f;
    private const float StayTime = 1.25f;

    public OpacityGroup strip;
    public Label textMessage;

    /// <summary>Covers the strip as long as it is there.</summary>
    public SceneObject turnSign;

    private readonly Queue<string> messageQueue = [];
    private double lastShown = double.MinValue;

    protected override void Created()
    {
        strip.Alpha = 0;
        BattleEvents.On<BattleNotification>(this, notice => messageQueue.Enqueue(notice.Text));
    }

    protected override void Update()
    {
        if (messageQueue.Count == 0 || turnSign.Active || Time.RealNow - lastShown < Apart)
        {
            return;
        }
        lastShown = Time.RealNow;
        textMessage.SafeText(messageQueue.Dequeue());
        Tweens.Kill(this);
        Tweens.Sequence(this)
            .Append(strip.TweenAlpha(1, ComeTime))
            .Wait(StayTime)
            .Append(strip.TweenAlpha(0, ComeTime));
    }
}
