namespace MORV.Shared;

/// <summary>One team of one side in a battle, from its entrance until the next team replaces it.</summary>
public sealed class WaveInstance(CombatInstance combat, CombatTeam team, CombatTeamID side, int index)
{
    public enum WaveState { Waiting, Spawning, Active, Gone }

    private readonly List<SkillSequenceStepPlayer> m_spawnPlayers = [];
    private bool m_hasMadeItsEntrance;

    /// <summary>A copy, so that fighters who are summoned into the wave aren't added to the original team.</summary>
    public CombatTeam Team { get; } = team.Copy();

    public CombatTeamID Side { get; } = side;
    public int Index { get; } = index;
    public WaveState State { get; private set; }
    public List<CombatantInstance> SpawnedCombatants { get; } = [];

    public bool IsAlive => CombatHelpers.IsTeamAlive(SpawnedCombatants);

    /// <summary>Returns how many fighters the team would spawn.</summary>
    public int TestSpwanCombatants() => Enumerable.Range(0, Team.CombatantCount).Count(position => GetArrival(position) is not null);

    public void Spawn()
    {
        State = WaveState.Spawning;
        for (var position = 0; position < Team.CombatantCount; position++)
            SpawnAt(position);
        if (!combat.IsSimulation)
            m_spawnPlayers.AddRange(SpawnedCombatants.Select(CreateSpawnPlayer).OfType<SkillSequenceStepPlayer>());

        // Apply these only now that both sides are present. Earlier, an augment for the enemies would be used up before they appeared.
        if (Side == CombatTeamID.Enemy)
            combat.ApplyInitialAugments();
    }

    /// <summary>Continues the fighters' entrances by one frame. Returns false once they are over.</summary>
    public bool SpawnInActive()
    {
        for (var i = m_spawnPlayers.Count - 1; i >= 0; i--)
        {
            if (m_spawnPlayers[i].Execute() == SkillSequenceStep.StepResult.InProgress)
                continue;
            m_spawnPlayers[i].Cleanup();
            m_spawnPlayers.RemoveAt(i);
        }
        return m_spawnPlayers.Count > 0;
    }

    public void Despawn()
    {
        combat.RemoveWaveRunes(Side);
        SpawnedCombatants.ForEach(combat.RemoveCombatant);
        SpawnedCombatants.Clear();
        State = WaveState.Gone;
    }

    /// <summary>Summons a fighter. Anybody at that position, alive or dead, is removed.</summary>
    public CombatantInstance? Summon(CombatantSaveData record, int position)
    {
        if (SpawnedCombatants.Find(fighter => fighter.PositionIndex == position) is { } replaced)
        {
            combat.RemoveCombatant(replaced);
            SpawnedCombatants.Remove(replaced);
        }
        Team.Place(record, position);
        var called = SpawnAt(position);
        called?.Visual?.PlaySpawn();
        return called;
    }

    internal void MakeEntrance()
    {
        if (!m_hasMadeItsEntrance)
            SpawnedCombatants.ForEach(static fighter => fighter.Visual?.PlaySpawn());
        m_hasMadeItsEntrance = true;
    }

    internal void Activate()
    {
        State = WaveState.Active;
        combat.AddWaveRunes(Side);
    }

    private CombatantInstance? SpawnAt(int position)
    {
        if (GetArrival(position) is not var (template, health))
            return null;

        var fixedLevel = Side == CombatTeamID.Player ? combat.InitInfo.PlayerOverrideProgression : null;
        var fighter = new CombatantInstance(template, combat.GameSession);
        fighter.Initialize(combat, Team, Side, position, fixedLevel is null ? null : new ProgressionSaveData(fixedLevel), health);
        SpawnedCombatants.Add(fighter);
        combat.AddCombatant(fighter);
        if (Side == CombatTeamID.Enemy || Team.AddCombatantsToLedger)
            combat.BattleLedger?.AddCombatantLedger(fighter);
        return fighter;
    }

    private SkillSequenceStepPlayer? CreateSpawnPlayer(CombatantInstance fighter)
    {
        if (fighter.Template!.Appearance is not CombatantAppearance { m_spawnInSequenceTID: not 0 and var sequenceTID })
            return null;
        var participant = new EventParticipant(combat.GameSession, new CombatTargetData(fighter), new SkillDamageRecord());
        return CombatHelpers.CreatePlayer(combat, participant, sequenceTID);
    }

    /// <summary>Returns null for an empty slot, or if the fighter has no health left.</summary>
    private (CombatantTemplate Template, float Health)? GetArrival(int position)
    {
        if (Team.GetCombatant(position) is not { } record)
            return null;
        var keepsWounds = Side == CombatTeamID.Enemy || combat.InitInfo.HealthPersistsAcrossCombats;
        var health = keepsWounds ? record.HealthLeft : 1;
        return health > 0 && combat.GameSession.Loader.LoadAsset<CombatantTemplate>(record.CombatantTID) is { } template
            ? (template, health)
            : null;
    }
}

/// <summary>The wave that has just entered.</summary>
public sealed class WaveStartedEventData(CombatTeamID side, int waveIndex) : EventData
{
    public CombatTeamID Side { get; } = side;
    public int WaveIndex { get; } = waveIndex;
}
