/*
 * Fills a card from whatever profile SetInfo is given, and keeps that profile so that Refresh can
 * draw it again. The watch list buttons change AdminService and then refresh, which swaps add for
 * remove. The player's state comes separately through SetState.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A player on a card: picture, name and address, and for developers the buttons of their watch list.</summary>
public class PlayerProfileView : Component
{
    public Label nameText;
    public Label addressText;
    public Label stateText;
    public UserAvatarView avatarView;
    public Button buttonAdd;
    public Button buttonRemove;
    public Button buttonWatch;

    /// <summary>
    /// Set by whoever owns the card; without it a click on watch does nothing.
    /// </summary>
    [NotInTemplate] public Action<PlayerProfileView> onWatch;

    public IProfileData profile { get; private set; }

    /// <summary>What the player is doing, as far as was asked.</summary>
    public RemoteStateData stateData { get; private set; }

    public void SetInfo(IProfileData profile)
    {
        this.profile = profile;
        Refresh();
    }

    public void SetState(RemoteStateData state)
    {
        stateData = state;
        // "IN_BATTLE" becomes "in_battle", "In_Battle" and then "In Battle". It is lowered first
        // because ToTitleCase leaves words in capitals alone. No state gives an empty text.
        stateText.SafeText(CultureInfo.InvariantCulture.TextInfo.ToTitleCase((state?.state ?? "").ToLowerInvariant()).Replace('_', ' '));
    }

    public void Refresh()
    {
        if (profile == null)
        {
            return;
        }
        addressText.SafeText(profile.userID);
        // The name is a player's own words, so tags in it are escaped and not taken as formatting.
        nameText.SafeText(TextTags.Escape(profile.name));
        avatarView.OrNull()?.Setup(profile);
        // A card without the add button skips the search through the watch list.
        if (!buttonAdd.IsMissing())
        {
            var isWatched = AdminService.GetPlayers().Any(player => player.userID == profile.userID);
            buttonAdd.SafeActive(!isWatched);
            buttonRemove.SafeActive(isWatched);
        }
    }

    public void AdminWatch() => onWatch?.Invoke(this);

    public void AdminAdd()
    {
        AdminService.AddPlayer(profile);
        Refresh();
    }

    public void AdminRemove()
    {
        AdminService.RemovePlayer(profile);
        Refresh();
        // The whole card goes, and nothing in this class shows it again.
        Owner.Active = false;
    }
}
