/*
 * Draws a quest as a cell from separate calls for name, progress, rewards, border, completed tone
 * and action. The cell stores no quest, just its cached reward views, so whoever reuses it has to
 * make these calls again or the former content stays. ShowCompletedOverlay belongs after
 * BuildRewardsLayout, since it renews the tone for the rewards then present. The action is put on
 * both the button and the whole row, and ShowActionButton and HideActionButton decide which of
 * them reacts.
 */
using System;
using System.Collections.Generic;
using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>A quest: what to do, how far the player is, and what it brings.</summary>
public class MissionCellViewV2 : Component
{
    /// <summary>
    /// Scrolling starts above this number: three rewards stand still, four can be scrolled.
    /// </summary>
    private const int NumItemToEnableScroll = 3;

    public Label textTitle;
    public Label textDescription;
    public Label textProgress;
    public Slider imageProgress;
    public ItemView_Mission prefabItemView;
    public ScrollRect scrollRectReward;
    public Button tfButtonAction;

    /// <summary>All of the cell, which takes the reward too.</summary>
    public Button row;
    public Face imageActionBG;
    public Image imageAction;
    public GiftShake giftShakingAnimator;

    /// <summary>A frame with a word, for quests beyond the usual ones.</summary>
    public Face imageBorderOverlay;
    public Label textBorderOverlay;
    public UIGrayScale tfCompletedOverlay;

    private readonly List<ItemView_Mission> cacheItemViews = [];

    public Label TextProgress => textProgress;

    public void SetName(string name, string desc, int quantity)
    {
        // "Win {quantity} battles" with 5 becomes "Win 5 battles". A null name is passed on as
        // null.
        textTitle.SafeText(name?.Replace("{quantity}", quantity.Format()));
        // A description equal to the name is left empty so the cell does not say the same twice.
        // The raw texts are compared, before the number goes in.
        textDescription.SafeText(desc == name ? "" : desc?.Replace("{quantity}", quantity.Format()));
    }

    /// <param name="max">0 for a quest without an end.</param>
    public void SetProgress(int current, int max)
    {
        textProgress.SafeText($"{current.Format()}/{(max < 1 ? "∞" : max.Format())}");
        // A quest without an end has an empty bar at 0 and a full one from 1 on. Otherwise 7 of 10
        // gives 0.7, and 12 of 10 is held at 1; the cast keeps the division from rounding down to
        // 0.
        var part = max < 1 ? Math.Sign(current) : Math.Min((float)current / max, 1);
        imageProgress.SafeValue(part);
        // The style changes just when the bar is full.
        imageProgress.Fill.Owner.Get<Face>().Style = Theme.Current.Face(part < 1 ? "track-on" : "health-high");
    }

    public void BuildRewardsLayout(List<RewardItem> rewards, ItemView_Mission.IconType icon)
    {
        scrollRectReward.Horizontal = rewards.Count > NumItemToEnableScroll;
        Utils.ShowCachedViews(prefabItemView, rewards, cacheItemViews, (view, reward) =>
        {
            view.ShowIconInfo(icon);
            view.SetItem(reward);
        });
    }

    /// <param name="name">None hides it.</param>
    public void SetBorder(string name, Color color)
    {
        // An empty name still shows the frame; null is what hides it.
        imageBorderOverlay.SafeActive(name != null);
        imageBorderOverlay.SafeColor(color);
        textBorderOverlay.SafeText(name);
    }

    public void ShowCompletedOverlay(bool completed)
    {
        tfCompletedOverlay.amount = completed ? 1 : 0;
        // A row that is used again may show more rewards than before.
        tfCompletedOverlay.Renew();
    }

    public void ShowActionButton(Action action, string sprName, bool isCompleted, bool playShakingAnim = false)
    {
        tfButtonAction.SafeActive(true);
        // Without an action an empty one is set, so that a reused cell does not keep the action of
        // its former quest.
        tfButtonAction.SetClickListener(action ?? (() => { }));
        tfButtonAction.Interactable = action != null;
        row.SetClickListener(action ?? (() => { }));
        // The whole row reacts just for a completed quest with an action. An unfinished quest's
        // action can be reached through the button alone.
        row.SafeEnable(isCompleted && action != null);
        imageActionBG.Style = Theme.Current.Face(isCompleted ? "cream" : "second");
        giftShakingAnimator.SafeEnable(playShakingAnim);
        UIHelper.LoadSpriteAsync(imageAction, sprName);
    }

    public void HideActionButton()
    {
        tfButtonAction.SafeActive(false);
        // The row keeps its listener, so it has to be disabled as well, or a click on the cell
        // would still run the old action.
        row.SafeEnable(false);
    }
}
