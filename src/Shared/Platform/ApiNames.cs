namespace MORV.Shared;

/// <summary>The part of a URL that names a group of calls. Game, service and tests import this class statically.</summary>
public static class ApiNames
{
    // The game's own services. Calls have a number, and take and return a message.
    public const string ACCOUNT_MANAGEMENT_API = "AccountManagementAPI";
    public const string ACTIVITY_API = "ActivityAPI";
    public const string BOARD_SERVICE = "BoardService";
    public const string DAILY_REWARDS_API = "DailyRewardsAPI";
    public const string DUNGEON_SERVICE = "DungeonService";
    public const string GOALS_API = "GoalsAPI";
    public const string GUILD_API = "MORVGuildAPI";
    public const string MAILBOX_API = "MailboxAPI";
    public const string PLAYER_DATA_SERVICE = "PlayerDataService";
    public const string POLLING_API = "PollingAPI";
    public const string PVP_API = "MORVPvPAPI";
    public const string SEGMENTATION_API = "SegmentationAPI";
    public const string TEST_CASES_API = "TestCasesAPI";
    public const string TOURNAMENT_SERVICE = "TournamentService";
    public const string TUTORIAL_API = "TutorialAPI";
    public const string VADIV_EDA_API = "VadivEdaAPI";

    // The platform services. Calls take a form and return plain JSON.
    public const string AUTH_SERVICE = "AuthService";
    public const string CHAT_SERVICE = "ChatService";
    public const string COIN_SERVICE = "CoinService";
    public const string DAILY_NEWS_SERVICE = "DailyNewsService";
    public const string FRIEND_SERVICE = "FriendService";
    public const string GUILD_SERVICE = "GuildService";
    public const string LOGGER_SERVICE = "LoggerService";
    public const string MAILBOX_SERVICE = "MailboxService";
    public const string ORDER_SERVICE = "OrderService";
    public const string PERSIST_SERVICE = "PersistService";
    public const string PLAYER_INFO_SERVICE = "PlayerInfoService";
    public const string TEST_PROVIDER_SERVICE = "TestProviderService";
}
