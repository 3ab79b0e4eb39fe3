namespace MORV.Client;

// What answers have granted for screens that open later, and what the client alone remembers of a run.
public sealed partial class PlayerDataManager
{
    private readonly List<DisplayInfo> m_levelUpDisplayInfos = [];
    private readonly List<DisplayInfo> m_boardGoalCompleteInfos = [];
    private readonly HashSet<(int GameModeTID, string InventoryID)> m_invalidSkillCheckCombatants = [];

    /// <summary>Grows with every answer until it is cleared; so does the next.</summary>
    public IReadOnlyList<DisplayInfo> LevelUpDisplayInfos => m_levelUpDisplayInfos;

    public IReadOnlyList<DisplayInfo> BoardGoalCompleteInfos => m_boardGoalCompleteInfos;

    public void ClearLevelUpDisplayInfos() => m_levelUpDisplayInfos.Clear();

    public void ClearBoardGoalCompleteInfos() => m_boardGoalCompleteInfos.Clear();

    public void FlagCombatantAsInvalidForSkillCheck(IGameMode? gameMode, string inventoryID) =>
        m_invalidSkillCheckCombatants.Add((gameMode?.TID ?? 0, inventoryID));

    public bool IsCombatantValidForSkillCheck(IGameMode? gameMode, string inventoryID) =>
        !m_invalidSkillCheckCombatants.Contains((gameMode?.TID ?? 0, inventoryID));

    protected override void OnCreateInstance() => Session.OnAnswerApplied += GatherDisplayInfos;

    [StartsWithGame]
    private void ForgetRewardsWithThePlayer()
    {
        OnCachedDataCleared += ClearLevelUpDisplayInfos;
        OnCachedDataCleared += ClearBoardGoalCompleteInfos;
    }

    private void GatherDisplayInfos(InventoryModifyingResponseMessage answer)
    {
        answer.GetSourcedDisplayInfos(
            Session, m_levelUpDisplayInfos, null, mod => mod.Source == AccountingHelpers.PLAYER_LEVEL_PROGRESSION);
        foreach (var mod in answer.CombatantMods?.CombatantMods ?? [])
        {
            if (mod.ModType == ModificationType.Add && IsForBoardGoal(mod)
                && mod.Combatant?.GetTemplate(Session.Loader) is { } hero)
                m_boardGoalCompleteInfos.Add(SummoningDisplayInfos.Newcomer(hero));
        }
        answer.GetSourcedDisplayInfos(Session, m_boardGoalCompleteInfos, null, IsForBoardGoal);
        RewardsHelper.AddUp(m_boardGoalCompleteInfos);
    }

    /// <summary>What a caught foe was worth came with the last quest of the hunt.</summary>
    private static bool IsForBoardGoal(SourcedModification mod) =>
        mod.Source is AccountingHelpers.BOARD_COLLECT_GOAL_REWARD or AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD;
}
