using Tovren.State;

namespace Mobu;

/// <summary>A card of a battle as its widget shows it.</summary>
public class BattleCardInfo
{
    public string fighterId;
    public string uniqueId;
    public int stage;

    /// <summary>-1 for a card that takes all energy there is.</summary>
    public int energy;
    public int attack;
    public int defense;
    public int healing;

    /// <summary>It comes from a part that a metamorphosis changed.</summary>
    public bool isMorphed;
    public int[] customs = [];

    /// <summary>The card of the game data.</summary>
    public CardInfo master;
    public CardState cardState;
    public FighterState fighterState;

    public void SetMaster(CardInfo cardInfo) => master = cardInfo;

    public void SetCard(CardState state)
    {
        cardState = state;
        uniqueId = state?.uniqueId.ToString(System.Globalization.CultureInfo.InvariantCulture);
        energy = state?.energy ?? 0;
        attack = (int)(state?.Damage ?? 0);
        defense = (int)(state?.Shield ?? 0);
        healing = (int)(state?.Healing ?? 0);
        customs = state?.Customs ?? [];
        stage = (int)(state?.Info?.Source?.TheMobuPartVariant?.PartStage ?? 0);
    }

    public void SetFighter(FighterState state)
    {
        fighterState = state;
        fighterId = state?.FighterId ?? "";
        isMorphed = master != null && state?.Info.IsMorphed() == true && state.Info.Parts?.Exists(part => master.IsEqual(part)) == false;
    }

    /// <summary>It only holds a place.</summary>
    public bool IsDummyCard() => string.IsNullOrEmpty(uniqueId);

    public bool isEnergyOk(int playerEnergy) => energy < 0 ? playerEnergy > 0 : playerEnergy >= energy;
}
