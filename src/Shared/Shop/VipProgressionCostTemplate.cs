namespace MORV.Shared;

/// <summary>The VIP levels, starting with level 0. The static methods refer to the player's own level.</summary>
[CreateETLObjectType("vipprogressioncost")]
public sealed class VipProgressionCostTemplate : BaseProgressionCostTemplate<VipProgressionCost>
{
    /// <summary>Returned if there is no level with the perk, or with more of it.</summary>
    public const int NO_LEVEL = -1;

    public VipProgressionCost? GetVipCostByIndex(int index) => GetCostForIndex(index);

    /// <summary>Returns the number of additional refreshes for a store at the player's level.</summary>
    public static int GetStoreRefreshes(GameSession? session, int storeTID) => session?.VipPerks?.GetStoreRefreshes(storeTID) ?? 0;

    public static bool GetAutoWinEnabled(GameSession? session) => session?.VipPerks is { AutoWinEnabled: true };

    public static bool GetGuildBossAutoWinEnabled(GameSession? session) => session?.VipPerks is { GuildBossAutoWinEnabled: true };

    public static bool GetTowerAutoWinEnabled(GameSession? session) => session?.VipPerks is { TowerAutoWinEnabled: true };

    public static int GetLevelAutoWinEnabled(GameSession? session) => GetFirstLevelWith(session, level => level.AutoWinEnabled);

    public static int GetLevelGuildBossAutoWinEnabled(GameSession? session) =>
        GetFirstLevelWith(session, level => level.GuildBossAutoWinEnabled);

    public static int GetLevelTowerAutoWinEnabled(GameSession? session) =>
        GetFirstLevelWith(session, level => level.TowerAutoWinEnabled);

    /// <summary>Returns the first level at which players get the additional dungeon rewards for a video without watching it.</summary>
    public static int GetLevelAutoWinEnables(GameSession? session) => GetFirstLevelWith(session, level => level.AutoSkipDungeonAds);

    /// <summary>Returns the next level that provides more daily attempts than the player has now.</summary>
    public static int GetNextLevelWithAdditionalAttempts(GameSession? session, DungeonTemplate? dungeonTemplate) =>
        session is null || dungeonTemplate?.Type is not { } kind
            ? NO_LEVEL
            : GetNextLevelWithMore(
                session,
                level => kind.GetAddedDailyAttempts(session, dungeonTemplate, level),
                kind.GetAddedDailyAttempts(session, dungeonTemplate));

    public static int GetNextLevelWithAdditionalBountyBoardAttempts(GameSession? session) =>
        GetNextLevelWithMore(session, level => level.BountyBoardExtraAttempts);

    /// <summary>Returns the next level that provides more refreshes of a store than the player has now.</summary>
    public static int GetNextLevelWithStoreRefresh(GameSession? session, int storeTID) =>
        tid.IsNull(storeTID) ? NO_LEVEL : GetNextLevelWithMore(session, level => level.GetStoreRefreshes(storeTID));

    private static VipProgressionCostTemplate? LevelsOf(GameSession? session) => session?.GameSettings.GetVipProgression(session.Loader);

    private static int GetFirstLevelWith(GameSession? session, Predicate<VipProgressionCost> perk) =>
        LevelsOf(session)?.m_progressionCosts.FindIndex(level => level is not null && perk(level)) ?? NO_LEVEL;

    /// <param name="now">What the player has now, or null to use the value of their level.</param>
    private static int GetNextLevelWithMore(GameSession? session, Func<VipProgressionCost, int> perk, int? now = null)
    {
        if (session?.VipPerks is not { } current || LevelsOf(session) is not { } levels)
            return NO_LEVEL;

        var reference = now ?? perk(current);
        return levels.m_progressionCosts.FindIndex(
            session.UserSaveData.VipProgression.Level + 1, level => level is not null && perk(level) > reference);
    }
}
