namespace MORV.Shared;

/// <summary>One team of one side in a battle, from its arrival until the next takes its place.</summary>
public sealed class WaveInstance(CombatInstance combat, CombatTeam team, CombatTeamID side, int index)
{
    public enum WaveState { Waiting, Spawning, Active, Gone }

    private bool m_hasMadeItsEntrance;

    /// <summary>A copy: who is summoned into the wave doesn't stay in the set-up.</summary>
    public CombatTeam Team { get; } = team.Copy();

    public CombatTeamID Side { get; } = side;
    public int Index { get; } = index;
    public WaveState State { get; private set; }
    public List<CombatantInstance> SpawnedCombatants { get; } = [];

    public bool IsAlive => CombatHelpers.IsTeamAlive(SpawnedCombatants);

    /// <summary>How many fighters it would bring.</summary>
    public int TestSpwanCombatants() => Enumerable.Range(0, Team.CombatantCount).Count(position => GetArrival(position) is not null);

    internal void Spawn()
    {
        State = WaveState.Spawning;
        for (int position = 0; position < Team.CombatantCount; position++)
            SpawnAt(position);

        // Only now do both sides stand: earlier, an augment meant for the enemies would be used up before they came.
        if (Side == CombatTeamID.Enemy)
            combat.ApplyInitialAugments();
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

    internal void Despawn()
    {
        combat.RemoveWaveRunes(Side);
        SpawnedCombatants.ForEach(combat.RemoveCombatant);
        SpawnedCombatants.Clear();
        State = WaveState.Gone;
    }

    /// <summary>Whoever stands or lies at that position leaves.</summary>
    internal void Summon(CombatantSaveData record, int position)
    {
        if (SpawnedCombatants.Find(fighter => fighter.PositionIndex == position) is { } replaced)
        {
            combat.RemoveCombatant(replaced);
            SpawnedCombatants.Remove(replaced);
        }
        Team.Place(record, position);
        SpawnAt(position)?.Visual?.PlaySpawn();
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
        return fighter;
    }

    /// <summary>Null for an empty slot, and for one who has no health left to come with.</summary>
    private (CombatantTemplate Template, float Health)? GetArrival(int position)
    {
        if (Team.GetCombatant(position) is not { } record)
            return null;
        bool keepsWounds = Side == CombatTeamID.Enemy || combat.InitInfo.HealthPersistsAcrossCombats;
        float health = keepsWounds && record.m_remainingHealthPerc >= 0 ? record.m_remainingHealthPerc : 1;
        return health > 0 && combat.GameSession.Loader.LoadAsset<CombatantTemplate>(record.m_combatantTID) is { } template
            ? (template, health)
            : null;
    }
}

/// <summary>Which wave has arrived.</summary>
public sealed class WaveStartedEventData(CombatTeamID side, int waveIndex) : EventData
{
    public CombatTeamID Side { get; } = side;
    public int WaveIndex { get; } = waveIndex;
}
