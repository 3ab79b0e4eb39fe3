namespace MORV.Client;

// Rewards that were granted by answers and are shown by later screens, and details of a run that only the client remembers.
public sealed partial class PlayerDataManager
{
    private readonly List<DisplayInfo> m_levelUpDisplayInfos = [];
    private readonly List<DisplayInfo> m_boardGoalCompleteInfos = [];
    private readonly Dictionary<int, HashSet<string>> m_invalidSkillCheckCombatants = [];

    /// <summary>Every answer can add to this list until it's cleared.</summary>
    public IReadOnlyList<DisplayInfo> LevelUpDisplayInfos => m_levelUpDisplayInfos;

    /// <summary>Every answer can add to this list until it's cleared.</summary>
    public IReadOnlyList<DisplayInfo> BoardGoalCompleteInfos => m_boardGoalCompleteInfos;

    /// <summary>The inventory ids of heroes that the service has refused for skill checks, by game mode.</summary>
    public IReadOnlyDictionary<int, HashSet<string>> InvalidSkillCheckCombatants => m_invalidSkillCheckCombatants;

    public void ClearLevelUpDisplayInfos() => m_levelUpDisplayInfos.Clear();

    public void ClearBoardGoalCompleteInfos() => m_boardGoalCompleteInfos.Clear();

    public void FlagCombatantAsInvalidForSkillCheck(IGameMode? gameMode, string inventoryID)
    {
        var modeTID = gameMode?.TID ?? tid.NULL;
        if (!m_invalidSkillCheckCombatants.TryGetValue(modeTID, out var refused))
            m_invalidSkillCheckCombatants[modeTID] = refused = [];
        refused.Add(inventoryID);
    }

    public bool IsCombatantValidForSkillCheck(IGameMode? gameMode, string inventoryID) =>
        m_invalidSkillCheckCombatants.GetValueOrDefault(gameMode?.TID ?? tid.NULL)?.Contains(inventoryID) != true;

    public void GatherDisplayInfos(InventoryModifyingResponseMessage answer)
    {
        GatherDisplayInfosBySource(answer, m_levelUpDisplayInfos, AccountingHelpers.PLAYER_LEVEL_PROGRESSION);

        // The hub has no card for the reward of a quest whose board the player has left, so the reward isn't kept for one.
        if (IsInHub)
            return;
        foreach (var mod in answer.CombatantMods?.CombatantMods ?? [])
        {
            if (mod.ModType == ModificationType.Add && IsForBoardGoal(mod)
                && mod.Combatant?.GetTemplate(Session.Loader) is { } hero)
                m_boardGoalCompleteInfos.Add(SummoningDisplayInfos.Newcomer(hero));
        }
        answer.GetSourcedDisplayInfos(Session, m_boardGoalCompleteInfos, null, IsForBoardGoal);
    }

    /// <summary>Adds the rewards of one source to the list.</summary>
    public static void GatherDisplayInfosBySource(InventoryModifyingResponseMessage answer, List<DisplayInfo> infos, string source) =>
        answer.GetSourcedDisplayInfos(Session, infos, null, mod => mod.Source == source);

    protected override void OnCreateInstance() => Session.OnAnswerApplied += GatherDisplayInfos;

    [StartsWithGame]
    private void ForgetRewardsWithThePlayer()
    {
        OnCachedDataCleared += ClearLevelUpDisplayInfos;
        OnCachedDataCleared += ClearBoardGoalCompleteInfos;
    }

    private static bool IsInHub => GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is HomePhase;

    private static bool IsForBoardGoal(SourcedModification mod) => mod.Source == AccountingHelpers.BOARD_COLLECT_GOAL_REWARD;
}
