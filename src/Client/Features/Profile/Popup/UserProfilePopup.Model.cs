/*
 * Holds the data behind the profile popup: addresses and account read live from the profile and
 * login state, and the looks the player can choose from. Reload fills the lists and takes the
 * current look as the selection. The popup then changes the selection, and
 * UpdateAvatarAndBorderIfChanged sends it if it differs from the profile.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using UIManagement;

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

        public string ProfileName => Profile?.name;

        public string UserId => GameServerAPI.LoginState?.userID;

        public List<KavriAddress> Addresses => Profile?.addresses;

        public bool HasMultipleAddresses => Addresses?.Count > 0;

        /// <summary>
        /// The profile's own kavriAddress goes first, and GetSeedPhraseAddress is asked only when
        /// that is empty.
        /// </summary>
        public string SeedPhraseAddress => Profile?.kavriAddress.IsOk() == true ? Profile.kavriAddress : Profile?.GetSeedPhraseAddress();

        public string MPCAddress => Profile?.GetMPCAddress();

        /// <summary>
        /// Only a login known to be a guest's counts as not linked; a missing state or payload
        /// counts as linked.
        /// </summary>
        public bool HasLinkAccount => GameServerAPI.LoginState?.payload?.isGuest != true;

        public UserBadgeData badgeInfos => Locators.DataSystem.Get<UserBadgeData>();

        private static ProfileData Profile => GameServerAPI.ProfileState;

        public void Reload()
        {
            // A row is offered when it is unlocked for everybody or lies among the player's items.
            avatars = Locators.DataSystem.Get<AvatarInfos>().Where(row => row.unlocked || IsOwned(row)).ToList();
            borders = Locators.DataSystem.Get<BorderInfos>().Where(row => row.unlocked || IsOwned(row)).ToList();
            (selectedAvatar, selectedBorder) = (Profile?.avatarInfo, Profile?.borderInfo);
        }

        public void UpdateAvatarAndBorderIfChanged()
        {
            // The profile stores both indexes in one text, so avatar 3 with border 7 is compared
            // as "3;7". With either one missing nothing is sent.
            if (selectedAvatar == null || selectedBorder == null || $"{selectedAvatar.GetIndex()};{selectedBorder.GetIndex()}" is var choice && choice == Profile?.avatar)
            {
                return;
            }
            GameServerAPI.Dispatch(FluxActions.UpdateAvatar(choice), action =>
            {
                if (!action.IsSucceed)
                {
                    UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
                }
            });
        }

        public void UpdateName(string newName, Action onCompleted) => PlayerName.Change(newName, onCompleted);

        /// <summary>
        /// False as long as the player's items are not there.
        /// </summary>
        private static bool IsOwned(IItemRef row) => GameServerAPI.UserItems?.HasItem(row.ItemId) == true;
    }
}
