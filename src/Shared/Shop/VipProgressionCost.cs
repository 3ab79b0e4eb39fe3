namespace MORV.Shared;

/// <summary>One VIP level and its perks. A level has all that it brings, also what the levels before it brought.</summary>
[DataSheetObject(AllFields = true)]
public sealed class VipProgressionCost : BasicProgressionCost
{
    // More tries a day.
    public int m_heroArenaExtraAttempts;
    public int m_bossBattleExtraAttempts;
    public int m_bountyBoardExtraAttempts;
    public List<DungeonExtraAttemptInfo> m_dungeonExtraAttempts = [];

    /// <summary>What is new at this level, in the player's words.</summary>
    public LocalizationText m_benefitsDesc = new();

    /// <summary>What drifts over the level's picture: a <c>MaterialDisplayData</c>.</summary>
    [TemplateIDField] public int m_cloudFXMaterialTID;

    [TemplateIDField] public int m_backgroundSpriteTID;

    /// <summary>What a video would bring after a dungeon comes without one.</summary>
    public bool m_autoSkipDungeonAds;

    public List<StoreRefreshInfo> m_storeRefreshes = [];

    // What can be won without a fight.
    public bool m_autoWinEnabled;
    public bool m_guildBossAutoWinEnabled;
    public bool m_towerAutoWinEnabled;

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
        m_dungeonExtraAttempts.Find(info => info.m_groupID == groupID)?.m_extraAttempts ?? 0;

    public int GetStoreRefreshes(int storeTID) => m_storeRefreshes.Find(info => info.m_storeTID == storeTID)?.m_refreshCount ?? 0;

    /// <summary>More refreshes of one store than others have.</summary>
    [DataSheetObject(AllFields = true)]
    public sealed class StoreRefreshInfo : SingleLineAutoProperty
    {
        [TemplateIDField(typeof(StoreTemplate), Required = true)] public int m_storeTID;
        public int m_refreshCount;

        public int StoreTID => m_storeTID;
        public int RefreshCount => m_refreshCount;
    }
}
