namespace MORV.Shared;

// What a battle writes down as it goes, its rounds of sudden death, and its report.
public sealed partial class CombatInstance
{
    private readonly HashSet<CombatantInstance> m_hadTurnThisRound = [];
    private readonly List<CombatantInstance> m_everybody = [];
    private int m_suddenDeathNumRounds;

    public event Action? OnSuddenDeathChanged;

    public List<CombatActionRecord> ActionRecords { get; private set; } = [];

    /// <summary>The index of the last action; -1 before the first.</summary>
    public int CurrentActionCount { get; internal set; } = -1;

    public int BossTurnsTaken { get; internal set; }

    /// <summary>The part of its health that each enemy position lost, for modes that carry enemies' wounds over.</summary>
    public Dictionary<int, float> EnemyTeamHealthPerc { get; private set; } = [];

    public Dictionary<int, long> EnemyTeamDamageTaken { get; private set; } = [];

    /// <summary>Counted by the skill actions of modes that score kills.</summary>
    public Dictionary<int, int> BonusKills { get; } = [];

    /// <summary>By side: the deaths that a game mode has had counted.</summary>
    public Dictionary<CombatTeamID, int> DeathCount { get; } = [];

    /// <summary>1 until sudden death begins.</summary>
    public float SuddenDeathMultiplier { get; private set; } = 1;

    public CombatSimulationResults? SimulationResults { get; private set; }

    /// <summary>In a replay, what was done next.</summary>
    internal CombatActionRecord? NextRecord => GetReplayedRecord(CurrentActionCount + 1);

    /// <summary>-1 without a limit. The player loses when it reaches 0.</summary>
    public int BossTurnsLeft()
    {
        var limit = InitInfo.EncounterCard?.NumBossTurns ?? -1;
        var replaced = GameSession.Switches.CSRBossTurns;
        return limit == -1 ? -1 : (replaced == -1 ? limit : replaced) - BossTurnsTaken;
    }

    /// <summary>A battle in which fighters still fall is no stalemate: the wait for sudden death begins again.</summary>
    public void AddDeathCount(CombatantInstance? fighter)
    {
        if (fighter is null)
            return;
        DeathCount[fighter.OriginalTeam] = DeathCount.GetValueOrDefault(fighter.OriginalTeam) + 1;
        if (SuddenDeathMultiplier == 1)
            ResetRound(clearSuddenDeathMultiplier: false);
    }

    /// <summary>How far a player came who didn't win, 0 to 1; after a victory 0.</summary>
    public float GetAnalyticsPercDamage() => EndState == CombatEndState.Victory ? 0 : WaveManager.GetAnalyticPercDamage();

    public EncounterResultType GetResult()
    {
        if (EndState != CombatEndState.Victory)
            return EncounterResultType.Loss;
        var allStand = GetAllPlayerTeamCombatants().TrueForAll(hero => hero.IsAlive);
        return allStand ? EncounterResultType.PerfectVictory : EncounterResultType.Victory;
    }

    public CombatSummary CreateSummary()
    {
        var summary = new CombatSummary
        {
            PlayerTeam = new CombatTeam(GameSession, InitInfo.PlayerTeam?.CombatantIDs ?? [], omitInventory: true),
        };
        InitInfo.Owner?.InitCombatSummary(this, summary);
        summary.PlayerTeamHealthPercentages = GetPlayerTeamHealthPerc();
        summary.EnemyTeamHealthPercentages = EnemyTeamHealthPerc;
        summary.EnemyTeamDamageTaken = EnemyTeamDamageTaken;
        summary.BonusClass = BossClass;
        summary.Scores = InitInfo.Owner?.CreateScores(this);
        summary.GameModeTID = GameSession.CurrentGameModeTID;
        summary.IsPractice = InitInfo.IsPractice;
        summary.Seed = RNG.StartSeed;
        summary.ActionRecords = CombatActionRecord.Minify(ActionRecords);
        summary.NumActions = CurrentActionCount;
        (summary.PlayerPower, summary.PlayerDamage) = SumUp(CombatTeamID.Player);
        (summary.EnemyPower, summary.EnemyDamage) = SumUp(CombatTeamID.Enemy);
        summary.WasArranged = WasArranged;
        summary.CSRAdjusted = CSRCommandUsed || CSRAutoWin || GameSession.Switches.ChangeBattles;
        return summary;
    }

    /// <summary>A side slot by slot over all its teams, null for an empty one. Who never entered is there as a stand-in.</summary>
    public List<CombatantInstance?> GetAllCombatantsForSummary(CombatTeamID team)
    {
        var records = team switch
        {
            CombatTeamID.Player => InitInfo.PlayerTeam?.Combatants ?? [],
            CombatTeamID.Enemy => Enumerable.Range(0, InitInfo.TeamCount)
                .SelectMany(index => InitInfo.EnemyTeam?.GetCombatantSaveDataForTeamIndex(index) ?? []),
            _ => [],
        };
        return [.. records.Select(record => record is null || InventoryHelpers.IsBadInventoryID(record.m_inventoryID)
            ? null
            : m_everybody.Find(fighter => fighter.InventoryID == record.m_inventoryID)
                ?? CombatantInstance.CreateUICombatant(GameSession, record))];
    }

    internal CombatActionRecord? GetReplayedRecord(int position) =>
        InitInfo.ActionRecords is { } records && position >= 0 && position < records.Count ? records[position] : null;

    internal CombatantInstance? GetRecordedTarget(CombatActionRecord record)
    {
        foreach (var fighter in AllCombatants)
        {
            if (fighter.CurrentTeam == record.TargetTeamID && fighter.PositionIndex == record.TargetIndex)
                return fighter;
        }
        return null;
    }

    internal CombatSimulationResults PackageSimulationResults() => SimulationResults = new CombatSimulationResults
    {
        EndState = EndState,
        Result = GetResult(),
        PlayerDamage = SumUp(CombatTeamID.Player).Damage,
        NumActionRecords = ActionRecords.Count,
        Summary = CreateSummary(),
    };

    private void CalculateDamageDealtToEnemyTeam()
    {
        if (InitInfo.Owner?.GetEnemyStartingHealth(GameSession) is not { } startingHealth)
            return;

        // Wounds are kept by position. With several waves the fallen of the first would be missing from all of them next time.
        if (WaveManager.EnemyWaveCount > 1)
            return;
        foreach (var (position, atStart) in startingHealth)
        {
            // Whoever was called into a fallen one's place doesn't come again, but the fallen one would.
            var enemy = m_everybody.Find(fighter => fighter.OriginalTeam == CombatTeamID.Enemy && fighter.PositionIndex == position);
            EnemyTeamHealthPerc[position] = atStart > 0 && enemy is { IsAlive: true } ? atStart - enemy.HealthPercentage : atStart;
            EnemyTeamDamageTaken[position] = enemy?.Statistics?.DamageTaken ?? 0;
        }
    }

    /// <summary>A round is over when all who live have had a turn. Enough rounds make all damage grow.</summary>
    internal void CheckForRoundComplete()
    {
        if (InitInfo.Owner is not { ShouldUseSuddenDeathRules: true })
            return;
        foreach (var fighter in AllCombatants)
        {
            if (fighter.IsAlive && !m_hadTurnThisRound.Contains(fighter))
                return;
        }

        m_suddenDeathNumRounds++;
        m_hadTurnThisRound.Clear();
        if ((SuddenDeathMultiplier != 1 || m_suddenDeathNumRounds >= Settings.m_roundsForSuddenDeathStart)
            && (SuddenDeathMultiplier <= 1 || m_suddenDeathNumRounds >= Settings.m_roundsForSuddenDeathEscalation))
        {
            SuddenDeathMultiplier = Settings.GetNextSuddenDeathMultiplier(SuddenDeathMultiplier);
            ResetRound(clearSuddenDeathMultiplier: false);
        }
    }

    internal void ResetRound(bool clearSuddenDeathMultiplier)
    {
        m_hadTurnThisRound.Clear();
        m_suddenDeathNumRounds = 0;
        if (clearSuddenDeathMultiplier)
            SuddenDeathMultiplier = 1;
        OnSuddenDeathChanged?.Invoke();
    }

    /// <summary>In modes where heroes keep their wounds, also writes them into their records.</summary>
    private Dictionary<string, float>? GetPlayerTeamHealthPerc() =>
        InitInfo.HealthPersistsAcrossCombats
            ? GetAllPlayerTeamCombatants()
                .ToDictionary(hero => hero.InventoryID!, hero => hero.SaveData!.m_remainingHealthPerc = hero.HealthPercentage)
            : null;

    private (int Power, long Damage) SumUp(CombatTeamID side)
    {
        var fighters = m_everybody.FindAll(fighter => fighter.OriginalTeam == side);
        return (fighters.Sum(fighter => fighter.PowerRating), fighters.Sum(fighter => fighter.Statistics!.DamageDealt));
    }

    private void ResetResults()
    {
        // New collections: the last battle's summary still holds the old ones.
        ActionRecords = [];
        EnemyTeamHealthPerc = [];
        EnemyTeamDamageTaken = [];
        BonusKills.Clear();
        DeathCount.Clear();
        m_everybody.Clear();
        CurrentActionCount = -1;
        BossTurnsTaken = 0;
        ResetRound(clearSuddenDeathMultiplier: true);
    }
}
