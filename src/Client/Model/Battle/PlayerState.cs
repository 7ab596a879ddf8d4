using System.Collections.Generic;
using System.Linq;

namespace Tovren.State;

public sealed partial class PlayerState
{
    public delegate void EnergyEvent(int newValue, int oldValue, PlayerState playerState);

    // Set by linking the battle state.
    public BattleState battleState;
    public PlayerSecretState secretState;

    /// <summary>The cards that the player has cast in this turn.</summary>
    public readonly List<uint> castedCards = [];

    // What the player will have once all that was received is played.
    public int energyClient;
    public int keepableCardsClient;

    public event EnergyEvent OnUpdateEnergyClient;

    public int EnergyClient
    {
        get => energyClient;
        set
        {
            int old = energyClient;
            energyClient = value;
            OnUpdateEnergyClient?.Invoke(value, old, this);
        }
    }

    public void ResetEnergyClient(int value) => EnergyClient = value;

    public int PlayerIndex => battleState.Players.IndexOf(this);

    public List<FighterState> Fighters => battleState.Fighters.Where(fighter => fighter.PlayerIndex == PlayerIndex).ToList();

    public int DiscardPileSize => NewDiscardPile.Count + (int)SecretDiscardPileSize;
    public int BanishPileSize => NewBanishPile.Count + (int)SecretBanishPileSize;

    public List<CardState> GetAllCards() => battleState.AllCards().Where(card => card.PlayerIndex == PlayerIndex).ToList();

    // Cards whose ids are known but that the battle does not hold are null in these lists.
    public List<CardState> GetCardsInHand() => secretState.GetCardsInHand();
    public List<CardState> GetDiscardPile() => battleState.GetCards(NewDiscardPile.Keys.Concat(secretState.NewDiscardPile.Keys));
    public List<CardState> GetBanishPile() => battleState.GetCards(NewBanishPile.Keys.Concat(secretState.NewBanishPile.Keys));
    public List<CardState> GetDrawPile() => battleState.GetCards(secretState.NewDrawPile.Keys);
    public List<CardState> GetTransformPile() => battleState.GetCards(NewTransformPile.Keys);
    public List<CardState> GetRemovalPile() => battleState.GetCards(secretState.NewRemovalPile.Keys);

    /// <summary>Whether the player may keep cards for the next turn now.</summary>
    public bool LunarTributable =>
        (battleState == null || battleState.TurnPlayerIndex == PlayerIndex) && LunarTributeDisabled == 0 && keepableCardsClient > 0;

    public FighterSecretState GetFighterSecretStateByCard(uint uniqueId) =>
        secretState.FighterSecrets.Values.FirstOrDefault(secret => secret.NewCardsInHand.ContainsKey(uniqueId));

    public FighterState GetFighterStateByCard(uint uniqueId) => GetFighterSecretStateByCard(uniqueId)?.fighterState;
}
