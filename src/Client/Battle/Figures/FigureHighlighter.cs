using Core;
using Engine;

namespace Mobu;

/// <summary>What a fighter is to the card that the player is about to play.</summary>
public enum FocusMode
{
    None,

    /// <summary>It can be aimed at.</summary>
    Highlighting,

    /// <summary>It is aimed at.</summary>
    Targeting,
}

/// <summary>The marks on the ground below a fighter.</summary>
public class FigureHighlighter : Component
{
    private SceneObject hover;
    private SceneObject highlight;
    private SceneObject target;
    private bool isHover;
    private FocusMode focusMode;

    public void SetHover(bool hovered)
    {
        isHover = hovered;
        UpdateState();
    }

    public void SetMode(FocusMode mode)
    {
        focusMode = mode;
        UpdateState();
    }

    protected override async void Created()
    {
        var template = await Locators.AssetDB.GetAsync<SceneObject>("battle-ui/figure_highlighter");
        if (template == null || this.IsMissing())
        {
            return;
        }
        var linker = template.Copy(Owner).Get<ComponentLinker>();
        hover = linker.Get<SceneObject>("hover");
        highlight = linker.Get<SceneObject>("highlight");
        target = linker.Get<SceneObject>("target");
        UpdateState();
    }

    private void UpdateState()
    {
        hover.SafeActive(isHover && focusMode == FocusMode.None);
        highlight.SafeActive(focusMode == FocusMode.Highlighting);
        target.SafeActive(focusMode == FocusMode.Targeting);
    }
}

/// <summary>A fighter is marked while the player looks at one of its cards.</summary>
public class FighterHighlightReceiver : Component
{
    private const string All = "all";

    private FighterFigure fighter => Get<FighterFigure>();

    protected override void Created()
    {
        BattleEvents.On<GainFocusCard>(this, news => Mark(news.FighterId, true));
        BattleEvents.On<LoseFocusCard>(this, news => Mark(news.FighterId, false));
    }

    private void Mark(string fighterId, bool isOn)
    {
        if (fighterId == fighter.fighterId || (fighterId == All && !isOn))
        {
            fighter.targetHighlight.OrNull()?.SetHover(isOn);
        }
    }
}
