using static MORV.Shared.WaveInstance;

namespace MORV.Shared;

/// <summary>Brings both sides into the battle, and replaces a wave once all its fighters are dead.</summary>
public sealed class WaveManager(CombatInstance combat)
{
    // The waves to come. Enemy teams are created only when it is their turn, because that uses random numbers.
    private readonly Queue<WaveInstance> m_playerWaves = [];
    private readonly Queue<int> m_enemyWaves = [];
    private readonly Queue<WaveInstance> m_newWaves = [];
    private bool m_enemiesAreSkipped;

    public WaveInstance? CurrentPlayerWave { get; private set; }
    public WaveInstance? CurrentEnemyWave { get; private set; }
    [PublicAPI] public int PlayerWaveIndex => CurrentPlayerWave?.Index ?? 0;
    public int EnemyWaveIndex => CurrentEnemyWave?.Index ?? 0;

    /// <summary>How many enemy waves the battle has, those without fighters left out.</summary>
    public int EnemyWaveCount { get; private set; }

    /// <summary>The number of the current enemy wave, from 1.</summary>
    public int EnemyWaveNumber => EnemyWaveCount - m_enemyWaves.Count;

    public WaveInstance? GetWave(CombatTeamID side) => side == CombatTeamID.Player ? CurrentPlayerWave : CurrentEnemyWave;

    [PublicAPI]
    public bool WaveActive(CombatTeamID side) => GetWave(side) is { State: WaveState.Active };

    public bool AllWavesComplete(CombatTeamID side) =>
        GetWave(side) is not { } wave || (!HasNextWave(side) && !wave.IsAlive) || (side == CombatTeamID.Enemy && m_enemiesAreSkipped);

    public bool IsCurrentEnemyWaveAlive() => CurrentEnemyWave?.IsAlive ?? true;

    /// <summary>Returns the player's progress from 0 to 1: the waves cleared, plus the health that the current one has lost.</summary>
    public float GetAnalyticPercDamage()
    {
        if (CurrentEnemyWave is not { SpawnedCombatants: { Count: > 0 } enemies })
            return 0;
        var lost = 1 - (float)enemies.Sum(enemy => Math.Max(0, enemy.CurrentHealth)) / enemies.Sum(enemy => enemy.MaxHealth);
        return (EnemyWaveNumber - 1 + lost) / EnemyWaveCount;
    }

    /// <param name="progress">If null, the level and rank of the others in the wave are used.</param>
    /// <returns>Null if the enemy couldn't be summoned.</returns>
    public CombatantInstance? SummonEnemyCombatant(int combatantTID, int position, ProgressionSaveData? progress)
    {
        var session = combat.GameSession;
        if (CurrentEnemyWave is not { } wave || position < 0 || position >= session.GameSettings.MaxTeamSize)
            return null;

        combat.InitInfo.EnemyTeam!.SetInitialHealth(position, 1, session);
        progress ??= wave.Team.Combatants.FirstOrDefault(record => record is not null)?.Progress;
        return CombatTeamSequence.CreateCombatantSaveData(session, combatantTID, progress, combat.RNG, wave.Team) is { } record
            ? wave.Summon(record, position)
            : null;
    }

    /// <summary>Skips all enemies, including those who can't die.</summary>
    public void CSRSkipRemainingWaves()
    {
        combat.CSRCommandUsed = m_enemiesAreSkipped = true;
        m_enemyWaves.Clear();
    }

    public void Initialize()
    {
        var session = combat.GameSession;
        var setUp = combat.InitInfo;
        foreach (var (index, team) in (setUp.PlayerTeam?.Split(session.GameSettings.MaxTeamSize) ?? []).Index())
        {
            var wave = new WaveInstance(combat, team, CombatTeamID.Player, index);
            if ((setUp.CSRCombat || team.IsValid()) && wave.TestSpwanCombatants() > 0)
                m_playerWaves.Enqueue(wave);
        }
        for (var index = 0; index < setUp.EnemyTeam?.TeamCount; index++)
        {
            if (setUp.EnemyTeam.HasFighters(session, index))
                m_enemyWaves.Enqueue(index);
        }
        EnemyWaveCount = m_enemyWaves.Count;
        TakeNextWave(CombatTeamID.Player);
        TakeNextWave(CombatTeamID.Enemy);
    }

    public void ReadyPlayerWave() => CurrentPlayerWave?.Spawn();

    public void ReadyEnemyWave() => CurrentEnemyWave?.Spawn();

    /// <summary>Replaces fallen waves. On screen that takes time, but things happen in the same order as in a simulation.</summary>
    /// <returns>True when both sides are ready for a turn.</returns>
    public bool Update()
    {
        CurrentPlayerWave?.MakeEntrance();
        CurrentEnemyWave?.MakeEntrance();

        // The entrances of both sides play at the same time, but the player's wave always becomes active first.
        var enemiesEnter = CurrentEnemyWave?.SpawnInActive() == true;
        if (!Update(CombatTeamID.Player) || enemiesEnter || !Update(CombatTeamID.Enemy))
            return false;

        if (m_newWaves.Count > 0)
            combat.NotifyTalentsOfWave();
        while (m_newWaves.TryDequeue(out var wave))
        {
            var context = new AnonSkillActionInstanceInfo(combat, wave.Side, new WaveStartedEventData(wave.Side, wave.Index));
            combat.ResetRound(clearSuddenDeathMultiplier: true);
            combat.ActivateRuneTrigger<WaveStartedTrigger>(context, null);
            combat.ActivateTalentTrigger<WaveStartedTrigger>(null, context);
        }
        return true;
    }

    public void Deinitialize() => CurrentPlayerWave = CurrentEnemyWave = null;

    public bool Update(CombatTeamID side)
    {
        var wave = GetWave(side);
        if (wave is { State: WaveState.Active, IsAlive: false } && HasNextWave(side))
            wave = Replace(wave);
        if (wave is not { State: WaveState.Spawning })
            return true;
        if (wave.SpawnInActive() || combat.Stage is { IsReady: false })
            return false;

        wave.Activate();
        m_newWaves.Enqueue(wave);
        return true;
    }

    private WaveInstance Replace(WaveInstance fallen)
    {
        var isEnemy = fallen.Side == CombatTeamID.Enemy;
        fallen.Despawn();
        if (isEnemy)
            combat.BattleLedger?.WaveCompleted();

        var wave = TakeNextWave(fallen.Side)!;
        if (isEnemy)
            combat.ResetInitiative();
        combat.NotifyWaveChanged(wave.Side, wave.Index);
        wave.Spawn();
        wave.MakeEntrance();
        return wave;
    }

    private bool HasNextWave(CombatTeamID side) => (side == CombatTeamID.Player ? m_playerWaves.Count : m_enemyWaves.Count) > 0;

    private WaveInstance? TakeNextWave(CombatTeamID side)
    {
        if (!HasNextWave(side))
            return null;
        if (side == CombatTeamID.Player)
            return CurrentPlayerWave = m_playerWaves.Dequeue();

        var index = m_enemyWaves.Dequeue();
        var team = combat.InitInfo.EnemyTeam!.GetCombatTeam(combat.GameSession, combat.InitInfo, index, combat.RNG, includeDead: false);
        return CurrentEnemyWave = new WaveInstance(combat, team!, side, index);
    }
}
