namespace MORV.Shared;

/// <summary>The VIP levels, from level 0 up. Its questions are about the player's own level.</summary>
[CreateETLObjectType("vipprogressioncost")]
public sealed class VipProgressionCostTemplate : BaseProgressionCostTemplate<VipProgressionCost>
{
    /// <summary>In place of a level: there is none that brings this, or more of it.</summary>
    public const int NO_LEVEL = -1;

    public VipProgressionCost? GetVipCostByIndex(int index) => GetCostForIndex(index);

    /// <summary>How many more refreshes of the store the player's level gives.</summary>
    public static int GetStoreRefreshes(GameSession? session, int storeTID) => session?.VipPerks?.GetStoreRefreshes(storeTID) ?? 0;

    public static bool GetAutoWinEnabled(GameSession? session) => session?.VipPerks is { m_autoWinEnabled: true };

    public static bool GetGuildBossAutoWinEnabled(GameSession? session) => session?.VipPerks is { m_guildBossAutoWinEnabled: true };

    public static bool GetTowerAutoWinEnabled(GameSession? session) => session?.VipPerks is { m_towerAutoWinEnabled: true };

    public static int GetLevelAutoWinEnabled(GameSession? session) => GetFirstLevelWith(session, level => level.m_autoWinEnabled);

    public static int GetLevelGuildBossAutoWinEnabled(GameSession? session) =>
        GetFirstLevelWith(session, level => level.m_guildBossAutoWinEnabled);

    public static int GetLevelTowerAutoWinEnabled(GameSession? session) =>
        GetFirstLevelWith(session, level => level.m_towerAutoWinEnabled);

    /// <summary>The first level that brings by itself what a video would bring after a dungeon.</summary>
    public static int GetLevelAutoWinEnables(GameSession? session) => GetFirstLevelWith(session, level => level.m_autoSkipDungeonAds);

    /// <summary>The next level that brings more tries a day than the player has now.</summary>
    public static int GetNextLevelWithAdditionalAttempts(GameSession? session, DungeonTemplate? dungeonTemplate) =>
        session is null || dungeonTemplate?.m_type is not { } kind
            ? NO_LEVEL
            : GetNextLevelWithMore(
                session,
                level => kind.GetAddedDailyAttempts(session, dungeonTemplate, level),
                kind.GetAddedDailyAttempts(session, dungeonTemplate));

    public static int GetNextLevelWithAdditionalBountyBoardAttempts(GameSession? session) =>
        GetNextLevelWithMore(session, level => level.m_bountyBoardExtraAttempts);

    /// <summary>The next level that brings more refreshes of the store than the player's.</summary>
    public static int GetNextLevelWithStoreRefresh(GameSession? session, int storeTID) =>
        tid.IsNull(storeTID) ? NO_LEVEL : GetNextLevelWithMore(session, level => level.GetStoreRefreshes(storeTID));

    private static VipProgressionCostTemplate? LevelsOf(GameSession? session) => session?.GameSettings.GetVipProgression(session.Loader);

    private static int GetFirstLevelWith(GameSession? session, Predicate<VipProgressionCost> perk) =>
        LevelsOf(session)?.m_progressionCosts.FindIndex(perk) ?? NO_LEVEL;

    /// <param name="now">What the player has; null: what their level brings.</param>
    private static int GetNextLevelWithMore(GameSession? session, Func<VipProgressionCost, int> perk, int? now = null)
    {
        if (session?.VipPerks is not { } current || LevelsOf(session) is not { } levels)
            return NO_LEVEL;

        var reference = now ?? perk(current);
        return levels.m_progressionCosts.FindIndex(session.UserSaveData.VipProgression.Level + 1, level => perk(level) > reference);
    }
}
