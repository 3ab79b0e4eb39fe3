namespace MORV.Shared;

/// <summary>One member's part in a run.</summary>
public sealed class ZigguratActivityPlayerSaveData(string playerID = "")
{
    public List<ZigguratEncounterPlayerSaveData> m_encounters = [];
    public string m_playerID = playerID;
    public int m_numTimesAttacked;

    // Whether the tickets for a stage were taken. Who has those of a later stage gets none for an earlier one.
    public bool m_collectedStage1TicketRefill;
    public bool m_collectedStage2TicketRefill;
    public bool m_collectedStage3RefillTickets;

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

    public bool IsActivePlayer => m_encounters.Exists(record => record.IsAttacking || record.IsComplete);

    /// <summary>Makes the record if there is none yet.</summary>
    /// <returns>Null only without an id.</returns>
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

    // By position: which part of its health an enemy lost, and how many points.
    public Dictionary<int, float> m_enemyTeamDamageTakenPerc = [];
    public Dictionary<int, long> m_enemyTeamDamageTaken = [];

    public long m_totalDamageDone;

    // In Unix seconds; 0: isn't attacking, hasn't won.
    public long m_attackStartTime;
    public long m_completeTime;

    /// <summary>With whom they have attacked.</summary>
    public ZigguratCombatTeam? m_team;

    public bool IsAttacking => m_attackStartTime != 0;
    public bool IsComplete => m_completeTime != 0;

    public long GetDamageTakenForPosition(int position) => m_enemyTeamDamageTaken.GetValueOrDefault(position);

    public float GetDamageTakenForPositionAsPerc(int position) => m_enemyTeamDamageTakenPerc.GetValueOrDefault(position);

    public void SetAttacking(DateTime utcNow, ZigguratCombatTeam? team) => (m_attackStartTime, m_team) = (utcNow.ToUnixSeconds(), team);

    /// <summary>The fight is over: what it did is added to what was done before.</summary>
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
