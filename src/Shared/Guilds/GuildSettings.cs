using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The rules of guilds, and the tuning of their boss. Game and service go by the same ones.</summary>
[CreateETLObjectType("guildsettings")]
public sealed partial class GuildSettings : TemplateObject
{
    public const string BOSS_FIGHT_NAME = "GuildBossFight";
    public const string GUILD_CHEST_NAME = "GuildChest";
    public const string ZIGGURAT_NAME = "Ziggurat";

    // What the guild's week brings, by its level.
    [ReorderableListField] public List<GuildLevelInfo> m_guildLevelInfos = [];
    [ReorderableListField] public List<GuildEventRewardSlot> m_guildEventRewardSlots = [];

    public int m_maxOfficers = 3;
    public int m_maxMasters = 1;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_createGuildRequirements;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_joinGuildRequirements;
    public CurrencyAmount? m_createGuildCost;
    public CurrencyAmount? m_renameGuildCost;

    /// <summary>How many that a guild has asked may not have answered yet.</summary>
    public int m_maxInvites;

    [TemplateIDField] public int m_guildsLandingMapTID;

    /// <summary>The banners on offer.</summary>
    [TemplateIDField] public List<int> m_bannerImages = [];

    /// <summary>For a guild whose own can't be shown.</summary>
    [TemplateIDField] public int m_defaultBannerImageTID;

    [TemplateIDField(typeof(GuildProgressionCostTemplate))] public int m_guildProgressionCostTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_guildChestDescriptorTID;

    // How often things are looked at again, in seconds, and how much of them is shown.
    public float m_lockedGoalCheckTime = 120;
    [TemplateIDField] public int m_renderStateTID;
    public int m_maxShownGuilds = 20;
    public int m_maxChatMessagesShown = 30;
    public float m_chatTimeStampUpdateTime = 60;
    public float m_refreshChatOpenTime = 15;
    public float m_refreshChatClosedTime = 60;
    public float m_refreshGuildInfoTime = 45;
    public float m_refreshGuildMembersTime = 60;

    // The longest texts, in letters.
    public int m_maxGuildSearchLength = 30;
    public int m_maxGuildNameLength = 32;
    public int m_maxChatMessageLength = 200;
    public int m_maxMOTDLength = 200;

    /// <summary>What stands for the two amounts that belong to the guild, and have no currency of their own.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_activityPointDescriptorTID, m_guildXPDescriptorTID;

    /// <summary>A guild's week: with each start the activity points begin anew.</summary>
    public Schedule m_activityPointResetSchedule = new();

    /// <summary>How long a share of the chest waits in the mailbox, in seconds.</summary>
    public double m_guildChestMessageLifespan = TimeHelpers.SECONDS_PER_DAY;

    /// <summary>So many points open the chest.</summary>
    public int m_guildChestMeterMax;

    public int m_zigguratActivityPointsCost;

    public CurrencyAmount? m_guildBossCurrencyRestored;
    public CurrencyAmount? m_guildBossCost;

    /// <summary>The levels that the boss gains each time it gets up again.</summary>
    public int m_guildBossLevelBoost = 5;

    [TemplateIDField(typeof(EncounterCardTemplate))] public List<int> m_guildBossEncounters = [];
    [ReorderableListField] public List<SKUAmount> m_guildBossLeaderboardWinnerRewards = [];
    [TemplateIDField] public List<int> m_bossRewardPanelInfoTIDs = [];

    /// <summary>One entry for each time that the boss has got up.</summary>
    [ReorderableListField] public List<GuildBossFightLevelRewards> m_guildBossLevelRewards = [];

    public double m_guildBossDailyRefreshTime;
    public float m_guildBossHealWaitTime;

    /// <summary>From the last joining until the player may join again, in seconds.</summary>
    public long m_guildJoinCooldown;

    [ReorderableListField] public List<GuildBossGrowthStage> m_guildBossGrowthStages = [];

    public TimeSpan GuildChestMessageLifespan => TimeSpan.FromSeconds(m_guildChestMessageLifespan);

    public GuildProgressionCostTemplate? GetGuildProgression(AssetLoader loader) =>
        loader.LoadAsset<GuildProgressionCostTemplate>(m_guildProgressionCostTID);

    public bool GuildsUnlocked(GameSession session) => RequirementsHelper.TestRequirement(m_unlockRequirementsTID, new EventParticipant(session));

    public bool IsGuildBannerSDDTIDBeingUsed(int bannerTID) =>
        bannerTID != tid.NULL && (m_bannerImages.Contains(bannerTID) || bannerTID == m_defaultBannerImageTID);

    /// <returns>Null: nothing is to be said about it.</returns>
    public LocalizationText? GetErrorMessage(GuildErrorCode errorCode) => m_errorMessages.Find(entry => entry.m_errorCode == errorCode)?.m_errorMessage;

    public LocalizationText? GetLocalizationTextForEventType(GuildEventTypes eventType) =>
        m_eventMessages.Find(entry => entry.m_eventType == eventType)?.m_eventMessage;

    /// <summary>The stage that begins at exactly this level, if any.</summary>
    public GuildBossGrowthStage? GetGrowthStage(int bossLevel) => m_guildBossGrowthStages.Find(stage => stage.m_level == bossLevel);

    /// <summary>Beyond the last entry the last one counts.</summary>
    public GuildBossFightLevelRewards? GetGuildBossRewardEntryForLevel(int level) => m_guildBossLevelRewards.Count == 0
        ? null
        : m_guildBossLevelRewards[Math.Clamp(level / Math.Max(1, m_guildBossLevelBoost), 0, m_guildBossLevelRewards.Count - 1)];

    public override void Check(ContentReport report)
    {
        if (m_maxMasters != 1)
            report.Error(this, nameof(m_maxMasters), "a guild has one master");
        if (m_bannerImages.Count > 0 && !m_bannerImages.Contains(m_defaultBannerImageTID))
            report.Error(this, nameof(m_defaultBannerImageTID), $"must be one of {nameof(m_bannerImages)}");
    }
}
