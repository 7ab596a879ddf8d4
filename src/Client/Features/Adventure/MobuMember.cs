using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>A creature of the team and what is left of its health. One that has none sleeps until a boon wakes it.</summary>
public class MobuMember : Component
{
    public PexilRenderer mobuFigure;
    public UIGrayScale night;
    public SceneObject hp;
    public FighterHpBar hpBar;
    public SceneObject asleep;
    public Button button;

    [NotInTemplate] public string PackedId { get; private set; } = "";

    /// <summary>None when the player has given the creature away.</summary>
    [NotInTemplate] public MobuData MobuData { get; private set; }

    [NotInTemplate] public bool IsAwake { get; private set; }

    [NotInTemplate] public IReadOnlyList<string> BuffIds { get; private set; } = [];

    public void Show(BaseMobuData creature, int health, int maxHealth, IReadOnlyList<string> buffIds = null)
    {
        PackedId = creature.PackedId;
        MobuData = GameServerAPI.MobusData.Find(PackedId);
        BuffIds = buffIds ?? [];
        mobuFigure.RenderAsync(creature);
        IsAwake = health > 0;
        hp.SafeActive(IsAwake);
        asleep.SafeActive(!IsAwake);
        night.OrNull()?.SetGrayscaleForce(!IsAwake);
        if (IsAwake)
        {
            hpBar.OrNull()?.SetInfo("", health, maxHealth);
        }
    }
}
