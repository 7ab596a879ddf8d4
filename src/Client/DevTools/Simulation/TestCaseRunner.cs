/*
 * Plays one battle against the server without a player. RunCase builds the team, queues it and
 * opens the connection; from there the replies drive the start, until OnJsonResponseEvent has
 * stored a battle state. From then on Update does the work: it replays the queued messages onto
 * that state, plays a card when it is the own turn and nothing is pending, and calls Finish once
 * there is a winner. A change that can't be applied marks the battle as failed but doesn't stop
 * it. One battle runs at a time, because its progress is kept in fields that RunCase resets.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Tovren.State;

namespace Mobu.Simulation;

/// <summary>Plays a battle of the adventure by itself, and finds out whether all that happens can be shown.</summary>
public class TestCaseRunner : Component
{
    private const float PollInterval = 1;
    private const float LongestAnswer = 2;

    /// <summary>Requests whose answer decides how it goes on.</summary>
    private readonly HashSet<long> sentRequests = [];
    /// <summary>
    /// The callbacks get this very set and not a copy, so they must read it before the next RunCase
    /// clears it.
    /// </summary>
    private readonly HashSet<string> playedAbilities = [];
    /// <summary>
    /// Null outside a battle, which keeps Update idle. The reply to get_battle_state fills it, and
    /// Finish empties it again.
    /// </summary>
    private BattleState battleState;
    private Action<IReadOnlyCollection<string>> onError;
    private Action<bool, IReadOnlyCollection<string>> onCompleted;
    private double startTime;
    /// <summary>
    /// Starts as true and can only turn false during a battle, so one failed action decides the
    /// result.
    /// </summary>
    private bool success;

    /// <summary>Something may still come of what was done last.</summary>
    private bool isWaiting;

    /// <summary>The next battle is being prepared.</summary>
    private bool isComing;

    private static BattleConnector Link => BattleConnector.instance;

    /// <param name="list1">The six cards of the first creature.</param>
    /// <param name="error">Told the cards that were played before something went wrong. The battle goes on.</param>
    /// <param name="complete">Told at the end whether all went well, and the cards that were played.</param>
    public IEnumerator RunCase(List<string> list1, List<string> list2, List<string> list3, bool hasRune, bool hasCharm,
        Action<IReadOnlyCollection<string>> error, Action<bool, IReadOnlyCollection<string>> complete)
    {
        Log.Info("[sim] run cases: " + string.Join('\n', new[] { list1, list2, list3 }.Select(list => string.Join(", ", list))));
        (startTime, success, onError, onCompleted) = (Time.RealNow, true, error, complete);
        sentRequests.Clear();
        playedAbilities.Clear();
        // Stays true through team building and queueing until the battle state arrives, because
        // GiveUp has to know of a battle that has no state yet.
        isComing = true;
        var team = TestTeams.Create(list1, list2, list3);
        yield return team;
        // Neither callback is called on this way out, so SimulationScene picks no further battle
        // and the whole run ends here.
        if (team.Result == null)
        {
            Log.Info("[sim] stopped");
            isComing = false;
            yield break;
        }
        if (hasRune && hasCharm)
        {
            yield return TestTeams.EquipRunes(team.Result);
        }
        yield return QueueBattle(team.Result.id);
    }

    /// <summary>Who leaves must not be led back into the battle, nor into one that was about to begin.</summary>
    public IEnumerator GiveUp()
    {
        IsEnabled = false;
        var limit = Time.RealNow + LongestAnswer;
        // OnJsonResponseEvent clears isComing when the battle state arrives, so a battle that was
        // just beginning can still be surrendered below. After two seconds it goes on without it.
        yield return new WaitUntil(() => !isComing || Time.RealNow > limit);
        if (battleState != null)
        {
            Send(RequestJsons.Surrender(battleState.TurnNumber));
            limit = Time.RealNow + LongestAnswer;
            // Send noted the surrender in sentRequests, and its reply takes it out again. The
            // limit was set anew, so both waits together last about four seconds at most.
            yield return new WaitUntil(() => sentRequests.Count == 0 || Time.RealNow > limit);
        }
    }

    protected override void Start()
    {
        WebSocketConnector.jsonResponseEvent += OnJsonResponseEvent;
        // The event is static and would otherwise keep calling a runner that is gone.
        WhenGone(() => WebSocketConnector.jsonResponseEvent -= OnJsonResponseEvent);
    }

    protected override void Update()
    {
        if (battleState == null)
        {
            return;
        }
        // Empties the queue before anything is decided, so that the winner and the turn are judged
        // by the newest state.
        while (Link.messageQueue.TryDequeue(out var news))
        {
            Replay(news.binaryMessage.TheActionMessageVariant.Message);
        }
        if (battleState.Winner.IsSome)
        {
            Finish();
        }
        else if (!isWaiting && sentRequests.Count == 0 && battleState.TurnPlayerIndex == battleState.myIndex)
        {
            PlayCard();
        }
    }

    private static IEnumerator QueueBattle(int team)
    {
        // The first place is open only to who isn't under way already.
        yield return GameServerAPI.DispatchAsync(FluxActions.AbandonPVE());
        RemoteStateData state = null;
        // The first pass only asks for the state. If the answer is idle, the second pass queues
        // the team and asks again; any other state is asked for again after a pause. The answer
        // that says queued ends the loop, and its data holds the address to connect to.
        while (state?.state != RemoteStateType.queued)
        {
            if (state?.state == RemoteStateType.idle)
            {
                yield return GameServerAPI.DispatchAsync(FluxActions.QueuePvE(1, 1, team));
            }
            else if (state != null)
            {
                yield return new WaitSeconds(PollInterval);
            }
            var asked = GameServerAPI.DispatchAsync(FluxActions.GetMyState());
            yield return asked;
            state = asked.Result.IsSucceed ? Json.TryRead<RemoteStateData>(asked.Result.response) : new();
        }
        Link.url = state.data.connection;
        Link.Connect();
        yield return new WaitUntil(Link.IsConnected);
        // Goes straight through Link and not through Send, so it is not counted among the requests
        // that hold back the next move.
        Link.SendRequest(RequestJsons.StartPvE());
    }

    private void OnJsonResponseEvent(ResponseJson reply)
    {
        // Done for each reply, failed ones too, since a request left in the set would keep Update
        // from playing. Ids that were never added do no harm.
        sentRequests.Remove(reply.requestId);
        if (reply.messageType == (int)ResponseMessageType.game_started)
        {
            // The start is a chain of replies: game_started asks for the state, the state fills
            // battleState, and only then is Ready sent.
            Link.SendRequest(RequestJsons.GetBattleState());
        }
        else if (reply.messageType == (int)RequestMessageType.get_battle_state && reply.success)
        {
            battleState = BattleGameInfo.FromJObject(reply.jData).battleState;
            isComing = false;
            Send(RequestJsons.Ready());
        }
        else if (reply.messageType == (int)RequestMessageType.cast_card && !reply.success)
        {
            // Sending the card set isWaiting, and only a replayed message clears it. Ending the
            // turn keeps the battle moving after a refusal instead of trying the same card again.
            SendEndTurn();
        }
        else if (!reply.success)
        {
            Log.Error("[sim] Fail to send message: " + reply.messageName);
        }
    }

    private void Replay(ActionMessage message)
    {
        // Kept from before the actions, since they may advance the turn, and the comparison at the
        // end needs the old number.
        var turn = battleState.TurnNumber;
        foreach (var action in message.GetActions())
        {
            Replay(action);
        }
        battleState.ApplyDataToFighters();
        foreach (var card in battleState.CardDict.Values)
        {
            // Every card is visited, also those without a hint in this message; these are handed
            // the default.
            card.SetHint(message.CardPlayHints.FirstOrDefault(hint => hint.CardId == card.uniqueId));
        }
        // A message frees the next move unless it contains the end of a turn. In that case more
        // has to come from the server first.
        isWaiting = message.Actions.Any(action => action.EndTurnVariant != null);
        if (battleState.TurnNumber != turn)
        {
            // The server lets the next turn begin once the player has seen this one end.
            Link.SendRequest(RequestJsons.AnimateDone(battleState.TurnNumber));
        }
    }

    private void Replay(BattleAction action)
    {
        // Holds the last failure only, so an action with several broken changes is reported once.
        Exception failure = null;
        foreach (var change in action.GetChildrenActions().Where(StateChanges.IsChange))
        {
            StateChanges.Apply(battleState, change, exception => failure = exception);
        }
        if (failure != null)
        {
            success = false;
            // The card of this action is added further down, so it is not in the set yet.
            // onCompleted gets it at the end, together with the failed result.
            onError(playedAbilities);
            Log.Exception(failure);
        }
        if (action.CardPlayVariant is { } play)
        {
            if (battleState.GetCard(play.CardId) is { } card)
            {
                playedAbilities.Add(card.abilityId);
            }
            else
            {
                Log.Error($"[sim] null card: {play.CardId}");
            }
        }
    }

    /// <summary>Any card will do, best one that was not played yet.</summary>
    private void PlayCard()
    {
        var own = battleState.Players[battleState.myIndex];
        var playable = own.GetCardsInHand().Where(card => card.Info.Source.TheMobuPartVariant != null && card.energy <= own.Energy).ToList();
        // Unplayed means not played in this battle. Once all affordable cards were played, the
        // first of them is repeated.
        var card = playable.Find(card => !playedAbilities.Contains(card.abilityId)) ?? playable.FirstOrDefault();
        if (card == null)
        {
            SendEndTurn();
            return;
        }
        // Takes the first candidate, and only if the hint asks for options: with NumOptions 1 and
        // candidates 7 and 9 it sends 7, with 0 or no hint it sends none. Places are chosen in the
        // same way.
        int[] targets = card.hint is { NumOptions: { IsSome: true, ValueOrDefault: > 0 } } aimed ? [.. aimed.TargetCandidates.Take(1).Select(target => (int)target)] : [];
        int[] places = card.hint is { NumPositions: { IsSome: true, ValueOrDefault: > 0 } } ? [.. card.PositionCandidates.Take(1)] : [];
        Send(RequestJsons.CastCard((int)card.uniqueId, battleState.TurnNumber, targets, places));
    }

    private void SendEndTurn() => Send(RequestJsons.EndTurn(battleState.TurnNumber));

    /// <summary>
    /// Holds back the next move in two ways: until the reply has come and until a message has been
    /// replayed. If Link returns no request, there is no id to wait for.
    /// </summary>
    private void Send(RequestJson request)
    {
        isWaiting = true;
        if (Link.SendRequest(request) is { } sent)
        {
            sentRequests.Add(sent.id);
        }
    }

    private void Finish()
    {
        Log.Info($"[sim] Game over! in {Time.RealNow - startTime:0}s, played {playedAbilities.Count} cards, result {success}");
        Link.Disconnect();
        // Cleared before the callback, because SimulationScene starts the next battle from within
        // it.
        battleState = null;
        onCompleted(success, playedAbilities);
    }
}
