/*
 * Shows one reward of the milestone bar and hands its clicks, inside and outside, to whoever
 * listens. Lock and Unlock change the grey look and IsClaimable together, so the two agree.
 */
using System;
using Engine;
using Mobu;

namespace Home.HomePvE;

/// <summary>A reward on the way; it sleeps until the creature has the points.</summary>
public class MilestoneItem : Component
{
    public Image image;
    public UIGrayScale grayscale;
    public Label txtStar;

    private int star;

    public event Action<MilestoneItem> OnClicked;

    public event Action<MilestoneItem> OnClickOutside;

    [NotInTemplate] public bool Claimed { get; set; }

    /// <summary>
    /// Tells only that the points are reached; a reward already claimed can have it true, so read
    /// it along with Claimed.
    /// </summary>
    public bool IsClaimable { get; private set; }

    [NotInTemplate] public UserItem[] Rewards { get; set; } = [];

    [NotInTemplate]
    public int Star
    {
        get => star;
        set
        {
            star = value;
            txtStar.SafeText(value);
        }
    }

    [NotInTemplate]
    public Sprite Sprite
    {
        set => image.SafeSprite(value);
    }

    public void Lock() => SetLocked(true);

    public void Unlock() => SetLocked(false);

    public void OnClick() => OnClicked?.Invoke(this);

    public void OnClick_Outside() => OnClickOutside?.Invoke(this);

    private void SetLocked(bool isLocked)
    {
        // The grey effect is optional; without it the state below still changes.
        grayscale.OrNull()?.SetGrayscaleForce(isLocked);
        IsClaimable = !isLocked;
    }
}
