using Newtonsoft.Json;

namespace Mobu;

/// <summary>A reward as a cell of the mission screens shows it.</summary>
public class RewardItem : IItemRef
{
    public int quantity;

    [JsonProperty("source_id")]
    public string itemId;

    public string ItemId => itemId;
}

public class ChestRewardItem : RewardItem
{
    public string chestImage;
}

public class RewardPoint : RewardItem
{
    public TooltipType tooltipType;
    public string missionType;
}
