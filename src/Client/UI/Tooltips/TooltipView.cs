/*
 * Shows one panel of lines and cards for the current TooltipSource and remembers the sources that
 * asked for it. ShowTooltip gets the content from the provider, ShowUI fills the panel from two
 * pools and has TooltipLayout place it, and Appear fades and grows it. Hide empties the panel and
 * returns its items to the pools; HideTooltip does the same and then goes back to the source
 * remembered last. Once a second the lines are built again and compared with those on show.
 * Created has to run before the rest, since it builds the pools.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Core;
using Engine;

namespace Mobu;

/// <summary>The scene's one tooltip: lines of text and cards that belong to what the pointer is on.</summary>
public class TooltipView : Component
{
    private const float FadeTime = .15f, GrowTime = .1f, StartScale = .85f;

    private static TooltipView _instance;

    public Label refTooltipText;
    public CardView refCard;

    /// <summary>Fades and grows.</summary>
    public OpacityGroup group;

    public Transform tipRoot;
    public Transform tipContent;
    public Transform cardRoot;
    public Transform cardContent;
    public TooltipLayout tooltipLayout;

    /// <summary>
    /// Holds a source once, in the order of first asking, and includes the current one while it is
    /// shown.
    /// </summary>
    private readonly List<TooltipSource> _recentSources = [];
    /// <summary>
    /// The lines on show, kept so that ShowTimeLeft can tell whether they changed.
    /// </summary>
    private List<string> _lines = [];
    private VormPool<Label> _poolText;
    private VormPool<CardView> _poolCards;
    private Tween _motion;

    /// <summary>Null in a scene without one.</summary>
    public static TooltipView instance => _instance.OrNull();

    public bool IsShowingCard { get; private set; }

    public bool IsShowingTip { get; private set; }

    public bool IsShowing => IsShowingTip || IsShowingCard;

    public TooltipSource CurrentSource { get; private set; }

    private static TooltipProvider Provider => TooltipProvider.Default;

    public static TooltipView getInstance() => instance;

    public void ShowTooltip(TooltipSource source)
    {
        if (source.IsMissing())
        {
            return;
        }
        // Done before the phone check below, so a source that is turned away there can still get
        // its turn when the first one hides.
        if (!_recentSources.Contains(source))
        {
            _recentSources.Add(source);
        }
        // A finger can't point at two things, so the first one stays.
        if (Screen.IsPhone && IsShowing && !CurrentSource.IsMissing())
        {
            return;
        }
        // Must be read before CurrentSource and the flags change. The same source shown again only
        // swaps its content, without a new fade.
        var isRenewed = IsShowing && CurrentSource == source;
        CurrentSource = source;
        var cards = Provider?.RequestCardFunction(source) ?? [];
        _lines = LinesOf(source);
        (IsShowingTip, IsShowingCard) = (_lines.Count > 0, cards.Count > 0);
        // The flags have to be set by now, because the layout reads IsShowingCard when it places
        // the panel.
        ShowUI(_lines, cards, source);
        if (!isRenewed)
        {
            Appear();
        }
    }

    /// <summary>Brings back what was shown before, such as the tooltip of a panel around a button that was left.</summary>
    public void HideTooltip()
    {
        // Hide takes the current source off the list, so the last entry is another one. With A
        // entered and then B, the list is A, B; leaving B leaves A, which is shown again.
        Hide();
        if (_recentSources.Count == 0)
        {
            return;
        }
        var before = _recentSources[^1];
        // Taken off first, since ShowTooltip adds it again. A source that no longer runs is thus
        // dropped for good.
        _recentSources.RemoveAt(_recentSources.Count - 1);
        if (before is { IsRunning: true })
        {
            ShowTooltip(before);
        }
    }

    /// <summary>
    /// For a source that is not the current one: the panel stays as long as another source is
    /// remembered.
    /// </summary>
    public void RemoveSourceAndHideIfNeed(TooltipSource source)
    {
        _recentSources.Remove(source);
        if (_recentSources.Count == 0)
        {
            Hide();
        }
    }

    public void Hide()
    {
        // With no current source this removes nothing, so Hide may be called when nothing is
        // shown, as Created does.
        _recentSources.Remove(CurrentSource);
        CurrentSource = null;
        IsShowingTip = IsShowingCard = false;
        // The running motion has to end before the opacity is set, or it would go on raising it.
        _motion?.Kill();
        group.Alpha = 0;
        tipRoot.Owner.Active = cardRoot.Owner.Active = false;
        tooltipLayout.Source = null;
        ReleaseItems();
    }

    protected override void Created()
    {
        _instance = this;
        refTooltipText.Owner.Active = false;
        refCard.SafeActive(false);
        // The label and the card in the scene serve as templates: they stay inactive, and the
        // pools fill up with copies placed under the content elements.
        _poolText = new(() => refTooltipText.Owner.Copy(tipContent.Owner).Get<Label>());
        _poolCards = new(() => refCard.Owner.Copy(cardContent.Owner).Get<CardView>());
        // Comes last because it releases items through both pools.
        Hide();
    }

    protected override void Enabled() => this.RunEachSecond(ShowTimeLeft);

    private static List<string> LinesOf(TooltipSource source)
    {
        var lines = Provider?.RequestTooltipFunction(source) ?? [];
        // The count is tested before empty lines are filtered out, so a provider can suppress the
        // fallback by returning one empty line.
        if (lines.Count == 0 && source.staticText.IsOk())
        {
            lines = [source.staticText];
        }
        return lines.Where(line => line.IsOk()).ToList();
    }

    /// <summary>A line may count down to the end of what it is about.</summary>
    private void ShowTimeLeft()
    {
        // LinesOf builds a new list each time, so the lists are compared by content and order.
        if (IsShowingTip && !CurrentSource.IsMissing() && !LinesOf(CurrentSource).SequenceEqual(_lines))
        {
            ShowTooltip(CurrentSource);
        }
    }

    private void ShowUI(List<string> tips, List<CardInfo> cards, TooltipSource source)
    {
        // Both roots are switched before the layout runs, which allows a single column only if
        // both are active.
        tipRoot.Owner.Active = tips.Count > 0;
        cardRoot.Owner.Active = cards.Count > 0;
        ReleaseItems();
        for (var i = 0; i < tips.Count; i++)
        {
            var line = _poolText.Get();
            line.Text = tips[i];
            // Sets the place among the siblings explicitly, so the lines stand in the order of the
            // list whichever label the pool hands out.
            line.Transform.SiblingIndex = i;
        }
        for (var i = 0; i < cards.Count; i++)
        {
            var card = _poolCards.Get();
            card.SetCardInfo(cards[i], null);
            card.Resize(source.cardScale);
            card.Transform.SiblingIndex = i;
        }
        // Places are measured at full size.
        group.Transform.LocalScale = Vector3.One;
        // The layout needs the source, widths, side and order before SetupLayout, which measures
        // the blocks and places the anchor by them.
        tooltipLayout.Source = source;
        tooltipLayout.PrefferedSingleColumn = source.prefferedSingleColumn;
        tooltipLayout.SetWidth(source.width);
        // Auto has to be resolved here, because SetSide treats whatever is not Right as Left.
        tooltipLayout.SetSide(source.side == TooltipSide.Auto ? tooltipLayout.FindSide(source) : source.side);
        tooltipLayout.SetOrder(source.order);
        tooltipLayout.SetupLayout();
    }

    private void Appear()
    {
        // Stops an earlier motion, so that two don't drive the same opacity and scale.
        _motion?.Kill();
        group.Alpha = 0;
        group.Transform.LocalScale = new(StartScale);
        // Both parts start together; growing ends after 0.1 and fading after 0.15. If there is
        // neither line nor card, the target opacity is 0 and the panel stays invisible.
        _motion = Tweens.Sequence(group)
            .Append(group.TweenAlpha(IsShowing ? 1 : 0, FadeTime).SetEase(Ease.InOutSine))
            .Join(group.Transform.TweenScale(1, GrowTime).SetEase(Ease.InOutSine))
            .SetRealTime();
    }

    private void ReleaseItems()
    {
        _poolText.ReleaseActiveItems();
        _poolCards.ReleaseActiveItems();
    }
}
