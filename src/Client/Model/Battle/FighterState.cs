using System.Collections.Generic;
using System.Linq;

namespace Tovren.State;

public sealed partial class FighterState
{
    // Set by linking the battle state.
    public BattleState battleState;
    public PlayerState playerState;
    public FighterSecretState secretState;

    private int fIndex = -1;
    private string fId;

    /// <summary>The shield that both players see.</summary>
    public uint ShieldPublic => Shield + (secretState?.Shield ?? 0);

    public bool CanAttack => Disabled == 0 && Meditate == 0 && Stun == 0;

    public bool IsSummon() => Mobu.Locators.DataSystem.Get<Mobu.SummonerInfos>().Has(Info.FighterCode);

    /// <summary>The fighter's place in the battle's list. It never changes.</summary>
    public int FighterIndex
    {
        get
        {
            if (fIndex < 0)
            {
                fIndex = battleState.Fighters.IndexOf(this);
            }
            return fIndex;
        }
    }

    /// <summary>Only creatures have ids of their own; of other fighters there can be several alike.</summary>
    public string FighterId
    {
        get
        {
            if (Info.IsMobu())
            {
                return Info.Id;
            }
            if (string.IsNullOrEmpty(fId))
            {
                fId = $"{Info.Id}:{FighterIndex}";
            }
            return fId;
        }
    }

    public List<CardState> Cards => CardsIn(battleState);

    /// <summary>The game data of the fighter's cards; null for a card that has none.</summary>
    public List<Mobu.CardInfo> GetCardInfos(BattleState bs)
    {
        var rows = Mobu.Locators.DataSystem.Get<Mobu.CardInfos>();
        return CardsIn(bs).Select(card => card.abilityId).Select(id => rows.Find(row => row.abilityId == id)).ToList();
    }

    /// <summary>The kind of creature, told by its cards: only starters have parts with odd values.</summary>
    public int MobuType(BattleState bs) => GetCardInfos(bs).Any(row => row?.partValue % 2 == 1)
        ? (int)Mobu.MobuType.starter
        : (int)Mobu.MobuType.kavri;

    private List<CardState> CardsIn(BattleState battle)
    {
        int index = battle.Fighters.IndexOf(this);
        return battle.AllCards().Where(card => card.FighterIndex.IsSome && card.FighterIndex.ValueOrDefault == index).ToList();
    }
}
