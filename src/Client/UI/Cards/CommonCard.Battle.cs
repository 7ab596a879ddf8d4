using Engine;

namespace Mobu;

/// <summary>The card of a battle: what the state says of it, and who holds it.</summary>
public partial class CommonCard
{
    private const string DummyName = "card_dummy";

    [NotInTemplate] public BattleCardInfo battleCardInfo { get; private set; }

    public void SetBattleCardInfo(BattleCardInfo info)
    {
        battleCardInfo = info;
        CharmInfo = null;
        if (info == null || info.IsDummyCard())
        {
            Owner.Name = DummyName;
            FillDummyLayout();
            ShowCharmInfo(false);
            return;
        }
        Owner.Name = $"card_{info.uniqueId}_{info.master?.partType}_{info.master?.abilityId}";
        FillAbilityLayout(info);
        if (info.cardState?.Info is { EnhanceCardId.IsSome: true } state)
        {
            CharmInfo = Locators.DataSystem.Get<CharmInfos>().Get(state.EnhanceCardId.ValueOrDefault);
        }
        ShowCharmInfo(true);
    }

    /// <summary>The back, which only holds a place.</summary>
    public void FillDummyLayout() => ShowLayer(1);

    public void FillAbilityLayout(BattleCardInfo info)
    {
        if (info.master is not { } master)
        {
            // A widget that was used before still has the face of another card.
            FillDummyLayout();
            return;
        }
        ShowLayer(0);
        var fighter = info.fighterState?.Info;
        var mobuClass = fighter?.IsChimera() == true ? fighter.CharacterClass.MobuClass : master.partClass;
        Fill(master, GetBattleCardVisualInfo(info), mobuClass);
        layoutLayers[0].SetTitleText(I2L.mobu_id.Replace("{id}", info.fighterId)).SetEnergyText(info.energy)
            .SetAttributes(info.attack, info.defense, info.healing).SetLevelText(info.stage).SetCardSkin(info.stage).SetAvatar(info.fighterState);
    }

    /// <summary>The names and the picture that the fighter's kind and skin give the card.</summary>
    public static CardVisualInfo GetBattleCardVisualInfo(BattleCardInfo info)
    {
        var isKavri = info.fighterId?.StartsWith(nameof(MobuType.kavri), System.StringComparison.Ordinal) == true;
        var skin = info.fighterState?.Info?.Parts?.Find(part => part.type == info.master.partType)?.skin ?? 0;
        return info.master.GetVisualInfo(isKavri ? nameof(MobuType.kavri) : nameof(MobuType.starter), skin);
    }
}
