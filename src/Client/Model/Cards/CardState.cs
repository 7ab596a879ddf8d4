using System.Collections.Generic;
using System.Linq;
using Tovren.Common;

namespace Tovren.State;

public sealed partial class CardState
{
    // Set by linking the battle state.
    public FighterState fighterState;
    public PlayerState playerState;

    /// <summary>What the player may aim the card at, as the server tells with each message.</summary>
    public CardPlayHint hint { get; set; }

    public uint uniqueId => Info.Id;

    /// <summary>The key of the card's game data, as "beast-mouth-02".</summary>
    public string abilityId => $"{Info.PartClass}-{Info.PartType}-{Info.PartValue:D2}".ToLowerInvariant();

    /// <summary>-1 for a card that takes all energy there is.</summary>
    public int energy => EnergyCost.NumberVariant?.Energy ?? (EnergyCost.XVariant != null ? -1 : 0);

    public bool playable =>
        (Info.AbilityType.StatusVariant?.F0 ?? Info.AbilityType.CurseVariant?.Playability)?.UnplayableVariant == null;

    public int[] Customs => [(int)Custom1, (int)Custom2, (int)Custom3];

    public void SetHint(CardPlayHint h) => hint = h;

    public bool CanTarget(uint fighterIndex) =>
        hint != null && hint.NumOptions.IsSome && hint.TargetCandidates.Contains(fighterIndex);

    public bool NeedTargetPosition => hint != null && hint.NumPositions.IsSome && hint.PositionCandidates.Count > 0;

    public List<int> PositionCandidates => hint?.PositionCandidates.Select(position => (int)position).ToList() ?? [];
}
