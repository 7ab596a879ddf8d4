/*
 * Counts what waits for the player personally: friend requests, mails, news, level rewards and a
 * guest's sign-in. Most of these marks read a server state and recount when it changes; news has a
 * service with its own event. Where a state has not arrived yet, the count is 0 and the mark stays
 * dark.
 */
using System.Linq;

namespace Mobu;

/// <summary>Friend requests that the player has not answered.</summary>
public class FriendBadge : NotificationBadgeCount
{
    protected override void Follow() => FollowState<FriendsData>();

    /// <summary>
    /// Requests that the player sent himself are left out, since the answer is up to somebody else.
    /// </summary>
    protected override void DoCheckNotify() =>
        Count = GameServerAPI.FriendsState?.Items.Count(entry => entry.friendStatus == FriendStatus.Pending && !entry.isMyRequest) ?? 0;
}

/// <summary>Mails that were not read, or still hold something.</summary>
public class MailBoxBadge : NotificationBadge
{
    protected override void Follow()
    {
        FollowState<UserMailsData>();
        GameServerAPI.On<RemoteConfigData>(this, OnConfigurationChanged);
    }

    protected override void DoCheckNotify() => Count = GameServerAPI.UserMails?.Items.Count(mail => !mail.isRead || mail.claimable) ?? 0;

    /// <summary>The configuration brings mails of its own.</summary>
    private void OnConfigurationChanged(RemoteConfigData old, RemoteConfigData now)
    {
        // Nothing happens while the mark is off, before mails have arrived, or when InjectMails
        // returns false.
        if (IsRunning && GameServerAPI.UserMails is { } mails && MailService.InjectMails(mails))
        {
            // Puts the mails back into the store with a notification, so that others who follow
            // this state hear of the injected ones too.
            GameServerAPI.Store.SetState(TheReducer<UserMailsData>.StateName, mails, notify: true);
            CheckNotify();
        }
    }
}

public class NewsNotification : NotificationBadgeCount
{
    protected override void Follow() => NewsService.instance.ChangedEvent.Add(this, CheckIfSeen);

    protected override void DoCheckNotify() => Count = NewsService.instance.GetUnreadCount();
}

/// <summary>Rewards of reached levels.</summary>
public class LevelProgressionBadge : NotificationBadge
{
    protected override void Follow()
    {
        FollowState<UserLevelRewardsData>();
        FollowState<ProfileData>();
    }

    /// <summary>
    /// At level 5, unclaimed rewards of levels 3 and 5 count and one of level 7 does not. Without a
    /// profile the comparison with null is false, so nothing counts.
    /// </summary>
    protected override void DoCheckNotify() => Count = GameServerAPI.UserLevelRewards?.Items.Count(reward =>
        reward.packID.IsOk() && reward.level <= GameServerAPI.ProfileState?.level && !reward.isClaimed) ?? 0;
}

/// <summary>A guest can still make his account safe.</summary>
public class SignInBadge : NotificationBadge
{
    protected override void Follow() => FollowState<LoginData>();

    protected override void DoCheckNotify() => Count = GameServerAPI.LoginState?.payload.isGuest == true ? 1 : 0;
}
