namespace MORV.Shared;

/// <summary>Owns the battles on the guild's ziggurat. Enemies keep the damage that the whole guild has done to them.</summary>
public sealed class ZigguratEncounterOwner : EncounterOwner
{
    private ZigguratEncounterSaveData? m_encounter;
    private readonly Dictionary<int, float> m_startingHealthPerc = [];
    [JsonIgnore] private readonly List<ZigguratEncounterPlayerSaveData> m_workList = [];

    public ZigguratEncounterOwner()
    {
    }

    /// <param name="session">Provides the damage that the guild has done so far.</param>
    public ZigguratEncounterOwner(GameSession session, ZigguratEncounterSaveData encounter)
    {
        m_encounter = encounter;
        CacheStartingHealth(session.Identity.ZigguratActivityData);
    }

    /// <summary>Used for a fight that is already under way.</summary>
    public ZigguratEncounterOwner(ZigguratEncounterSaveData encounter, Dictionary<int, float> startingHealthPerc)
    {
        m_encounter = encounter;
        m_startingHealthPerc = startingHealthPerc;
    }

    public ZigguratEncounterSaveData? Encounter => m_encounter;

    public int EncounterTID => m_encounter?.m_encounterTID ?? tid.NULL;

    /// <summary>By position.</summary>
    public IReadOnlyDictionary<int, float> StartingHealthPerc => m_startingHealthPerc;

    /// <summary>Updates the encounter and the enemies' health from the guild's data.</summary>
    public void CacheStartingHealth(CollectedZigguratActivityData? guildData)
    {
        m_encounter = guildData?.GetEncounterSaveData(m_encounter?.m_encounterGUID) ?? m_encounter;
        guildData?.GetCurrentHealthPercentages(m_encounter?.m_encounterGUID, m_startingHealthPerc, m_workList);
    }

    public override int GetTeamTypeTID(GameSession session) => session.ZigguratSettings.TID;

    public override string GetAnalyticCombatType() => "ziggurat_encounter";

    public override IReadOnlyDictionary<int, float> GetEnemyStartingHealth(GameSession session) => m_startingHealthPerc;

    public override List<long> CreateScores(CombatInstance combat) => [GetTotalDamageToMarkedCombatant(combat)];

    /// <summary>-1 if there is no such enemy, or the encounter doesn't show damage.</summary>
    public override long GetTotalDamageToMarkedCombatant(CombatInstance combat)
    {
        var session = combat.GameSession;
        if (!session.ZigguratSettings.EncounterShowsDamageDealt(EncounterTID)
            || m_encounter?.GetTemplate(session.Loader)?.Waves.ElementAtOrDefault(m_encounter.m_selectedWaveIndex) is not { } wave)
            return -1;
        var position = wave.Combatants.FindIndex(enemy => enemy is { m_highLightInUI: true });
        return combat.EnemyTeamDamageTaken.GetValueOrDefault(position, -1);
    }
}

/// <summary>Starts enemies with the health that the guild has left them. Those that don't keep damage start as their wave defines.</summary>
public sealed class ZigguratInitialHealthEvaluator(ZigguratEncounterOwner owner) : DefaultInitialHealthEvaluator
{
    private readonly ZigguratEncounterOwner m_owner = owner;

    public override float GetInitialHealth(WaveData wave, int combatantTID, int position, GameSession session) =>
        m_owner.StartingHealthPerc.TryGetValue(position, out var health) ? health : base.GetInitialHealth(wave, combatantTID, position, session);
}
