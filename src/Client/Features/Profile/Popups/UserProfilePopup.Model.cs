/*
 * Holds the data behind the profile popup: live readings of the profile and login state, the
 * usable avatars and borders, and the selection. Reload must run before the popup changes the
 * selection, since it also remembers the look at that moment. On closing, both go to
 * PlayerLook.Wear, which sends only a real change.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public partial class UserProfilePopup
{
    /// <summary>Who the player is, and what he may wear. His choice is sent when the popup closes.</summary>
    public class Model
    {
        public List<AvatarInfo> avatars = [];
        public List<BorderInfo> borders = [];
        public AvatarInfo selectedAvatar;
        public BorderInfo selectedBorder;

        /// <summary>
        /// The look at the last Reload. If the player opens with A and closes with A, nothing is
        /// sent, even if the profile has moved on to B meanwhile.
        /// </summary>
        private (AvatarInfo, BorderInfo) before;

        public string ProfileName => Profile?.name;

        public string UserId => GameServerAPI.LoginState?.userID;

        public List<KavriAddress> Addresses => Profile?.addresses;

        public bool HasMultipleAddresses => Addresses?.Count > 0;

        public string SeedPhraseAddress => Profile?.kavriAddress.IsOk() == true ? Profile.kavriAddress : Profile?.GetSeedPhraseAddress();

        public string MPCAddress => Profile?.GetMPCAddress();

        /// <summary>
        /// A missing login state or payload counts as linked, so only a known guest is false.
        /// </summary>
        public bool HasLinkAccount => GameServerAPI.LoginState?.payload?.isGuest != true;

        public UserBadgeData badgeInfos => Locators.DataSystem.Get<UserBadgeData>();

        private static ProfileData Profile => GameServerAPI.ProfileState;

        public void Reload()
        {
            avatars = Locators.DataSystem.Get<AvatarInfos>().Where(row => row.CanUse()).ToList();
            borders = Locators.DataSystem.Get<BorderInfos>().Where(row => row.CanUse()).ToList();
            (selectedAvatar, selectedBorder) = before = (Profile?.avatarInfo, Profile?.borderInfo);
        }

        public void UpdateAvatarAndBorderIfChanged() => PlayerLook.Wear(selectedAvatar, selectedBorder, before);

        public void UpdateName(string newName, Action onCompleted) => PlayerName.Change(newName, onCompleted);
    }
}
