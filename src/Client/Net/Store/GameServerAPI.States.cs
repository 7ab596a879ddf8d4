/*
 * Gives typed access to the states that the store keeps by name. Each property looks its state up
 * again on each read and caches nothing, so a state that was replaced is seen at the next read.
 * The names come from the reducers, which keeps the lookup in step with the key a reducer uses.
 * Readers must be ready for null.
 */
namespace Mobu;

public sealed partial class GameServerAPI
{
    public static LoginData LoginState => State<LoginData>(LoginStateReducer.StateName);
    public static ProfileData ProfileState => State<ProfileData>(ProfileStateReducer.StateName);
    public static TeamsData TeamsState => State<TeamsData>(TheReducer<TeamsData>.StateName);
    public static UserMailsData UserMails => State<UserMailsData>(TheReducer<UserMailsData>.StateName);
    public static UserItemsData UserItems => State<UserItemsData>(TheReducer<UserItemsData>.StateName);
    public static MobusData MobusData => State<MobusData>(TheReducer<MobusData>.StateName);
    public static MobuConfigsData MobuConfigs => State<MobuConfigsData>(TheReducer<MobuConfigsData>.StateName);
    public static AddressBookData AddressBookState => State<AddressBookData>(AddressBookStateReducer.StateName);
    public static FriendsData FriendsState => State<FriendsData>(TheReducer<FriendsData>.StateName);
    public static FriendOnlinesData FriendOnlines => State<FriendOnlinesData>(TheReducer<FriendOnlinesData>.StateName);
    public static BlockedPlayersData BlockedPlayers => State<BlockedPlayersData>(TheReducer<BlockedPlayersData>.StateName);
    public static RemoteConfigData RemoteConfigData => State<RemoteConfigData>(RemoteConfigStateReducer.StateName);
    public static CraftingStats CraftingStats => State<CraftingStats>(TheReducer<CraftingStats>.StateName);
    public static PlayerStats PlayerStats => State<PlayerStats>(TheReducer<PlayerStats>.StateName);
    public static ClientData ClientData => State<ClientData>(TheReducer<ClientData>.StateName);
    public static UserDailyEventResponseData DailyEventData => State<UserDailyEventResponseData>(TheReducer<UserDailyEventResponseData>.StateName);
    public static UserLevelRewardsData UserLevelRewards => State<UserLevelRewardsData>(TheReducer<UserLevelRewardsData>.StateName);

    /// <summary>
    /// A missing state gives null, and so does one of another class, because of the "as". That is
    /// why Request reads the token through LoginState?.accessToken.
    /// </summary>
    private static T State<T>(string name)
        where T : ResponseData => Store.GetState(name) as T;
}
