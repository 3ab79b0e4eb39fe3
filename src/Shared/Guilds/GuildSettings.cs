namespace MORV.Shared;

/// <summary>The tuning of guilds and of their boss.</summary>
public sealed class GuildSettings : TemplateObject
{
    [TemplateIDField(typeof(GuildProgressionCostTemplate))] public int m_guildProgressionCostTID;

    /// <summary>What stands for the two amounts that belong to the guild, and have no currency of their own.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_activityPointDescriptorTID, m_guildXPDescriptorTID;

    /// <summary>The levels that the boss gains each time it gets up again.</summary>
    public int m_guildBossLevelBoost = 5;

    public List<GuildBossGrowthStage> m_guildBossGrowthStages = [];

    // The letters that its members get. The service sends them by name; these are their words.
    public LocalizationText m_guildChestMailSubjectText = new();
    public LocalizationText m_guildChestMailBodyText = new();
    public LocalizationText m_guildBossMailSubjectText = new();
    public LocalizationText m_guildBossMailBodyText = new();

    public GuildProgressionCostTemplate? GetGuildProgression(AssetLoader loader) =>
        loader.LoadAsset<GuildProgressionCostTemplate>(m_guildProgressionCostTID);

    /// <summary>The stage that begins at exactly this level, if any.</summary>
    public GuildBossGrowthStage? GetGrowthStage(int bossLevel) => m_guildBossGrowthStages.Find(stage => stage.m_level == bossLevel);
}

/// <summary>How the guild boss looks from a level on.</summary>
public sealed class GuildBossGrowthStage
{
    public int m_level;
    public float m_sizeMult = 1;

    /// <summary>From the old size (0) to the new one (1), over seconds.</summary>
    public Curve? m_growthCurve;
}
