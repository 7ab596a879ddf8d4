/*
 * Closes a run with a victory or defeat picture, the run's team and, if one was unlocked, the new
 * level. ShowPopup passes the outcome through ViewData to OnBeforeShow; the caller's callback
 * waits until the view is hidden.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>The run is over: the last lantern burns, or a battle was lost.</summary>
public class RoguelikeEnd : BaseUIView
{
    public SceneObject rtVictory;
    public SceneObject rtDefeat;
    public SceneObject unlocked;
    public Label txtUnlockLevel;
    public List<PexilRenderer> team = [];

    private Action _closeCallback;

    public sealed record ViewData(bool isVictory, int unlockedLevel, Action closeCallback);

    public static void ShowPopup(bool isVictory, int unlockedNextLevel, Action closeCallback) =>
        UIManager.Open(UINames.Roguelike.RoguelikeEnd, new ViewData(isVictory, unlockedNextLevel, closeCallback));

    protected override void OnBeforeShow(object initData)
    {
        (var isVictory, var level, _closeCallback) = (ViewData)initData;
        rtVictory.SafeActive(isVictory);
        rtDefeat.SafeActive(!isVictory);
        unlocked.SafeActive(level > 0);
        txtUnlockLevel.SafeText(I2L.level_x_unlocked.Replace("{number}", level.ToString(CultureInfo.InvariantCulture)));
        // Highest position first: positions 0, 1 and 2 put member 2 into the first figure. Without
        // a run team the list is empty and no figure is drawn.
        var members = RoguelikeData.RoguelikeTeamData?.fighters.OrderByDescending(member => member.position) ?? Enumerable.Empty<TeamMemberData>();
        foreach (var (figure, member) in team.Zip(members))
        {
            figure.RenderAsync(member);
            figure.Get<UIGrayScale>()?.SetGrayscaleForce(!isVictory);
        }
    }

    protected override void OnHided()
    {
        var tell = _closeCallback;
        // Forgotten before the call, so that it can run only once for each opening.
        _closeCallback = null;
        tell?.Invoke();
    }
}
