namespace MORV.Shared;

/// <summary>An encounter of a run, which all members of the guild fight. A position is the index of an enemy in its wave.</summary>
public sealed class ZigguratEncounterSaveData
{
    public string m_encounterGUID = "";

    /// <summary>The id of a <see cref="ZigguratEncounterTemplate"/>.</summary>
    public int m_encounterTID;

    /// <summary>The index of the wave that is fought.</summary>
    public int m_selectedWaveIndex;

    /// <summary>The strength of the enemies, as an index into the encounter's list of difficulties.</summary>
    public int m_selectedProgressionIndex;

    /// <summary>
    /// The health of each enemy that keeps its damage: the initial fraction, and all that buffs have added or taken since. The damage from
    /// the members' own fights isn't subtracted here.
    /// </summary>
    public Dictionary<int, float> m_positionToHealthPerc = [];

    // In Unix seconds; 0 for never.
    public long m_completeTime;
    public long m_resurrectTime;

    public Dictionary<int, List<AddedStatsData>>? m_addedStatsForPosition;

    public ZigguratEncounterSaveData()
    {
    }

    public ZigguratEncounterSaveData(
        ZigguratEncounterTemplate template, string encounterGUID, int selectedWaveIndex, int selectedProgressionIndex,
        ZigguratMetaBuffTemplate? metaBuff)
    {
        m_encounterGUID = encounterGUID;
        m_encounterTID = template.TID;
        m_selectedWaveIndex = selectedWaveIndex;
        m_selectedProgressionIndex = selectedProgressionIndex;
        InitializeHealthPerc(template, metaBuff);
    }

    public bool IsComplete => m_completeTime != 0;

    public ZigguratEncounterTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<ZigguratEncounterTemplate>(m_encounterTID);

    public void InitializeHealthPerc(ZigguratEncounterTemplate template, ZigguratMetaBuffTemplate? metaBuff)
    {
        if (template.Waves.ElementAtOrDefault(m_selectedWaveIndex) is not { } wave)
            return;
        foreach (var (position, enemy) in wave.Combatants.Index())
        {
            if (enemy?.ShouldPersist() == true)
                m_positionToHealthPerc[position] = 1;
        }
        if (metaBuff is null)
            return;
        List<AddedStatsData> addedStats = [];
        metaBuff.GetStartingAddStats(addedStats);
        AddStatsToPersistedEnemies(addedStats);
    }

    /// <returns>-1 for an enemy that doesn't keep its damage, and always starts at full health.</returns>
    public float GetHealthPercForPosition(int position) => m_positionToHealthPerc.GetValueOrDefault(position, -1);

    public void SetHealthPercForPosition(int position, float perc) => m_positionToHealthPerc[position] = perc;

    /// <param name="only">The position of the only enemy that gets the health. If null, all of them do, and defeated ones are revived.</param>
    public void AddHealthToPersistedEnemies(float perc, int? only = null)
    {
        foreach (var position in m_positionToHealthPerc.Keys.ToList())
        {
            if (m_positionToHealthPerc[position] > -1 && (only ?? position) == position)
                m_positionToHealthPerc[position] += perc;
        }
    }

    /// <param name="only">The position of the only enemy that gets the stats; null for all.</param>
    public void AddStatsToPersistedEnemies(IReadOnlyList<AddedStatsData> addedStats, int? only = null)
    {
        if (m_positionToHealthPerc.Count == 0 || addedStats.Count == 0)
            return;
        m_addedStatsForPosition ??= [];
        foreach (var position in m_positionToHealthPerc.Keys.Where(position => (only ?? position) == position))
        {
            if (!m_addedStatsForPosition.TryGetValue(position, out var held))
                m_addedStatsForPosition[position] = held = [];
            foreach (var added in addedStats)
            {
                if (held.Find(entry => entry.StatTID == added.StatTID) is { } same)
                    same.Combine(added);
                else
                    held.Add(new(added));
            }
        }
    }

    public IReadOnlyList<AddedStatsData>? GetAddedStatsForPosition(int position) => m_addedStatsForPosition?.GetValueOrDefault(position);

    public void MarkComplete(DateTime utcNow) => m_completeTime = utcNow.ToUnixSeconds();

    public void ClearComplete() => m_completeTime = 0;

    public void StartRessurectTimer(DateTime utcNow, double addedTimeSecs) => m_resurrectTime = utcNow.ToUnixSeconds() + (long)addedTimeSecs;

    public void ClearRessurectTimer() => m_resurrectTime = 0;

    /// <summary>Called after changes. Does nothing, because the guild is saved as a whole.</summary>
    [PublicAPI]
    public void SetModified()
    {
    }
}
