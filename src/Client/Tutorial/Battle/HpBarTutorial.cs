/*
 * Waits two seconds after Start, shows a rocking hand for nine, and records the hint as seen.
 * Start switches the object off at once for a player who has seen it or who is in a tutorial
 * battle; otherwise the routine Hint runs it while Update rocks the hand. Any onShowPercent event
 * ends it early.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;

/// <summary>Shows once that a health bar can be clicked.</summary>
public class HpBarTutorial : Component
{
    public const string kFeatureId = "hp_bar_tutorial";

    private const float DelaySeconds = 2;
    private const float ShownSeconds = 9;

    public Transform pointer;
    public List<SceneObject> graphics = [];
    public float minRotate;
    public float maxRorate;
    public float interval = 1;

    public static bool hasShownTutorial
    {
        get => Markers.viewedFeatureIds.Contains(kFeatureId);
        set
        {
            Markers.viewedFeatureIds.Add(kFeatureId);
            Markers.MarkDirty();
        }
    }

    private static Mobu.UserFeatureMarkerData Markers => Mobu.Locators.DataSystem.Get<Mobu.UserFeatureMarkerData>();

    protected override void Start()
    {
        Mobu.FighterHpBar.onShowPercent += OnShowPercent;
        // The event is static and would keep a handler of this object after it is gone.
        WhenGone(() => Mobu.FighterHpBar.onShowPercent -= OnShowPercent);
        Owner.GetOrAdd<OpacityGroup>().Alpha = 0;
        // In a lesson another hand points.
        if (hasShownTutorial || Scenes.Find<Mobu.BattleController>() is { rules.IsTutorial: true })
        {
            Owner.Active = false;
            return;
        }
        Run(Hint());
    }

    protected override void Update() => Mobu.PointerAnimator.Rock(pointer, graphics, interval, minRotate, maxRorate);

    private void OnShowPercent(string group, bool show) => Owner.Active = false;

    private IEnumerator Hint()
    {
        yield return new WaitSeconds(DelaySeconds);
        // From the second turn on the hint is dropped without being recorded, so a later battle
        // can still show it.
        if (Scenes.Find<Mobu.BattleController>() is { battleState.TurnNumber: > 1 })
        {
            // The fighter above the hand may have fallen before the player came.
            Owner.Active = false;
            yield break;
        }
        Get<OpacityGroup>().Alpha = 1;
        // Recorded as soon as it is visible, so cutting the nine seconds short doesn't bring it
        // back.
        hasShownTutorial = true;
        yield return new WaitSeconds(ShownSeconds);
        Owner.Active = false;
    }
}
