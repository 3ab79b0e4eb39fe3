using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The rules of guilds, and the balancing of their boss. They are the same for the game and the service.</summary>
[CreateETLObjectType("guildsettings")]
public sealed partial class GuildSettings : TemplateObject
{
    public const string BOSS_FIGHT_NAME = "GuildBossFight";
    public const string GUILD_CHEST_NAME = "GuildChest";
    public const string ZIGGURAT_NAME = "Ziggurat";

    // The rewards of a guild's week, by the guild's level.
    [ReorderableListField] private readonly List<GuildLevelInfo> m_guildLevelInfos = [];
    [ReorderableListField] private readonly List<GuildEventRewardSlot> m_guildEventRewardSlots = [];

    private readonly int m_maxOfficers = 3;

    /// <summary>If this is more than 1, the texts of the questions about a new master have to be changed as well.</summary>
    private readonly int m_maxMasters = 1;

    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_unlockRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_createGuildRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_joinGuildRequirements;
    private readonly CurrencyAmount? m_createGuildCost;
    private readonly CurrencyAmount? m_renameGuildCost;

    /// <summary>How many unanswered invitations a guild can have.</summary>
    private readonly int m_maxInvites;

    [TemplateIDField] private readonly int m_guildsLandingMapTID;

    /// <summary>The available banners.</summary>
    [TemplateIDField] private readonly List<int> m_bannerImages = [];

    /// <summary>Used for guilds whose own banner can't be shown.</summary>
    [TemplateIDField] private readonly int m_defaultBannerImageTID;

    [TemplateIDField(typeof(GuildProgressionCostTemplate))] private readonly int m_guildProgressionCostTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_guildChestDescriptorTID;

    // How often screens are refreshed, in seconds, and how many entries they show.
    private readonly float m_lockedGoalCheckTime = 120;
    [TemplateIDField] private readonly int m_renderStateTID;
    private readonly int m_maxShownGuilds = 20;
    private readonly int m_maxChatMessagesShown = 30;
    private readonly float m_chatTimeStampUpdateTime = 60;
    private readonly float m_refreshChatOpenTime = 15;
    private readonly float m_refreshChatClosedTime = 60;
    private readonly float m_refreshGuildInfoTime = 45;
    private readonly float m_refreshGuildMembersTime = 60;

    // The maximum length of texts, in characters.
    private readonly int m_maxGuildSearchLength = 30;
    private readonly int m_maxGuildNameLength = 32;
    private readonly int m_maxChatMessageLength = 200;
    private readonly int m_maxMOTDLength = 200;

    /// <summary>Provide name and picture for the two amounts that belong to the guild and therefore aren't currencies.</summary>
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)]
    private readonly int m_activityPointDescriptorTID, m_guildXPDescriptorTID;

    /// <summary>When a guild's week begins, which resets its activity points.</summary>
    private readonly Schedule m_activityPointResetSchedule = new();

    /// <summary>How long members can collect their share of the chest from the mailbox, in seconds.</summary>
    private readonly double m_guildChestMessageLifespan = TimeHelpers.SECONDS_PER_DAY;

    /// <summary>How many points are needed to open the chest.</summary>
    private readonly int m_guildChestMeterMax;

    private readonly int m_zigguratActivityPointsCost;

    private readonly CurrencyAmount? m_guildBossCurrencyRestored;
    private readonly CurrencyAmount? m_guildBossCost;

    /// <summary>How many levels the boss gains each time it is revived.</summary>
    private readonly int m_guildBossLevelBoost = 5;

    [TemplateIDField(typeof(EncounterCardTemplate))] private readonly List<int> m_guildBossEncounters = [];
    [ReorderableListField] private readonly List<SKUAmount> m_guildBossLeaderboardWinnerRewards = [];
    [TemplateIDField(typeof(ICreatesDisplayInfo))] private readonly List<int> m_bossRewardPanelInfoTIDs = [];

    /// <summary>Indexed by how often the boss was revived.</summary>
    [ReorderableListField] private readonly List<GuildBossFightLevelRewards> m_guildBossLevelRewards = [];

    private readonly double m_guildBossDailyRefreshTime;
    private readonly float m_guildBossHealWaitTime;

    /// <summary>How long after joining a guild a player has to wait before joining another, in seconds.</summary>
    private readonly long m_guildJoinCooldown;

    [ReorderableListField] private readonly List<GuildBossGrowthStage> m_guildBossGrowthStages = [];

    public IReadOnlyList<GuildLevelInfo> GuildLevelInfos => m_guildLevelInfos;
    public IReadOnlyList<GuildEventRewardSlot> GuildEventRewardSlots => m_guildEventRewardSlots;
    public int MaxOfficers => m_maxOfficers;
    public int MaxMasters => m_maxMasters;
    public int UnlockRequirementsTID => m_unlockRequirementsTID;
    public int CreateGuildRequirements => m_createGuildRequirements;
    public int JoinGuildRequirements => m_joinGuildRequirements;
    public CurrencyAmount? CreateGuildCost => m_createGuildCost;
    public CurrencyAmount? RenameGuildCost => m_renameGuildCost;
    public int MaxInvites => m_maxInvites;
    public int GuildsLandingMapTID => m_guildsLandingMapTID;
    public IReadOnlyList<int> GuildBannerImages => m_bannerImages;
    public int DefaultBannerImageTID => m_defaultBannerImageTID;
    public int GuildProgressionCostTID => m_guildProgressionCostTID;
    public int GuildChestDescriptorTID => m_guildChestDescriptorTID;
    public float LockedGoalCheckTime => m_lockedGoalCheckTime;
    public int RenderStateTID => m_renderStateTID;
    public int MaxShownGuilds => m_maxShownGuilds;
    public int MaxChatMessagesShown => m_maxChatMessagesShown;
    public float ChatTimeStampUpdateTime => m_chatTimeStampUpdateTime;
    public float RefreshChatOpenTime => m_refreshChatOpenTime;
    public float RefreshChatClosedTime => m_refreshChatClosedTime;
    public float RefreshGuildInfoTime => m_refreshGuildInfoTime;
    public float RefreshGuildMembersTime => m_refreshGuildMembersTime;
    public int MaxGuildSearchLength => m_maxGuildSearchLength;
    public int MaxGuildNameLength => m_maxGuildNameLength;
    public int MaxChatMessageLength => m_maxChatMessageLength;
    public int MaxMOTDLength => m_maxMOTDLength;
    public int ActivityPointDescriptorTID => m_activityPointDescriptorTID;
    public int GuildXPDescriptorTID => m_guildXPDescriptorTID;
    public Schedule ActivityPointResetSchedule => m_activityPointResetSchedule;
    public int GuildChestMeterMax => m_guildChestMeterMax;
    public int ZigguratActivityPointsCost => m_zigguratActivityPointsCost;
    public CurrencyAmount? GuildBossCurrencyRestored => m_guildBossCurrencyRestored;
    public CurrencyAmount? GuildBossFightCost => m_guildBossCost;
    public int GuildBossLevelBoost => m_guildBossLevelBoost;
    public IReadOnlyList<int> GuildBossEncounters => m_guildBossEncounters;
    public IReadOnlyList<SKUAmount> GuildBossLeaderboardWinnerRewards => m_guildBossLeaderboardWinnerRewards;
    public IReadOnlyList<int> BossRewardPanelInfoTIDs => m_bossRewardPanelInfoTIDs;
    public IReadOnlyList<GuildBossFightLevelRewards> GuildBossLevelRewards => m_guildBossLevelRewards;
    public double GuildBossDailyRefreshTime => m_guildBossDailyRefreshTime;
    public float GuildBossHealWaitTime => m_guildBossHealWaitTime;
    public long GuildJoinCooldown => m_guildJoinCooldown;
    public IReadOnlyList<GuildBossGrowthStage> GuildBossGrowthStages => m_guildBossGrowthStages;
    public TimeSpan GuildChestMessageLifespan => TimeSpan.FromSeconds(m_guildChestMessageLifespan);

    public GuildProgressionCostTemplate? GetGuildProgression(AssetLoader loader) =>
        loader.LoadAsset<GuildProgressionCostTemplate>(m_guildProgressionCostTID);

    public bool GuildsUnlocked(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsGuildBannerSDDTIDBeingUsed(int bannerTID) =>
        bannerTID != tid.NULL && (m_bannerImages.Contains(bannerTID) || bannerTID == m_defaultBannerImageTID);

    /// <returns>Null if there is no message for this error.</returns>
    public LocalizationText? GetErrorMessage(GuildErrorCode errorCode) => m_errorMessages.Find(entry => entry.m_errorCode == errorCode)?.m_errorMessage;

    public LocalizationText? GetLocalizationTextForEventType(GuildEventTypes eventType) =>
        m_eventMessages.Find(entry => entry.m_eventType == eventType)?.m_eventMessage;

    /// <summary>The stage that begins at exactly this level, if any.</summary>
    public GuildBossGrowthStage? GetGrowthStage(int bossLevel) => m_guildBossGrowthStages.Find(stage => stage.m_level == bossLevel);

    /// <summary>Returns the last entry for all levels beyond it.</summary>
    public GuildBossFightLevelRewards? GetGuildBossRewardEntryForLevel(int level) => m_guildBossLevelRewards.Count == 0
        ? null
        : m_guildBossLevelRewards[Math.Clamp(level / Math.Max(1, m_guildBossLevelBoost), 0, m_guildBossLevelRewards.Count - 1)];

    public override void Check(ContentReport report)
    {
        if (m_maxMasters < 1)
            report.Error(this, nameof(m_maxMasters), "must be at least 1, because a guild always has a master");
    }
}
