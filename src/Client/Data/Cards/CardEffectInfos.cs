namespace Mobu;

/// <summary>An effect on the border of cards that have an attribute. Of several that fit, the highest priority shows.</summary>
public sealed class CardAttributeVfxInfo : IIdentifiable
{
    public string attribute;
    public string vfx;
    public bool hand;
    public bool hover;
    public int priority;

    public string Id => attribute;
}

public sealed class CardAttributeVfxInfos : DataList<CardAttributeVfxInfo>;

/// <summary>How a creature moves and what flies when it plays a card.</summary>
public sealed class SkillVfxInfo
{
    public MobuClass partClass;
    public PartType partType;
    public int partValue;
    public string vfx;
    public string animation;
    public AttackType attackType;
    public string abilityId;
}

public sealed class SkillVfxInfos : DataList<SkillVfxInfo>;
