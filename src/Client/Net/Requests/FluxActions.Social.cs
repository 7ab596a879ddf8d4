/*
 * Builds the actions for finding players, for friends and blocked users, for mails and for news.
 * Writes name the belongings they alter with Changes, and several of the list reads name theirs
 * with Tells. Friend actions for one player share the address from FriendAddress, and the HTTP
 * method decides what happens. Mail writes pass through OfMails, which keeps negative ids from the
 * server and gives a Nothing action when no others are left.
 */
using System.Collections.Generic;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>Other players, friends, mails and news.</summary>
public static partial class FluxActions
{
    /// <summary>
    /// Goes out without a login token. The keyword is escaped, so "a&amp;b" is sent as "a%26b" and
    /// cannot start a new parameter.
    /// </summary>
    public static FluxAction SearchUser(string keyword, int offset = 0, int limit = 100) =>
        OpenRequest(Type.SearchUser, HttpMethod.Get, $"{Game}/users/profiles?keyword={Escape(keyword)}&offset={offset}&limit={limit}");

    public static FluxAction GetProfile(string userID) =>
        OpenRequest(Type.GetProfile, HttpMethod.Get, $"{Game}/users/{Escape(userID)}/profiles?withRanking=true");

    public static FluxAction GetFriends(int offset = 0, int limit = 100) =>
        Request(Type.GetFriends, HttpMethod.Get, $"{Game}/users/me/friends?offset={offset}&limit={limit}").Tells(Belongings.Friends);

    public static FluxAction GetFriendsWithState(int offset = 0, int limit = 100) =>
        Request(Type.GetFriendsWithState, HttpMethod.Get, $"{Game}/users/me/friends/states?offset={offset}&limit={limit}");

    public static FluxAction GetFriend(string friendID) => Request(Type.GetFriend, HttpMethod.Get, FriendAddress(friendID)).Tells(Belongings.Friends);

    public static FluxAction AddFriend(string friendID) => Request(Type.AddFriend, HttpMethod.Post, Game + "/users/me/friends", new { friendID }).Changes(Belongings.Friends);

    /// <summary>
    /// The same address as GetFriend and EndFriendship; PUT is what makes it an acceptance.
    /// </summary>
    public static FluxAction AccceptFriend(string friendID) => Request(Type.AcceptFriend, HttpMethod.Put, FriendAddress(friendID)).Changes(Belongings.Friends);

    /// <summary>
    /// Sends the same DELETE as RejectFriend. Only the type differs, so whatever must tell the two
    /// apart has to look at that.
    /// </summary>
    public static FluxAction Unfriend(string friendID) => EndFriendship(Type.Unfriend, friendID);

    public static FluxAction RejectFriend(string friendID) => EndFriendship(Type.RejectFriend, friendID);

    public static FluxAction RejectAllFriendRequests() =>
        Request(Type.RejectAllFriendRequests, HttpMethod.Delete, Game + "/users/me/friends/friend-requests").Changes(Belongings.Friends);

    public static FluxAction GetBlockedUsers(int offset = 0, int limit = 100) =>
        Request(Type.GetBlockedUsers, HttpMethod.Get, $"{Game}/users/me/friends/block?limit={limit}&offset={offset}").Tells(Belongings.Blocked);

    /// <summary>
    /// The address of GetBlockedUsers narrowed to one user, without the Tells of the full list.
    /// </summary>
    public static FluxAction GetBlockedUser(string userID) =>
        Request(Type.GetBlockedUser, HttpMethod.Get, $"{Game}/users/me/friends/block?limit=100&offset=0&userID={Escape(userID)}");

    public static FluxAction BlockUser(string userID)
    {
        // Blocking names Friends as changed too, while unblocking names only Blocked.
        var action = Request(Type.BlockUser, HttpMethod.Post, Game + "/users/me/friends/block", new { blockID = userID })
            .Changes(Belongings.Blocked | Belongings.Friends);
        // The body calls the id blockID, so it is kept here under the same key that UnblockUser
        // uses; code that gets the action can read either one alike.
        action["userID"] = userID;
        return action;
    }

    public static FluxAction UnblockUser(string userID)
    {
        var action = Request(Type.UnblockUser, HttpMethod.Delete, $"{Game}/users/me/friends/unblock/{Escape(userID)}").Changes(Belongings.Blocked);
        action["userID"] = userID;
        return action;
    }

    public static FluxAction GetMails(int offset = 0, int limit = 100) =>
        Request(Type.GetMails, HttpMethod.Get, $"{Game}/users/me/mails?limit={limit}&offset={offset}").Tells(Belongings.Mails);

    /// <summary>Mails of the client itself have negative ids; that they were read is kept here.</summary>
    public static FluxAction ReadMails(IEnumerable<long> ids)
    {
        // The ids are walked twice, here and in OfMails, so a lazy sequence is turned into a list
        // first.
        var all = ids.ToList();
        // Happens while the action is built, even if it is never dispatched. With the ids -3, 5
        // and 8, mail -3 is marked here and the request carries 5 and 8.
        all.Where(id => id < 0).ForEach(MailService.SetReadInjectedMail);
        return OfMails(all, known => Request(Type.ReadMails, HttpMethod.Put, Game + "/users/me/mails", new { ids = known, isRead = true })
            .Changes(Belongings.Mails));
    }

    /// <summary>
    /// Negative ids are dropped without any local change, unlike in ReadMails.
    /// </summary>
    public static FluxAction DeleteMails(IEnumerable<long> ids) =>
        OfMails(ids, known => Request(Type.DeleteMails, HttpMethod.Delete, Game + "/users/me/mails", new { ids = known }).Changes(Belongings.Mails));

    /// <summary>
    /// Claiming hands out rewards, so Items is named as changed along with Mails.
    /// </summary>
    public static FluxAction ClaimMails(IEnumerable<long> ids) =>
        OfMails(ids, known => Request(Type.ClaimMails, HttpMethod.Patch, Game + "/users/me/mails/rewards", new { ids = known })
            .Changes(Belongings.Mails | Belongings.Items));

    public static FluxAction GetNews(int offset = 0, int limit = 50)
    {
        // Falls back to LanguageCode.none when no language system is registered, so news can be
        // asked for before one exists.
        var language = Locator<L10NSystem>.Instance?.CurrentLanguageCode ?? LanguageCode.none;
        return Request(Type.GetNews, HttpMethod.Get, $"{HttpConstants.Current.cmsUrl}/news?limit={limit}&offset={offset}&lang={language}");
    }

    /// <summary>What a pushed message may ask to load again, by name.</summary>
    public static List<(System.Type model, string name, FluxAction action)> userModels() => [(typeof(UserMail), "userMails", GetMails(0, 100))];

    private static string FriendAddress(string friendID) => $"{Game}/users/me/friends/{Escape(friendID)}";

    private static FluxAction EndFriendship(Type type, string friendID)
    {
        var action = Request(type, HttpMethod.Delete, FriendAddress(friendID)).Changes(Belongings.Friends);
        // An accepted or unfriended player's id is only part of the URL otherwise; kept here, it
        // can be read from the action.
        action["friendID"] = friendID;
        return action;
    }

    /// <summary>
    /// Zero counts as an id of the server. The ids -2 and -1 leave nothing, so create is not called
    /// and the result has the type Nothing; create therefore never sees an empty list.
    /// </summary>
    private static FluxAction OfMails(IEnumerable<long> ids, System.Func<List<long>, FluxAction> create)
    {
        var known = ids.Where(id => id >= 0).ToList();
        return known.Count == 0 ? Nothing() : create(known);
    }
}
