using System;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>The first creature of the team stands where the points have brought it, and runs on when they grow.</summary>
public class MilestoneWalker : Component
{
    /// <summary>Before the first chest and behind the last one.</summary>
    public const float Room = 90;

    private const float BesideChest = 110;
    private const float SecondsAPoint = .06f;
    private const string Running = "action/run", Standing = "action/idle/normal";

    public PexilRenderer figure;

    private string missionId;
    private int shownPoints;

    /// <summary>Whom the figure shows, and as what: it may have grown or changed when the player comes back.</summary>
    private (string Id, string Genes, string Metamorph) shownLook;

    /// <param name="chests">From left to right: their points, and where they stand.</param>
    public void Walk(string mission, int points, (int Points, float X)[] chests)
    {
        ShowCreature();
        var place = PlaceOf(points, chests);
        Tweens.Kill(Transform);
        if (mission == missionId && points > shownPoints)
        {
            Play(Running);
            Transform.TweenAnchoredX(place, (points - shownPoints) * SecondsAPoint).SetEase(Ease.Linear).OnComplete(() => Play(Standing));
        }
        else
        {
            Transform.AnchoredPosition = Transform.AnchoredPosition with { X = place };
            Play(Standing);
        }
        (missionId, shownPoints) = (mission, points);
    }

    private static float PlaceOf(int points, (int Points, float X)[] chests)
    {
        var next = Array.FindIndex(chests, chest => chest.Points > points);
        if (next < 0)
        {
            return chests[^1].X + BesideChest;
        }
        var (from, left) = next == 0 ? (0, Room) : (chests[next - 1].Points, chests[next - 1].X + BesideChest);
        return float.Lerp(left, chests[next].X - BesideChest, (float)(points - from) / (chests[next].Points - from));
    }

    private void ShowCreature()
    {
        var first = GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId().ToString(CultureInfo.InvariantCulture))?.fighters.MaxBy(member => member.position);
        if (first != null && (first.Id, first.genes, first.genesMetamorph) is var look && look != shownLook)
        {
            shownLook = look;
            figure.FaceRight = true;
            figure.RenderAsync(first);
        }
    }

    private void Play(string animation) => figure.Pexil.AnimationState?.SetAnimation(0, animation, true);
}
