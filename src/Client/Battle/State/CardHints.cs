#nullable enable
using System.Collections.Generic;
using Tovren.Common;

namespace Mobu;

/// <summary>What each card can be aimed at, as of the message that plays.</summary>
public sealed class CardHints(BattleController controller)
{
    /// <summary>Nothing changes for a message that isn't known.</summary>
    public void Apply(uint message)
    {
        if (controller.connection.rawMessages.TryGetValue(message, out var known))
        {
            Apply([.. known.CardPlayHints]);
        }
    }

    public void Apply(List<CardPlayHint> hints)
    {
        controller.battleState.cardPlayHints = hints;
        foreach (var card in controller.battleState.CardDict.Values)
        {
            card.SetHint(hints.Find(hint => hint.CardId == card.uniqueId));
            BattleEvents.Post(new CardChangeHint(card));
        }
    }
}
