using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Wakes a battle up.</summary>
public class CardBattleBoostrap : BaseBoostrapScene
{
    public List<IBaseLauncher> launchers = [];

    protected override IBaseLauncher[] GetLaunchers() => [.. launchers];

    /// <summary>What the player saw last stays until the fighters stand there.</summary>
    protected override void Created()
    {
        base.Created();
        // Only the weather that the settings name.
        Scenes.Find<ParticleRandomizer>()?.runners.RemoveAll(runner =>
            runner.particleSystem.IsMissing() || !HttpConstants.Current.battle.particles.Contains(runner.particleSystem.Owner.Name));
        AfterImage.HoldUntil(static () => Scenes.Find<BattleController>()?.isBuilt != false);
    }

    protected override void Init()
    {
        base.Init();
        UIManager.HideAllButSystem(isDestroy: true);
        launchers = Scenes.FindAll<IBaseLauncher>(inactive: true);
        Run(LoadProcess());
    }
}
