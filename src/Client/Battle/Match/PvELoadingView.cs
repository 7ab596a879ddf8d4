/*
 * Draws the team's fighters running in front of three scrolling layers of landscape. OnBeforeShow
 * hands the team from the view data to SetLeftTeam, which falls back to the active team when it
 * gets null and passes the fighters on to SetTeamMembers. That method fills the figures and starts
 * the scrolling anew. Update then keeps the figures in their running animation.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>The team runs through the valley to its next battle.</summary>
public class PvELoadingView : BaseLoadingView
{
    private const string Running = "action/run";

    public List<PexilRenderer> pexilRenderers = [];
    public Transform loadingBgRect;
    public Transform loadingMgRect;
    public Transform loadingFgRect;
    public float bgMoveDuration = 24;
    public float mgMoveDuration = 12;
    public float fgMoveDuration = 6;

    public override void SetLeftTeam(TeamData team)
    {
        team ??= GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId());
        if (team != null)
        {
            SetTeamMembers(team.fighters);
        }
    }

    /// <param name="members">Those who can still fight.</param>
    public void SetTeamMembers(IEnumerable<TeamMemberData> members)
    {
        // The highest position comes first: members at 0, 1 and 2 fill the first renderer with 2.
        // Spare renderers are switched off, and members beyond the last renderer are left out.
        var shown = members.OrderByDescending(member => member.position).ToList();
        for (var i = 0; i < pexilRenderers.Count; i++)
        {
            pexilRenderers[i].Owner.Active = i < shown.Count;
            if (i < shown.Count)
            {
                pexilRenderers[i].FaceRight = true;
                pexilRenderers[i].RenderAsync(shown[i]);
            }
        }
        Scroll(loadingBgRect, bgMoveDuration);
        Scroll(loadingMgRect, mgMoveDuration);
        Scroll(loadingFgRect, fgMoveDuration);
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        if (viewData?.leftTeam is { } team)
        {
            SetLeftTeam(team);
        }
    }

    protected override void Update()
    {
        base.Update();
        // A figure without a current animation passes this test too, since null differs from the
        // name. One that runs already must be skipped, because setting the animation each frame
        // would hold it at its start.
        foreach (var figure in pexilRenderers.Select(renderer => renderer.Pexil).Where(figure => figure?.AnimationState is { } state && state.GetCurrent(0)?.Animation.Name != Running))
        {
            figure.AnimationState.SetAnimation(0, Running, true);
        }
    }

    /// <summary>The land repeats itself after half its width.</summary>
    private static void Scroll(Transform layer, float duration)
    {
        if (!layer.IsMissing())
        {
            // The old tween has to go before the reset, or a second team would leave two endless
            // tweens pulling at one layer.
            Tweens.Kill(layer);
            layer.AnchoredPosition = layer.AnchoredPosition with { X = 0 };
            // A layer 2000 wide glides from 0 to -1000 and then starts again at 0.
            layer.TweenAnchoredX(-layer.Size.X / 2, duration).SetOwner(layer).SetLoops(-1);
        }
    }
}
