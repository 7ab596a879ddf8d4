using System.Linq;

namespace Mobu;

/// <summary>Friend requests that the player has not answered.</summary>
public class FriendBadge : NotificationBadgeCount
{
    protected override void Follow(bool isFollowing) => FollowState<FriendsData>(isFollowing);

    protected override void DoCheckNotify() =>
        Count = GameServerAPI.FriendsState?.Items.Count(entry => entry.friendStatus == FriendStatus.Pending && !entry.isMyRequest) ?? 0;
}

/// <summary>Mails that were not read, or still hold something.</summary>
public class MailBoxBadge : NotificationBadge
{
    protected override void Follow(bool isFollowing)
    {
        FollowState<UserMailsData>(isFollowing);
        if (isFollowing)
        {
            GameServerAPI.RegisterStateChangeEvent<RemoteConfigData>(OnConfigurationChanged);
        }
        else
        {
            GameServerAPI.UnregisterStateChangeEvent<RemoteConfigData>(OnConfigurationChanged);
        }
    }

    protected override void DoCheckNotify() => Count = GameServerAPI.UserMails?.Items.Count(mail => !mail.isRead || mail.claimable) ?? 0;

    /// <summary>The configuration brings mails of its own.</summary>
    private void OnConfigurationChanged(RemoteConfigData old, RemoteConfigData now)
    {
        if (GameServerAPI.UserMails is { } mails && MailService.InjectMails(mails))
        {
            GameServerAPI.Store.SetState(TheReducer<UserMailsData>.StateName, mails, notify: true);
            CheckNotify();
        }
    }
}

public class NewsNotification : NotificationBadgeCount
{
    protected override void Follow(bool isFollowing)
    {
        if (isFollowing)
        {
            NewsService.instance.ChangedEvent += CheckNotify;
        }
        else if (NewsService.InstanceExists)
        {
            NewsService.instance.ChangedEvent -= CheckNotify;
        }
    }

    protected override void DoCheckNotify() => Count = NewsService.instance.GetUnreadCount();
}

/// <summary>Rewards of reached levels.</summary>
public class LevelProgressionBadge : NotificationBadge
{
    protected override void Follow(bool isFollowing)
    {
        FollowState<UserLevelRewardsData>(isFollowing);
        FollowState<ProfileData>(isFollowing);
    }

    protected override void DoCheckNotify() => Count = GameServerAPI.UserLevelRewards?.Items.Count(reward =>
        reward.packID.IsOk() && reward.level <= GameServerAPI.ProfileState?.level && !reward.isClaimed) ?? 0;
}

/// <summary>A guest can still make his account safe.</summary>
public class SignInBadge : NotificationBadge
{
    protected override void Follow(bool isFollowing) => FollowState<LoginData>(isFollowing);

    protected override void DoCheckNotify() => Count = GameServerAPI.LoginState?.payload.isGuest == true ? 1 : 0;
}
