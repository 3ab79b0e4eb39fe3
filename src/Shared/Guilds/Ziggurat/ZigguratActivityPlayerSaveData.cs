namespace MORV.Shared;

/// <summary>One member's part in a ziggurat run.</summary>
public sealed class ZigguratActivityPlayerSaveData(string playerID = "")
{
    public List<ZigguratEncounterPlayerSaveData> m_encounters = [];
    private readonly string m_playerID = playerID;
    public int m_numTimesAttacked;

    // Whether the tickets of a stage were collected. Collecting those of a later stage forfeits the earlier ones.
    private bool m_collectedStage1TicketRefill;
    private bool m_collectedStage2TicketRefill;
    private bool m_collectedStage3RefillTickets;

    public string PlayerID => m_playerID;
    public int NumTimesAttacked => m_numTimesAttacked;

    public bool CollectedStage1TicketRefill
    {
        get => m_collectedStage1TicketRefill;
        set => m_collectedStage1TicketRefill = value;
    }

    public bool CollectedStage2TicketRefill
    {
        get => m_collectedStage2TicketRefill;
        set
        {
            m_collectedStage1TicketRefill |= value && !m_collectedStage2TicketRefill;
            m_collectedStage2TicketRefill = value;
        }
    }

    public bool CollectedStage3TicketRefill
    {
        get => m_collectedStage3RefillTickets;
        set
        {
            if (value && !m_collectedStage3RefillTickets)
                m_collectedStage1TicketRefill = m_collectedStage2TicketRefill = true;
            m_collectedStage3RefillTickets = value;
        }
    }

    [PublicAPI] public bool IsActivePlayer => m_encounters.Exists(record => record.IsAttacking || record.IsComplete);

    /// <summary>Returns the member's record of an encounter, and creates it if necessary.</summary>
    /// <returns>Null only if the id is empty.</returns>
    public ZigguratEncounterPlayerSaveData? GetEncounterData(string? encounterGUID)
    {
        if (string.IsNullOrEmpty(encounterGUID))
            return null;
        foreach (var known in m_encounters)
        {
            if (known.m_encounterGUID == encounterGUID)
                return known;
        }
        var record = new ZigguratEncounterPlayerSaveData(encounterGUID);
        m_encounters.Add(record);
        return record;
    }
}

/// <summary>What one member has done to one encounter.</summary>
public sealed class ZigguratEncounterPlayerSaveData(string encounterGUID = "")
{
    public string m_encounterGUID = encounterGUID;

    // The damage to each enemy, by position: as a fraction of its health, and in points.
    public Dictionary<int, float> m_enemyTeamDamageTakenPerc = [];
    public Dictionary<int, long> m_enemyTeamDamageTaken = [];

    public long m_totalDamageDone;

    // In Unix seconds; 0 if the member isn't attacking, or hasn't won.
    public long m_attackStartTime;
    public long m_completeTime;

    /// <summary>The team of the member's last attack.</summary>
    public ZigguratCombatTeam? m_team;

    public bool IsAttacking => m_attackStartTime != 0;
    public bool IsComplete => m_completeTime != 0;

    public long GetDamageTakenForPosition(int position) => m_enemyTeamDamageTaken.GetValueOrDefault(position);

    public float GetDamageTakenForPositionAsPerc(int position) => m_enemyTeamDamageTakenPerc.GetValueOrDefault(position);

    public void SetAttacking(DateTime utcNow, ZigguratCombatTeam? team)
    {
        m_attackStartTime = utcNow.ToUnixSeconds();
        m_team = team;
    }

    /// <summary>Ends the attack, and adds its damage to that of earlier ones.</summary>
    public void ClearAttacking(
        DateTime utcNow, bool victory, IReadOnlyDictionary<int, float> damageTakenPerc, IReadOnlyDictionary<int, long> damageTaken, long damageDealt)
    {
        m_totalDamageDone += damageDealt;
        m_attackStartTime = 0;
        foreach (var (position, perc) in damageTakenPerc)
            m_enemyTeamDamageTakenPerc[position] = GetDamageTakenForPositionAsPerc(position) + perc;
        foreach (var (position, points) in damageTaken)
            m_enemyTeamDamageTaken[position] = GetDamageTakenForPosition(position) + points;
        if (victory)
            m_completeTime = utcNow.ToUnixSeconds();
    }
}
