/*
 * Joins the hand cards listed under the player with those under each fighter; battleState must be
 * linked first, since it turns ids into cards.
 */
using System.Collections.Generic;
using System.Linq;

namespace Tovren.State;

public sealed partial class PlayerSecretState
{
    // Set by linking the battle state.
    public BattleState battleState;
    public PlayerState playerState;

    public List<CardState> GetCardsInHand() => battleState.GetCards(
        NewCardsInHand.Keys.Concat(FighterSecrets.Values.SelectMany(secret => secret.NewCardsInHand.Keys)));
}
