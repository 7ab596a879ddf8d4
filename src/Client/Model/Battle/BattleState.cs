using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Mobu;
using Tovren.Common;

namespace Tovren.State;

public sealed partial class BattleState
{
    /// <summary>The player from whose side the battle is shown.</summary>
    public int myIndex;

    /// <summary>The last message whose changes the state held at the start.</summary>
    public int startMessageIndex;

    public List<CardPlayHint> cardPlayHints = [];

    /// <summary>By turn, the cards that were kept.</summary>
    public readonly Dictionary<uint, List<uint>> keptCardsInTurns = [];

    /// <summary>Without an end until the server tells one.</summary>
    public float turnRemainTime = float.PositiveInfinity;

    /// <summary>The rules of the battle's mode; those of the first mode for a battle of an unknown type.</summary>
    public GameMode gameMode
    {
        get
        {
            var modes = HttpConstants.Current.gameModeDictV2.Values;
            return modes.FirstOrDefault(mode => mode.battleTypes.Contains(BattleInfo.BattleType)) ?? modes.First();
        }
    }

    /// <summary>The statuses that the viewer may see: in a live battle not the other player's secrets.</summary>
    public List<StatusState> GetAllStatuses()
    {
        bool seesAll = BattleData.instance.liveMode != LiveMode.Live;
        var secrets = PlayerSecrets.Where(secret => seesAll || secret.playerState.PlayerIndex == myIndex);
        return [.. Statuses, .. secrets.SelectMany(secret => secret.Statuses)];
    }

    public bool IsCardKept(uint cardId) => keptCardsInTurns.TryGetValue(TurnNumber, out var cards) && cards.Contains(cardId);

    /// <summary>
    /// Links players, fighters and their secrets to each other. Call it again when new ones may have come; a secret that
    /// is linked already stays.
    /// </summary>
    public void ApplyDataToFighters(List<int> topRanks = null)
    {
        for (int index = 0; index < Players.Count; index++)
        {
            var player = Players[index];
            player.battleState = this;
            player.secretState ??= PlayerSecrets[index];
            if (topRanks != null)
            {
                player.Info.topRank = topRanks.ElementAtOrDefault(index);
            }
            player.secretState.battleState = this;
            player.secretState.playerState = player;
            foreach (var fighter in player.Fighters)
            {
                Link(fighter, player);
            }
        }
    }

    private void Link(FighterState fighter, PlayerState player)
    {
        fighter.battleState = this;
        fighter.playerState = player;
        if (fighter.secretState == null)
        {
            var secrets = PlayerSecrets[(int)fighter.PlayerIndex].FighterSecrets;
            fighter.secretState = secrets.TryGetValue((uint)Fighters.IndexOf(fighter), out var secret) ? secret : new();
        }
        fighter.secretState.battleState = this;
        fighter.secretState.fighterState = fighter;
    }

    public void SetPlayerNFighterToCards()
    {
        foreach (var card in CardDict.Values)
        {
            if (card.FighterIndex.IsSome)
            {
                card.fighterState = Fighters[(int)card.FighterIndex.ValueOrDefault];
            }
            card.playerState = Players[(int)card.PlayerIndex];
        }
    }

    public List<CardState> AllCards() => [.. CardDict.Values];

    public CardState GetCard(string id) =>
        uint.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out uint number) ? GetCard(number) : null;

    public CardState GetCard(uint id) => CardDict.TryGetValue(id, out var card) ? card : null;

    public List<CardState> GetCards(IEnumerable<CardState> cards) => GetCards(cards.Select(card => card.Info.Id));

    public List<CardState> GetCards(IEnumerable<uint> ids) => ids.Select(GetCard).ToList();
}
