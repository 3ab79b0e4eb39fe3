namespace MORV.Shared;

/// <summary>A VIP level and its perks, including those of all previous levels.</summary>
[DataSheetObject(AllFields = true)]
public sealed class VipProgressionCost : BasicProgressionCost
{
    // Additional attempts per day.
    private readonly int m_heroArenaExtraAttempts;
    private readonly int m_bossBattleExtraAttempts;
    public int m_bountyBoardExtraAttempts;
    private readonly List<DungeonExtraAttemptInfo> m_dungeonExtraAttempts = [];

    /// <summary>Describes the new perks of this level.</summary>
    private readonly LocalizationText m_benefitsDesc = new();

    /// <summary>The clouds that drift over the level's picture, as a <c>MaterialDisplayData</c>.</summary>
    [TemplateIDField] private readonly int m_cloudFXMaterialTID;

    [TemplateIDField] private readonly int m_backgroundSpriteTID;

    /// <summary>Whether players get the additional dungeon rewards for a video without watching it.</summary>
    public bool m_autoSkipDungeonAds;

    public List<StoreRefreshInfo> m_storeRefreshes = [];

    // Where auto-wins are available.
    public bool m_autoWinEnabled;
    private readonly bool m_guildBossAutoWinEnabled;
    private readonly bool m_towerAutoWinEnabled;

    public int HeroArenaExtraAttempts => m_heroArenaExtraAttempts;
    public int BossBattleExtraAttempts => m_bossBattleExtraAttempts;
    public int BountyBoardExtraAttempts => m_bountyBoardExtraAttempts;
    public IReadOnlyList<DungeonExtraAttemptInfo> DungeonExtraAttemptsList => m_dungeonExtraAttempts;
    public LocalizationText BenefitsDesc => m_benefitsDesc;
    public int CloudFXMaterialTID => m_cloudFXMaterialTID;
    public int BackgroundSpriteTID => m_backgroundSpriteTID;
    public bool AutoSkipDungeonAds => m_autoSkipDungeonAds;
    public bool AutoWinEnabled => m_autoWinEnabled;
    public bool GuildBossAutoWinEnabled => m_guildBossAutoWinEnabled;
    public bool TowerAutoWinEnabled => m_towerAutoWinEnabled;

    public int GetDungeonExtraAttemptsForGroupID(int groupID) =>
        m_dungeonExtraAttempts.Find(info => info.GroupID == groupID)?.ExtraAttempts ?? 0;

    public int GetStoreRefreshes(int storeTID) => m_storeRefreshes.Find(info => info.StoreTID == storeTID)?.RefreshCount ?? 0;

    /// <summary>Additional refreshes of a store.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class StoreRefreshInfo : SingleLineAutoProperty
    {
        [TemplateIDField(typeof(StoreTemplate), Required = true)] public int m_storeTID;
        public int m_refreshCount;

        public int StoreTID => m_storeTID;
        public int RefreshCount => m_refreshCount;
    }
}
