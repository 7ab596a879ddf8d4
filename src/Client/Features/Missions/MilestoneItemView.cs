/*
 * Shows a milestone's chest with its points and reports a click through OnSelect. Setup turns the
 * State it is given into the notice icon, the chest's mark and the gray tone; working out that
 * state is left to the caller. Selection is set apart by SetSelected, and Setup does not reset it.
 */
using System;
using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>A chest on the way, and the points that open it.</summary>
public class MilestoneItemView : Component
{
    public enum State
    {
        Normal,
        Claimable,
        Claimed,
    }

    public Button button;
    public ItemView_Mission prefabItemView;
    public UIGrayScale overlay;
    public Image imageStar;
    public SceneObject imageIconNoti;
    public Label textStar;

    /// <summary>Light for the chosen chest.</summary>
    public Face paper;

    [NotInTemplate] public Mission.Milestone Milestone { get; private set; }

    public Action<Mission.Milestone> OnSelect { get; set; }

    public void Setup(Mission.Milestone milestone, State state, string pointIcon)
    {
        Milestone = milestone;
        textStar.SafeText(milestone.point);
        UIHelper.LoadSpriteAsync(imageStar, pointIcon);
        imageIconNoti.SafeActive(state == State.Claimable);
        prefabItemView.SetItem(new ChestRewardItem { quantity = 1, chestImage = milestone.boxImage });
        // A claimable chest has the notice icon and no mark. Normal reaches the last arm and gets
        // the lock.
        prefabItemView.ShowIconInfo(state switch
        {
            State.Claimed => ItemView_Mission.IconType.Check,
            State.Claimable => ItemView_Mission.IconType.None,
            _ => ItemView_Mission.IconType.Lock,
        });
        overlay.SetGrayscaleForce(state == State.Claimed);
    }

    public void SetSelected(bool selected)
    {
        // The chosen chest cannot be clicked, so OnSelect is not raised again for it.
        button.Interactable = !selected;
        paper.Style = Theme.Current.Face(selected ? "tab" : "pill");
    }

    /// <summary>
    /// Added once; OnSelect and Milestone are read at the click, so the listener stays right after
    /// further Setup calls.
    /// </summary>
    protected override void Created() => button.AddClickListener(() => OnSelect?.Invoke(Milestone));
}
