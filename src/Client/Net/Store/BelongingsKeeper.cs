using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>How a request ended.</summary>
public enum Outcome
{
    Answered,
    Refused,

    /// <summary>Nobody can tell: what was asked for may have happened all the same.</summary>
    Unknown,
}

/// <summary>
/// Lets the player see what the server holds, also when answers get lost or overtake each other. For that, each request says which of the
/// player's belongings it tells of or may change.
/// </summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed class BelongingsKeeper : VessaSingleton<BelongingsKeeper>
{
    private const float AskingPause = 3, LongestPause = 30;

    /// <summary>Seconds for which a failure stays untold, so that the player sees what came of his wish when he hears of it.</summary>
    private const float LongestWait = 5;

    private static readonly Belongings[] Parts = Enum.GetValues<Belongings>()[1..];

    // When each part was last told of, last asked for in vain and last changed, by a number that grows with each answer.
    private readonly Dictionary<Belongings, int> toldAt = [], missedAt = [], changedAt = [];
    private int now;

    private Belongings unknown;
    private string unsure;
    private Task trying = Task.CompletedTask;
    private Routine asking;

    /// <summary>False from a lost answer until the server has told how things stand. Who has logged out, or in as somebody else, has nothing to do with it.</summary>
    public bool Knows(Belongings belongings) => (unknown & belongings) == 0 || GameServerAPI.LoginState.userID is not { Length: > 0 } user || user != unsure;

    /// <summary>Nobody pays while he can't see whether he has paid already.</summary>
    public bool Allows(Belongings changes) => Knows(changes & Belongings.Items);

    /// <summary>After a change without an answer: the player need not be told to try again what may have worked.</summary>
    /// <param name="errorCode">None after a success.</param>
    public bool ShowsOutcome(Belongings changes, long? errorCode) => errorCode == 0 && changes != Belongings.None && Knows(changes);

    /// <param name="request">Is made, and tells how it ended; again when the answer came too late.</param>
    /// <param name="then">Once, when the last answer counts.</param>
    public void Send(Belongings tells, Belongings changes, Action<Action<Outcome>> request, Action then)
    {
        var sentAt = now;
        request(outcome =>
        {
            if (outcome == Outcome.Answered && HasCome(changedAt, tells, sentAt))
            {
                // It may tell of the time before the change.
                Send(tells, changes, request, then);
                return;
            }
            var isOvertaken = HasCome(changedAt, changes, sentAt) || HasCome(toldAt, changes, sentAt);
            now++;
            Note(outcome == Outcome.Unknown ? missedAt : toldAt, tells);
            Note(changedAt, outcome == Outcome.Refused ? Belongings.None : changes);
            if (changes != Belongings.None && outcome != Outcome.Answered)
            {
                // Who was refused chose by what he saw, and that may be out of date.
                Run(TellLater(outcome == Outcome.Unknown ? FindOut(changes) : Load(changes), then));
                return;
            }
            then();
            if (isOvertaken)
            {
                // Its numbers may be older than those that came before it.
                Load(changes).Watch();
            }
        });
    }

    /// <summary>For what the start can do without, and what has changed without a word of how. It ends with the first try, and after a failure others follow.</summary>
    public async Task Renew(Belongings belongings)
    {
        var askedAt = now;
        await Load(belongings);
        if (HasCome(missedAt, belongings, askedAt))
        {
            FindOut(belongings).Watch();
        }
    }

    private static IEnumerable<Belongings> PartsOf(Belongings belongings) => Parts.Where(part => (belongings & part) != 0);

    private static bool HasCome(Dictionary<Belongings, int> moments, Belongings belongings, int since) =>
        PartsOf(belongings).Any(part => moments.GetValueOrDefault(part) > since);

    private void Note(Dictionary<Belongings, int> moments, Belongings belongings)
    {
        foreach (var part in PartsOf(belongings))
        {
            moments[part] = now;
        }
    }

    private static IEnumerator TellLater(Task load, Action then)
    {
        var end = Time.RealNow + LongestWait;
        yield return new WaitUntil(() => load.IsCompleted || Time.RealNow >= end);
        then();
    }

    /// <returns>Ends with the first try.</returns>
    private Task FindOut(Belongings belongings)
    {
        unknown = Knows(unknown) ? belongings : unknown | belongings;
        unsure = GameServerAPI.LoginState.userID;
        asking?.Stop();
        asking = Run(KeepAsking());
        return trying;
    }

    private IEnumerator KeepAsking()
    {
        for (var pause = AskingPause; !Knows(unknown); pause = Knows(Belongings.Items) ? Math.Min(pause * 2, LongestPause) : AskingPause)
        {
            trying = Load(unknown);
            yield return new WaitUntil(() => trying.IsCompleted);
            if (!Knows(unknown))
            {
                yield return new WaitRealSeconds(pause);
            }
        }
        unknown = Belongings.None;
    }

    private Task Load(Belongings belongings) => Task.WhenAll(PartsOf(belongings).Select(async part =>
    {
        var askedAt = now;
        await BelongingsLoader.Load(part);
        // Several requests may tell of it, each of its own share.
        if (HasCome(toldAt, part, askedAt) && !HasCome(missedAt, part, askedAt))
        {
            unknown &= ~part;
        }
    }));
}
