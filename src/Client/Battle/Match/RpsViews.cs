/*
 * Lets the player pick a hand sign and, in a second view, who begins, each against a countdown.
 * TimedChoiceView holds the clock, the teams and the mark that a choice was made. Its two
 * subclasses clear that mark in OnBeforeShow, take the first press and hand a request to the
 * requester from their view data. RpsView draws a single sign, and Beats holds the rule between
 * two of them.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The signs of the hand that settle who begins.</summary>
public enum RPS
{
    /// <summary>
    /// The order counts, as Beats reckons with the numbers. The names count too: they go into
    /// requests, picture paths and text keys.
    /// </summary>
    rock,
    paper,
    scissor,
}

/// <summary>
/// The signs form a circle. Paper against rock gives (1 - 0 + 3) % 3 = 1 and wins, rock against
/// scissor gives (0 - 2 + 3) % 3 = 1 and wins too, and equal signs give 0. Without the 3 the
/// remainder could be negative.
/// </summary>
public static class RpsExtensions
{
    /// <summary>Each sign beats the one before it.</summary>
    public static bool Beats(this RPS own, RPS other) => (own - other + 3) % 3 == 1;
}

/// <summary>
/// RpsTutorialServer turns this into the JSON of its answer, so the field names belong to the
/// message.
/// </summary>
public sealed class RpsResult
{
    public string result;
    public string your_choice;
    public string opponent_choice;
}

/// <summary>One sign, with its picture and name.</summary>
public class RpsView : Component
{
    public RPS sign;
    public Image picture;
    public Label title;
    public Button button;
    public UIGrayScale grayScale;

    /// <summary>
    /// Setting this redraws the sign at once, whereas a write to the field behind it shows only at
    /// the next Refresh.
    /// </summary>
    public RPS rps
    {
        get => sign;
        set
        {
            sign = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        picture.AwaitSprite($"battle/sign-{sign}", picture.SafeSprite);
        title.SafeText(I2L.SafeGet("rps_" + sign, $"{sign}"));
    }

    protected override void Created() => Refresh();
}

/// <summary>A choice that is made once, while a clock runs down. The server chooses for who stays silent.</summary>
public abstract class TimedChoiceView : BaseUIView
{
    public Label tmpTimer;
    public Image ring;
    public TeamAvatarView leftTeam;
    public TeamAvatarView rightTeam;

    /// <summary>
    /// Length of the countdown and also the divisor for the ring, so it has to be above zero.
    /// </summary>
    protected abstract int Seconds { get; }

    /// <summary>
    /// A subclass has to clear this before each showing, or a view shown again would take no
    /// choice.
    /// </summary>
    protected bool IsChosen { get; set; }

    protected void ShowTeams(RpsStartedData data)
    {
        // Without data both teams are null, and ShowTeam then leaves the team views as they are.
        var (own, other) = data?.GetTeams() ?? default;
        ShowTeam(leftTeam, own, true, data?.queueMode);
        ShowTeam(rightTeam, other, false, data?.queueMode);
        AudioManager.instance.PlaySfxSound("rps_start");
    }

    protected virtual void ShowTeam(TeamAvatarView view, TeamData team, bool faceRight, string queueMode)
    {
        if (team != null)
        {
            view.OrNull()?.InitWithMorphGene(team, faceRight, queueMode);
        }
    }

    protected override void OnShown() => Run(CountDown());

    private IEnumerator CountDown()
    {
        // Zero is shown as well: from 10 the loop makes 11 steps, with the ring going from full to
        // empty. The end of the clock sends nothing. It counts real seconds, so a changed time
        // scale doesn't alter it.
        for (var left = Seconds; left >= 0; left--)
        {
            tmpTimer.SetPunchableText(left);
            if (!ring.IsMissing())
            {
                ring.FillAmount = (float)left / Seconds;
            }
            yield return new WaitRealSeconds(1);
        }
    }
}

public class RpsSelectRpsView : TimedChoiceView
{
    private const float RiseFrom = 260;
    private const float RiseTime = .3f;
    private const float RiseDelay = .05f;

    public SceneObject lastDraw;
    public List<RpsView> rpsViews = [];

    private ViewData viewData = new();
    /// <summary>
    /// Resting places, read once in Created. Each rise is reckoned from these and not from the
    /// present position, so one that was cut short can't shift the next.
    /// </summary>
    private List<Vector2> places;

    public sealed class ViewData
    {
        public Action<RequestJson> requester;
        public RpsStartedData rpsData;
        public bool isLastDraw;
    }

    protected override int Seconds => HttpConstants.Current.rps.timeoutSelectRps;

    protected override void Created()
    {
        base.Created();
        rpsViews.ForEach(view => view.button.Click.Add(() => OnSelectRPS(view)));
        places = rpsViews.ConvertAll(view => view.Transform.AnchoredPosition);
    }

    protected override void OnBeforeShow(object initData)
    {
        // Anything but this view's own data gives an empty set: the view still opens, but its
        // choice goes to nobody.
        viewData = initData as ViewData ?? new();
        IsChosen = false;
        lastDraw.SafeActive(viewData.isLastDraw);
        rpsViews.ForEach(view => view.grayScale.OrNull()?.SetGrayscaleForce(false));
        ShowTeams(viewData.rpsData);
        for (var i = 0; i < rpsViews.Count; i++)
        {
            var sheet = rpsViews[i].Transform;
            // Each sheet starts 260 below its place, and the third (i = 2) waits .1 seconds before
            // it rises.
            sheet.AnchoredPosition = places[i] - new Vector2(0, RiseFrom);
            sheet.TweenAnchored(places[i], RiseTime).SetDelay(RiseDelay * i).SetEase(Ease.OutBack);
        }
    }

    private void OnSelectRPS(RpsView chosen)
    {
        if (IsChosen)
        {
            return;
        }
        // Marked before the requester is called, so that a press during that call can't send a
        // second request.
        IsChosen = true;
        rpsViews.ForEach(view => view.grayScale.OrNull()?.SetGrayscaleForce(view != chosen));
        // The name of the enum value is what gets sent, such as "paper".
        viewData.requester?.Invoke(RequestJsons.RpsSelectRps($"{chosen.rps}"));
        var (rank, tier) = (GameServerAPI.ProfileState?.rank, GameServerAPI.ProfileState?.tier);
        SignalHub.Emit(new TurnOrderSignal { step = AnalyticEvents.RpsSelectRps, details = new { choice = chosen.rps, rank, tier } });
    }
}

public class RpsChooseOrderView : TimedChoiceView
{
    public UIGrayScale firstGrayScale;
    public UIGrayScale secondGrayScale;

    private ViewData viewData = new();

    public sealed class ViewData
    {
        public Action<RequestJson> requester;
        public RpsStartedData rpsData;
    }

    public override Opening Opening => new(LayerType.Popup);

    protected override int Seconds => HttpConstants.Current.rps.timeoutSelectOrder;

    /// <summary>The creatures change their form before the players' eyes.</summary>
    protected override void ShowTeam(TeamAvatarView view, TeamData team, bool faceRight, string queueMode)
    {
        if (team != null)
        {
            view.OrNull()?.InitWithMorphVfx(team, faceRight, queueMode);
        }
    }

    /// <summary>
    /// The choice that was turned down goes grey: going first greys the second button, and the
    /// other way round. Without a preference null is passed and both keep their colour.
    /// </summary>
    public void OnGoFirst() => Choose(RequestJsons.RpsSelectOrder(true), secondGrayScale);

    public void OnGoSecond() => Choose(RequestJsons.RpsSelectOrder(false), firstGrayScale);

    public void OnSelectNoPreference() => Choose(RequestJsons.RpsSelectNoPreference(), null);

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData ?? new();
        IsChosen = false;
        firstGrayScale.OrNull()?.SetGrayscaleForce(false);
        secondGrayScale.OrNull()?.SetGrayscaleForce(false);
        ShowTeams(viewData.rpsData);
    }

    private void Choose(RequestJson request, UIGrayScale other)
    {
        if (!IsChosen)
        {
            IsChosen = true;
            other.OrNull()?.SetGrayscaleForce(true);
            viewData.requester?.Invoke(request);
            // Reads the order back out of the request, so the signal reports the very word that
            // was sent.
            SignalHub.Emit(new TurnOrderSignal { step = AnalyticEvents.RpsChooseOrder, details = new { order = (string)request.data["action"] } });
        }
    }
}
