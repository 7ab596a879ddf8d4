using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>Builds what a battle shows, and finds it again.</summary>
public partial class BattleViews : Component
{
    private const double LongestLook = 10;
    private const float FadeTime = .18f;
    private const float DimEnergy = .8f;

    [NotInTemplate] public BattleController controller;

    /// <summary>All figures that were built, also those that fell.</summary>
    public readonly List<FighterFigure> fighterViews = [];

    /// <summary>By player, once built. The viewed one is drawn on the left.</summary>
    public List<BattlePlayerInfo> playerInfos = [];

    /// <summary>Somebody has been defeated and doesn't lie there yet.</summary>
    public bool IsAnyoneFalling => battleState.Fighters.Any(fighter => !fighter.IsAlive && GetFighterView(fighter.FighterId)?.Owner.Active == true);

    private BattleState battleState => controller.battleState;

    protected override void Created() => SignalHub.On<LocalizationUpdateSignal>(this, _ => Introduce());

    /// <summary>Over when the battle can be looked at.</summary>
    public async Task Build()
    {
        BuildLand();
        BuildBlocks();
        await BuildFighters();
        await DealFirstCards();
        controller.hud.topTurnIndicator.OrNull()?.SetCurrentTurn(controller.IsOwnTurn);
        MoveParallax();
    }

    public FighterFigure GetFighterView(object id)
    {
        var wanted = string.Format(CultureInfo.InvariantCulture, "{0}", id);
        return fighterViews.Find(figure => !figure.IsMissing() && figure.fighterId == wanted);
    }

    /// <summary>Null for a fighter without a figure.</summary>
    public FighterFigure FigureOf(uint fighter) =>
        fighter < battleState.Fighters.Count ? GetFighterView(battleState.Fighters[(int)fighter].FighterId) : null;

    public int OwnerOf(HandController hand) => playerInfos.FindIndex(block => block.handController == hand);

    public BattlePlayerInfo BlockOf(int player) => player >= 0 && player < playerInfos.Count ? playerInfos[player] : null;

    /// <summary>The player's hand is put in the order of the fighters as they stand now.</summary>
    public void BeginRound(int player) => BlockOf(player)?.handController.OrNull()?.NewRound(
        battleState.Fighters.Where(fighter => fighter.PlayerIndex == player).OrderByDescending(fighter => fighter.Position).Select(fighter => fighter.FighterId));

    /// <summary>Once a frame: who stands further down is in front, but who strikes before everybody, and what is of no use now is dimmed.</summary>
    public void Refresh()
    {
        BlockOf(controller.mainViewTeam)?.handController.OrNull()?.Sink(controller.casting.IsShowing);
        controller.hud.ShowLunarTribute(controller.casting.CanKeep, battleState.Players[controller.mainViewTeam].FreeLunarTribute != 0);
        foreach (var block in playerInfos)
        {
            block.HighlightEnergy = block.handController.OrNull()?.HasPlayable == false ? DimEnergy : 1;
        }
        sortedFighterViews.Clear();
        sortedFighterViews.AddRange(fighterViews);
        sortedFighterViews.RemoveAll(static figure => figure.IsMissing());
        sortedFighterViews.Sort(static (a, b) => a.IsOut != b.IsOut ? a.IsOut.CompareTo(b.IsOut) : b.Transform.Position.Y.CompareTo(a.Transform.Position.Y));
        for (var i = 0; i < sortedFighterViews.Count; i++)
        {
            sortedFighterViews[i].SetSortingOrder(i);
        }
    }

    /// <summary>The battle is over: only the fighters stay on the screen.</summary>
    public void HideUI()
    {
        // As it looked, since what sleeps wakes when it is switched off.
        AfterImage.Leave(FadeTime);
        controller.hud.Leave();
        playerInfos.ForEach(block => block.Leave());
        fighterViews.ForEach(figure => figure.OrNull()?.hpBar.SafeActive(false));
    }

    private async Task DealFirstCards()
    {
        BeginRound((int)battleState.TurnPlayerIndex);
        for (var player = 0; player < battleState.PlayerSecrets.Count; player++)
        {
            var cards = battleState.Players[player].GetCardsInHand().Where(card => card != null).ToList();
            if (BlockOf(player)?.handController.OrNull() is { } hand && cards.Count > 0)
            {
                controller.queue.CountWaiting();
                try
                {
                    foreach (var info in cards.Select(controller.cards.GetOrCreate).OfType<BattleCardInfo>())
                    {
                        await hand.AddNewCard(info);
                    }
                }
                finally
                {
                    controller.queue.UnCountWaiting(.9f);
                }
            }
            controller.casting.BeginInput(player);
        }
    }
}
