/*
 * Draws a run from _config and Session. Refresh calls UpdateProgress, which needs _config to be
 * set and lays out the steps, then the lights, then the team. The static _seen outlives a single
 * view, so a win is noticed even if the view was built anew in between.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

// The stairs: a step for each win, the team on its way up, and a light for each loss that the player can still take.
public partial class GauntletView
{
    private const int FewestLights = 2;
    private const double HopTime = .5;
    private const float HopHeight = 46;

    private static readonly Vector2 Step = new(84, 16);

    /// <summary>What the player saw last, so that the team hops up after a win.</summary>
    private static (string Session, int Wins) _seen;

    public List<NodeSprite> nodeSprites = [];
    public GauntletNodeView nodeTemplate;
    public Image losingNode;

    /// <summary>Stands before the first step.</summary>
    public SceneObject climbers;

    private readonly List<GauntletNodeView> _nodes = [];
    private readonly List<Image> _losingNodes = [];
    /// <summary>
    /// The team's position before it was first moved. PlaceTeam overwrites the position, so later
    /// calls couldn't read it from there.
    /// </summary>
    private Vector2? _foot;

    public enum NodeType
    {
        Default,
        Current,
        Win,
        Draw,
        Lose,
        LoseNone,
    }

    public sealed class NodeSprite
    {
        public NodeType type;
        public Sprite sprite;
    }

    public void UpdateProgress()
    {
        // Several rows may share a number of wins. For a win without a row the lookup gives an
        // empty group instead of throwing.
        var rewards = Locators.DataSystem.Get<GauntletRewardInfos>().Where(row => row.gauntletId == _config.gauntletId).ToLookup(row => row.battleWinAmount);
        var first = nodeTemplate.Transform.AnchoredPosition;
        Utils.ShowCachedViews(nodeTemplate, Enumerable.Range(1, _config.winPoint).ToList(), _nodes, (view, win) =>
        {
            // With 3 wins, steps 1 to 3 are Win, step 4 is Current and the rest are Default.
            var type = Session == null ? NodeType.Default : Session.totalWin >= win ? NodeType.Win : Session.totalWin + 1 == win ? NodeType.Current : NodeType.Default;
            view.Transform.AnchoredPosition = first + (win - 1) * Step;
            view.Show(SpriteOf(type), rewards[win].ToList(), type == NodeType.Win, Session?.totalLose ?? 0);
        });
        Utils.ShowCachedViews(losingNode, LosingNodes(), _losingNodes, (image, type) => image.SafeSprite(SpriteOf(type)));
        PlaceTeam();
    }

    private Sprite SpriteOf(NodeType type) => nodeSprites.Find(entry => entry.type == type)?.sprite;

    private List<NodeType> LosingNodes()
    {
        // With 1 point for a loss and .5 for a draw, one of each makes 1.5: a Lose light and a
        // Draw light. A single loss makes a Lose light and a LoseNone.
        var points = Session == null ? 0 : _config.losePointPerLoseMatch * Session.totalLose + _config.losePointPerDrawMatch * Session.totalDraw;
        var lost = (int)MathF.Floor(points);
        var lights = Enumerable.Repeat(NodeType.Lose, lost).Concat(points > lost ? [NodeType.Draw] : []).ToList();
        // Repeat throws on a negative count, which three or more lights would give.
        lights.AddRange(Enumerable.Repeat(NodeType.LoseNone, Math.Max(0, FewestLights - lights.Count)));
        return lights;
    }

    /// <summary>It stands on the step that is to be won.</summary>
    private void PlaceTeam()
    {
        _foot ??= climbers.Transform.AnchoredPosition;
        // A hop that is still under way would overwrite the position set below.
        Tweens.Kill(climbers.Transform);
        var (session, wins) = (Session?.sessionId, Session?.totalWin ?? 0);
        // Without a win this is one Step from the foot; with 3 wins it is four, an offset of (336,
        // 64).
        var place = _foot.Value + (wins + 1) * Step;
        // The first look at a run gives no hop, since _seen then holds another run or none.
        var hasWon = session != null && _seen.Session == session && _seen.Wins < wins;
        _seen = (session, wins);
        climbers.Transform.AnchoredPosition = hasWon ? place - Step : place;
        if (hasWon)
        {
            // X takes the whole .5 seconds while Y rises and falls for .25 each, which bends the
            // way into an arc.
            climbers.Transform.TweenAnchoredX(place.X, HopTime);
            Tweens.Sequence(climbers.Transform)
                .Append(climbers.Transform.TweenAnchoredY(place.Y + HopHeight, HopTime / 2).SetEase(Ease.OutQuad))
                .Append(climbers.Transform.TweenAnchoredY(place.Y, HopTime / 2).SetEase(Ease.InQuad));
        }
    }
}
