namespace MORV.Shared;

// What a battle records as it goes on, its sudden-death rounds, and its report.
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

    /// <summary>The share of health that each enemy position has lost, for modes in which enemies stay wounded.</summary>
    public Dictionary<int, float> EnemyTeamHealthPerc { get; private set; } = [];

    public Dictionary<int, long> EnemyTeamDamageTaken { get; private set; } = [];

    /// <summary>How much bonus treasure the guild boss has dropped, by the level that it had then.</summary>
    public Dictionary<int, int> BonusKills { get; } = [];

    /// <summary>The deaths on each side that <see cref="AddDeathCount"/> has counted. No game mode calls it.</summary>
    public Dictionary<CombatTeamID, int> DeathCount { get; } = [];

    /// <summary>1 until sudden death begins.</summary>
    public float SuddenDeathMultiplier { get; private set; } = 1;

    public CombatSimulationResults? SimulationResults { get; private set; }

    /// <summary>The next action of a replay.</summary>
    internal CombatActionRecord? NextRecord => GetReplayedRecord(CurrentActionCount + 1);

    /// <summary>Returns how many turns the boss has left, or -1 for no limit. The player loses when it reaches 0.</summary>
    public int BossTurnsLeft()
    {
        var limit = InitInfo.EncounterCard?.NumBossTurns ?? -1;
        var replaced = GameSession.Switches.CSRBossTurns;
        return limit == -1 ? -1 : (replaced == -1 ? limit : replaced) - BossTurnsTaken;
    }

    /// <summary>Counts a death. It also restarts the wait for sudden death, because a battle in which fighters still die isn't a stalemate.</summary>
    [PublicAPI]
    public void AddDeathCount(CombatantInstance? fighter)
    {
        if (fighter is null)
            return;
        DeathCount[fighter.OriginalTeam] = DeathCount.GetValueOrDefault(fighter.OriginalTeam) + 1;
        if (SuddenDeathMultiplier == 1)
            ResetRound(clearSuddenDeathMultiplier: false);
    }

    /// <summary>Returns how much of the enemies' health is gone, from 0 to 1, if the player hasn't won; 0 after a victory.</summary>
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

    /// <summary>Returns a side's fighters by slot over all its teams, null for empty slots. Those who never entered get a stand-in.</summary>
    public List<CombatantInstance?> GetAllCombatantsForSummary(CombatTeamID team)
    {
        var records = team switch
        {
            CombatTeamID.Player => InitInfo.PlayerTeam?.Combatants ?? [],
            CombatTeamID.Enemy => Enumerable.Range(0, InitInfo.TeamCount)
                .SelectMany(index => InitInfo.EnemyTeam?.GetCombatantSaveDataForTeamIndex(index) ?? []),
            _ => [],
        };
        return [.. records.Select(record => record is null || InventoryHelpers.IsBadInventoryID(record.InventoryID)
            ? null
            : m_everybody.Find(fighter => fighter.InventoryID == record.InventoryID)
                ?? CombatantInstance.CreateUICombatant(GameSession, record))];
    }

    public CombatSimulationResults PackageSimulationResults() => SimulationResults = new CombatSimulationResults
    {
        EndState = EndState,
        Result = GetResult(),
        PlayerDamage = SumUp(CombatTeamID.Player).Damage,
        NumActionRecords = ActionRecords.Count,
        Summary = CreateSummary(),
    };

    public void CalculateDamageDealtToEnemyTeam()
    {
        if (InitInfo.Owner?.GetEnemyStartingHealth(GameSession) is not { } startingHealth)
            return;

        // Wounds are stored by position, so with several waves the dead of the first wave would be missing from all waves next time.
        if (WaveManager.EnemyWaveCount > 1)
            return;

        // Only the original fighters return next time, not those who were summoned to their positions.
        var originals = InitInfo.EnemyTeam?.GetCombatantSaveDataForTeamIndex(WaveManager.EnemyWaveIndex) ?? [];
        foreach (var (position, atStart) in startingHealth)
        {
            var enemy = originals.ElementAtOrDefault(position) is { } record ? m_everybody.Find(fighter => fighter.SaveData == record) : null;

            // An enemy can have more than its full health in store, but it fights with its full health at most.
            EnemyTeamHealthPerc[position] = enemy is { IsAlive: true } ? Math.Min(atStart, 1) - enemy.HealthPercentage : atStart;
            EnemyTeamDamageTaken[position] = enemy?.Statistics?.DamageTaken ?? 0;
        }
    }

    /// <summary>
    /// Ends the round if everybody alive has had a turn. After enough rounds, damage from the sources in
    /// <see cref="CombatSettings.m_suddenDeathDamageSources"/> increases.
    /// </summary>
    public void CheckForRoundComplete()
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

    public void ResetRound(bool clearSuddenDeathMultiplier)
    {
        m_hadTurnThisRound.Clear();
        m_suddenDeathNumRounds = 0;
        if (clearSuddenDeathMultiplier)
            SuddenDeathMultiplier = 1;
        OnSuddenDeathChanged?.Invoke();
    }

    /// <summary>Resets the counts of deaths, actions and rounds.</summary>
    public void ClearMisc()
    {
        DeathCount.Clear();
        CurrentActionCount = -1;
        ResetRound(clearSuddenDeathMultiplier: true);
    }

    /// <summary>Returns the heroes' health for modes in which they stay wounded, and also writes it into their records.</summary>
    public Dictionary<string, float>? GetPlayerTeamHealthPerc() =>
        InitInfo.HealthPersistsAcrossCombats
            ? GetAllPlayerTeamCombatants()
                .ToDictionary(hero => hero.InventoryID!, hero => hero.SaveData!.m_remainingHealthPerc = hero.HealthPercentage)
            : null;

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

    private (int Power, long Damage) SumUp(CombatTeamID side)
    {
        var fighters = m_everybody.FindAll(fighter => fighter.OriginalTeam == side);
        return (fighters.Sum(fighter => fighter.PowerRating), fighters.Sum(fighter => fighter.Statistics!.DamageDealt));
    }

    private void ResetResults()
    {
        // These need new collections, because the previous battle's summary still holds the old ones.
        ActionRecords = [];
        EnemyTeamHealthPerc = [];
        EnemyTeamDamageTaken = [];
        BonusKills.Clear();
        m_everybody.Clear();
        BossTurnsTaken = 0;
        ClearMisc();
    }
}
