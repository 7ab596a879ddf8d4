using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

public class BaseCardInfo : TooltipRefInfo
{
    public int attack;
    public int defense;
    public int healing;

    /// <summary>"beast-mouth-02" for the card of a body part, "tool-..." for a tool.</summary>
    public string abilityId;
    public AttackType attackType;
    public AbilityType abilityType;
    public bool collectionDisplay = true;

    /// <summary>A charm fits when either side has no tags or they share one.</summary>
    [JsonProperty("tags")]
    [CSVIgnore]
    protected List<string> tags = [];

    public IReadOnlyList<string> Tags => tags;
}

/// <summary>The card that a body part brings at one of its stages.</summary>
public class CardInfo : BaseCardInfo, IIdentifiable
{
    public int id;
    public MobuClass partClass;
    public int partValue;
    public int energy;
    public int stage;
    public PartType partType;

    /// <summary>Keywords; the first is the card's icon.</summary>
    public List<string> attributes = [];

    public string AbilityStageId => CardInfos.GetAbilityStageId(abilityId, stage);

    public virtual string Id => abilityId == null ? null : AbilityStageId;
}

public sealed class CardInfos : DataDict<CardInfo>
{
    public CardInfo Get(string abilityId, int stage) => Get(GetAbilityStageId(abilityId, stage));

    public static string GetAbilityStageId(string abilityId, int stage) => $"{abilityId}-{stage:D2}";
}

public sealed class ToolCardInfo : CardInfo
{
    public string code;

    public override string Id => code;
}

public sealed class ToolCardInfos : DataDict<ToolCardInfo>;
