namespace MORV.Client;

// What answers have granted for screens that open later, and what the client alone remembers of a run.
public sealed partial class PlayerDataManager
{
    private readonly List<DisplayInfo> m_levelUpDisplayInfos = [];
    private readonly List<DisplayInfo> m_boardGoalCompleteInfos = [];
    private readonly HashSet<(int GameModeTID, string InventoryID)> m_invalidSkillCheckCombatants = [];

    /// <summary>What a caught foe was worth came with the last quest of the hunt.</summary>
    public static IReadOnlyList<string> BoardGoalSources { get; } =
        [AccountingHelpers.BOARD_COLLECT_GOAL_REWARD, AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD];

    /// <summary>Grows with every answer until it is cleared; so does the next.</summary>
    public IReadOnlyList<DisplayInfo> LevelUpDisplayInfos => m_levelUpDisplayInfos;

    public IReadOnlyList<DisplayInfo> BoardGoalCompleteInfos => m_boardGoalCompleteInfos;

    /// <summary>A quest's card is still to come, and presents what was granted under this source.</summary>
    public bool IsKeptForQuestCard(string source) => m_boardGoalCompleteInfos.Count > 0 && BoardGoalSources.Contains(source);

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

        // The hub has no card for what a quest paid when its board was left: it simply counts.
        if (IsInHub)
            return;
        foreach (var mod in answer.CombatantMods?.CombatantMods ?? [])
        {
            if (mod.ModType == ModificationType.Add && IsForBoardGoal(mod)
                && mod.Combatant?.GetTemplate(Session.Loader) is { } hero)
                m_boardGoalCompleteInfos.Add(SummoningDisplayInfos.Newcomer(hero));
        }
        answer.GetSourcedDisplayInfos(Session, m_boardGoalCompleteInfos, null, IsForBoardGoal);
        RewardsHelper.AddUp(m_boardGoalCompleteInfos);
    }

    private static bool IsInHub => GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is HomePhase;

    private static bool IsForBoardGoal(SourcedModification mod) => BoardGoalSources.Contains(mod.Source);
}
