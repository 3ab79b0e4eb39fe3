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
    [ReorderableListField] public List<GuildLevelInfo> m_guildLevelInfos = [];
    [ReorderableListField] public List<GuildEventRewardSlot> m_guildEventRewardSlots = [];

    public int m_maxOfficers = 3;
    public int m_maxMasters = 1;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_createGuildRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_joinGuildRequirements;
    public CurrencyAmount? m_createGuildCost;
    public CurrencyAmount? m_renameGuildCost;

    /// <summary>How many unanswered invitations a guild can have.</summary>
    public int m_maxInvites;

    [TemplateIDField] public int m_guildsLandingMapTID;

    /// <summary>The available banners.</summary>
    [TemplateIDField] public List<int> m_bannerImages = [];

    /// <summary>Used for guilds whose own banner can't be shown.</summary>
    [TemplateIDField] public int m_defaultBannerImageTID;

    [TemplateIDField(typeof(GuildProgressionCostTemplate))] public int m_guildProgressionCostTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_guildChestDescriptorTID;

    // How often screens are refreshed, in seconds, and how many entries they show.
    public float m_lockedGoalCheckTime = 120;
    [TemplateIDField] public int m_renderStateTID;
    public int m_maxShownGuilds = 20;
    public int m_maxChatMessagesShown = 30;
    public float m_chatTimeStampUpdateTime = 60;
    public float m_refreshChatOpenTime = 15;
    public float m_refreshChatClosedTime = 60;
    public float m_refreshGuildInfoTime = 45;
    public float m_refreshGuildMembersTime = 60;

    // The maximum length of texts, in characters.
    public int m_maxGuildSearchLength = 30;
    public int m_maxGuildNameLength = 32;
    public int m_maxChatMessageLength = 200;
    public int m_maxMOTDLength = 200;

    /// <summary>Provide name and picture for the two amounts that belong to the guild and therefore aren't currencies.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_activityPointDescriptorTID, m_guildXPDescriptorTID;

    /// <summary>When a guild's week begins, which resets its activity points.</summary>
    public Schedule m_activityPointResetSchedule = new();

    /// <summary>How long members can collect their share of the chest from the mailbox, in seconds.</summary>
    public double m_guildChestMessageLifespan = TimeHelpers.SECONDS_PER_DAY;

    /// <summary>How many points are needed to open the chest.</summary>
    public int m_guildChestMeterMax;

    public int m_zigguratActivityPointsCost;

    public CurrencyAmount? m_guildBossCurrencyRestored;
    public CurrencyAmount? m_guildBossCost;

    /// <summary>How many levels the boss gains each time it is revived.</summary>
    public int m_guildBossLevelBoost = 5;

    [TemplateIDField(typeof(EncounterCardTemplate))] public List<int> m_guildBossEncounters = [];
    [ReorderableListField] public List<SKUAmount> m_guildBossLeaderboardWinnerRewards = [];
    [TemplateIDField] public List<int> m_bossRewardPanelInfoTIDs = [];

    /// <summary>Indexed by how often the boss was revived.</summary>
    [ReorderableListField] public List<GuildBossFightLevelRewards> m_guildBossLevelRewards = [];

    public double m_guildBossDailyRefreshTime;
    public float m_guildBossHealWaitTime;

    /// <summary>How long after joining a guild a player has to wait before joining another, in seconds.</summary>
    public long m_guildJoinCooldown;

    [ReorderableListField] public List<GuildBossGrowthStage> m_guildBossGrowthStages = [];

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
        if (m_maxMasters != 1)
            report.Error(this, nameof(m_maxMasters), "must be 1: a guild has exactly one master");
        if (m_bannerImages.Count > 0 && !m_bannerImages.Contains(m_defaultBannerImageTID))
            report.Error(this, nameof(m_defaultBannerImageTID), $"must be one of {nameof(m_bannerImages)}");
    }
}
