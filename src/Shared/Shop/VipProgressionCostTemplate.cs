namespace MORV.Shared;

/// <summary>The VIP levels, from level 0 up.</summary>
public sealed class VipProgressionCostTemplate : BaseProgressionCostTemplate<VipProgressionCost>
{
    /// <summary>In place of a level: no further one brings more.</summary>
    public const int NO_LEVEL = -1;

    /// <summary>How many more refreshes of the store the player's level gives.</summary>
    public static int GetStoreRefreshes(GameSession session, int storeTID) => session.VipPerks?.GetStoreRefreshes(storeTID) ?? 0;

    /// <summary>The next level that brings more refreshes of the store than the player's.</summary>
    public static int GetNextLevelWithStoreRefresh(GameSession session, int storeTID) =>
        GetNextLevelWithMore(session, level => level.GetStoreRefreshes(storeTID));

    private static int GetNextLevelWithMore(GameSession session, Func<VipProgressionCost, int> perk)
    {
        int level = session.UserSaveData.VipProgression.Level;
        var levels = session.GameSettings.GetVipProgression(session.Loader)?.m_progressionCosts ?? [];
        return level < 0 || level >= levels.Count ? NO_LEVEL : levels.FindIndex(level + 1, row => perk(row) > perk(levels[level]));
    }
}

/// <summary>One VIP level and its perks.</summary>
[DataSheetObject(AllFields = true)]
public sealed class VipProgressionCost : BasicProgressionCost
{
    public int m_bountyBoardExtraAttempts;

    /// <summary>What a video would bring after a dungeon comes without one.</summary>
    public bool m_autoSkipDungeonAds;

    public List<StoreRefreshInfo> m_storeRefreshes = [];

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
