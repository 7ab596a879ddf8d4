namespace Mobu;

/// <summary>The values that a creature of the chain has by its class and the stage of its body.</summary>
public sealed class NftMobuBodyStageInfo
{
    public MobuClass @class;
    public int bodyStage;
    public int baseHp;
    public int baseVitality;
    public int baseSpeed;
    public int baseSkill;
    public int baseMorale;
}

public sealed class NftMobuBodyStageInfos : DataList<NftMobuBodyStageInfo>;

/// <summary>The values that each part adds by its class and stage.</summary>
public sealed class NftMobuPartStageInfo
{
    public MobuClass @class;
    public int partStage;
    public int baseHp;
    public int baseVitality;
    public int baseSpeed;
    public int baseSkill;
    public int baseMorale;
}

public sealed class NftMobuPartStageInfos : DataList<NftMobuPartStageInfo>;
