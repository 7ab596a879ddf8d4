/*
 * Shows the own team alone while a queue runs, or both teams walking in when the opponent is known
 * from the start. OnBeforeShow decides which from the view data and fills the team views; OnShown
 * then sets the signs and runs Meet if there are two teams. SetRightTeam can also bring in an
 * opponent later, without the walk. CanLeave tells when both teams have been seen long enough.
 */
using System.Collections;
using Core;
using Engine;

namespace Mobu;

/// <summary>The own team waits in the evening until another one comes.</summary>
public class PvPLoadingView : BaseLoadingView
{
    private const float FigureScale = 1.25f;

    /// <summary>Seconds for a look at both teams.</summary>
    private const double MeetingTime = 1.5;

    /// <summary>The last queue was left from here, so home needn't say why it is back.</summary>
    public static bool isJustCancel;

    public TeamAvatarView leftTeam;
    public TeamAvatarView rightTeam;
    public Transform statusFlag;
    public OpacityGroup loadingStatus;
    public Graphic vsTxt;
    public SceneObject search;
    public float startLeftPosX = -620;
    public float startRightPosX = 620;
    public float statusFlagMoveDuration = .7f;
    public float fadeDuration = .25f;
    public float loadingStatusStartScale = .6f;
    public float loadingStatusScaleDuration = .3f;
    public float vsStartScale = 1.4f;

    private bool isSingleTeam = true;

    public override void SetLeftTeam(TeamData team) => leftTeam.Init(team, FigureScale, true, false);

    public override void SetRightTeam(TeamData team)
    {
        rightTeam.Owner.Active = true;
        rightTeam.Init(team, FigureScale, false, false);
        search.SafeActive(false);
        // This and the sign's alpha last only for an opponent who comes while the view is open.
        // For one known from the start, OnShown sets both again.
        statusFlag.Owner.Active = viewData?.isSearching == true;
        vsTxt.Alpha = 1;
    }

    /// <summary>
    /// Time alone isn't enough: after 5 seconds the answer is still no while one of the teams isn't
    /// drawn.
    /// </summary>
    public override bool CanLeave(double seconds) => seconds >= MeetingTime && leftTeam.IsDrawn && rightTeam.IsDrawn;

    public override void Cancel()
    {
        // Set before the base call, so that whatever that call brings up can already read it.
        isJustCancel = true;
        SignalHub.Emit(new ScreenChangeSignal("queue_cancel", "queue"));
        base.Cancel();
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        // Settled once for each showing; a team that SetRightTeam brings later doesn't change it.
        isSingleTeam = viewData?.rightTeam == null;
        rightTeam.Owner.Active = !isSingleTeam;
        if (viewData?.leftTeam is { } left)
        {
            SetLeftTeam(left);
        }
        if (!isSingleTeam)
        {
            SetRightTeam(viewData.rightTeam);
        }
    }

    protected override void OnShown()
    {
        base.OnShown();
        search.SafeActive(viewData?.isSearching == true);
        statusFlag.Owner.Active = !isSingleTeam;
        // Takes back the 1 from SetRightTeam, since Meet fades the sign in only after the walk.
        vsTxt.Alpha = 0;
        if (!isSingleTeam)
        {
            Run(Meet());
        }
    }

    /// <summary>
    /// Meet ties its sequence to statusFlag, which makes this the target to kill.
    /// </summary>
    protected override void OnHided() => Tweens.Kill(statusFlag);

    /// <summary>Both teams walk in, and the sign between them lands.</summary>
    private IEnumerator Meet()
    {
        var flag = statusFlag.Owner.Get<OpacityGroup>();
        (flag.Alpha, loadingStatus.Alpha) = (1, 1);
        loadingStatus.Transform.LocalScale = new(loadingStatusStartScale);
        vsTxt.Transform.LocalScale = new(vsStartScale);
        leftTeam.Transform.AnchoredPosition = new(startLeftPosX, 0);
        rightTeam.Transform.AnchoredPosition = new(startRightPosX, 0);
        // One frame passes with everything at its starting place before the tweens set off.
        yield return null;
        loadingStatus.Transform.TweenScale(1, loadingStatusScaleDuration).SetEase(Ease.OutBack);
        leftTeam.Transform.TweenAnchoredX(0, statusFlagMoveDuration);
        rightTeam.Transform.TweenAnchoredX(0, statusFlagMoveDuration);
        // With the default durations the flag stays for the .7 seconds of the walk and is gone at
        // .95. The sign then appears and shrinks from 1.4 to 1 until 1.2, which is within
        // MeetingTime.
        Tweens.Sequence(statusFlag)
            .Wait(statusFlagMoveDuration)
            .Append(flag.TweenAlpha(0, fadeDuration))
            .Append(vsTxt.TweenAlpha(1, fadeDuration))
            .Join(vsTxt.Transform.TweenScale(1, fadeDuration).SetEase(Ease.OutBack));
    }
}
