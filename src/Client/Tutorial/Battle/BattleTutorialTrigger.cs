/*
 * Start looks at the stage of the running battle and either creates the BattleTutorialManager that
 * teaches it or destroys this component. The skip button stays hidden until ShowSkip finds the
 * trigger in the scene and turns it on.
 */
using Engine;

namespace Mobu.Tutorial;

/// <summary>Has a tutorial battle explained, and lets the player do without.</summary>
public class BattleTutorialTrigger : Component
{
    public SceneObject buttonSkip;

    public static BattleTutorialTrigger ShowSkip(bool show)
    {
        var trigger = Scenes.Find<BattleTutorialTrigger>();
        trigger?.buttonSkip.SafeActive(show);
        return trigger;
    }

    /// <summary>
    /// Does nothing while there is no manager.
    /// </summary>
    public void OnClickSkip() => BattleTutorialManager.instance.OrNull()?.OnSkip();

    protected override void Start()
    {
        buttonSkip.SafeActive(false);
        var stage = StageManager.instance.GetStageAs<BattleStage>();
        if (stage == null)
        {
            Log.Error("Tutorial", "Null battleStage");
        }
        else if (ViewRules.For(BattleData.instance.liveMode, stage.battleInfo?.battleType ?? "") is { IsTutorial: true, Plays: true })
        {
            new SceneObject("BattleTutorialManager").Add<BattleTutorialManager>();
        }
        else
        {
            // From here on ShowSkip finds no trigger here to show a button on.
            Destroy();
        }
    }
}
