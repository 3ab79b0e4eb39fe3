namespace MORV.Shared;

/// <summary>
/// Everything about a guild's ziggurat: the run, and what each member has done in it. Without a run, all values are 0, false or null.
/// </summary>
public sealed class CollectedZigguratActivityData
{
    /// <summary>
    /// Remaining health up to this value is a rounding error of the summed damage. Without this limit, a defeated enemy would return with 1
    /// health.
    /// </summary>
    private const float HEALTH_TOLERANCE = 1e-5f;

    /// <summary>One for each member who has taken part.</summary>
    public List<ZigguratActivityPlayerSaveData> m_playerActivityData = [];

    /// <summary>The current run or, if none is active, the last one. Null if the guild has never had a run.</summary>
    public ZigguratActivitySaveData? m_activityData;

    public IReadOnlyList<ZigguratActivityPlayerSaveData> PlayerActivityData => m_playerActivityData;
    [PublicAPI] public int PlayerActivityDataCount => m_playerActivityData.Count;

    public IReadOnlyList<ZigguratEncounterSaveData>? Stage1Encounters => m_activityData?.m_stage1Encounters;
    public IReadOnlyList<ZigguratEncounterSaveData>? Stage2Encounters => m_activityData?.m_stage2Encounters;
    public ZigguratEncounterSaveData? Stage3Encounter => m_activityData?.m_stage3Encounter;
    public int Stage2MetaBuffTID => m_activityData?.m_stage2MetaBuffTID ?? tid.NULL;

    public int Stage1DefeatedEnemycount => DefeatedEnemyCount(Stage1Encounters);
    public int Stage2DefeatedEnemycount => DefeatedEnemyCount(Stage2Encounters);

    public bool Stage1Complete => m_activityData is { Stage1Complete: true };
    public bool Stage2Complete => m_activityData is { Stage2Complete: true };
    public bool Stage3Complete => m_activityData is { Stage3Complete: true };

    // In Unix seconds; 0 if it hasn't happened yet.
    [PublicAPI] public long Stage1CompletedTime => m_activityData?.m_stage1CompletedTime ?? 0;
    [PublicAPI] public long Stage2CompletedTime => m_activityData?.m_stage2CompletedTime ?? 0;
    public long Stage3CompletedTime => m_activityData?.m_stage3CompletedTime ?? 0;
    public long StartTime => m_activityData?.m_startTime ?? 0;
    public long ScheduledEndTime => m_activityData?.m_scheduledEndTime ?? 0;
    [PublicAPI] public long EndedTime => m_activityData?.m_endedTime ?? 0;

    public bool IsActive => m_activityData is { IsActive: true };
    public bool IsPayoutInProgress => m_activityData is { IsPayoutInProgress: true };

    public static int DefeatedEnemyCount(IReadOnlyList<ZigguratEncounterSaveData?>? encounters) =>
        encounters?.Count(encounter => encounter is { IsComplete: true }) ?? 0;

    public ZigguratMetaBuffTemplate? GetMetaBuff(AssetLoader loader) => loader.LoadAsset<ZigguratMetaBuffTemplate>(Stage2MetaBuffTID);

    public bool IsStage2Encounter(string? encounterGUID) => Stage2Encounters?.Any(encounter => encounter.m_encounterGUID == encounterGUID) == true;

    /// <returns>Null if the encounter isn't part of this run.</returns>
    public ZigguratEncounterSaveData? GetEncounterSaveData(string? encounterGUID) => m_activityData is not { } run ? null
        : run.m_stage3Encounter?.m_encounterGUID == encounterGUID ? run.m_stage3Encounter
        : run.m_stage2Encounters.Find(encounter => encounter.m_encounterGUID == encounterGUID)
            ?? run.m_stage1Encounters.Find(encounter => encounter.m_encounterGUID == encounterGUID);

    /// <summary>
    /// Whether the time is up or the last stage is complete. False if the run has already ended, but true if there has never been one.
    /// </summary>
    public bool ShouldEnd(DateTime forTime)
    {
        if (m_activityData is not { } run)
            return true;
        var time = forTime.ToUnixSeconds();
        return run.IsActive && run.m_startTime != 0 && (time < run.m_startTime || time >= run.m_scheduledEndTime || run.Stage3Complete);
    }

    [PublicAPI]
    public bool PlayerSaveDataExists(string playerID) => m_playerActivityData.Exists(player => player.PlayerID == playerID);

    // Looking up a player's data for an encounter creates an empty record if there is none.

    public List<ZigguratActivityPlayerSaveData> GetAllAttackingPlayers(string? encounterGUID) =>
        m_playerActivityData.FindAll(player => player.GetEncounterData(encounterGUID) is { IsAttacking: true });

    [PublicAPI]
    public ZigguratActivityPlayerSaveData? GetFirstAttackingPlayer(string? encounterGUID) =>
        m_playerActivityData.Find(player => player.GetEncounterData(encounterGUID) is { IsAttacking: true });

    /// <summary>Lists everybody who has taken part in the run, because looking up their records of the encounter creates them.</summary>
    public void GetAllPlayersWhoHaveAttackedEncounter(string? encounterGUID, List<ZigguratActivityPlayerSaveData> outList)
    {
        outList.Clear();
        outList.AddRange(m_playerActivityData.Where(player => player.GetEncounterData(encounterGUID) is not null));
    }

    /// <summary>Returns the first player who completed the encounter.</summary>
    public ZigguratActivityPlayerSaveData? GetPlayerWhoKilledEncounter(string? encounterGUID) => m_playerActivityData
        .Where(player => player.GetEncounterData(encounterGUID) is { IsComplete: true })
        .MinBy(player => player.GetEncounterData(encounterGUID)!.m_completeTime);

    /// <param name="workList">A list that the caller reuses to avoid allocations.</param>
    [PublicAPI]
    public long GetTotalDamageTaken(string? encounterGUID, int position, List<ZigguratEncounterPlayerSaveData> workList)
    {
        Collect(encounterGUID, workList);
        long total = 0;
        foreach (var record in workList)
            total += record.GetDamageTakenForPosition(position);
        return total;
    }

    /// <inheritdoc cref="GetTotalDamageTaken"/>
    public float GetTotalDamageTakenAsPerc(string? encounterGUID, int position, List<ZigguratEncounterPlayerSaveData> workList)
    {
        Collect(encounterGUID, workList);
        float total = 0;
        foreach (var record in workList)
            total += record.GetDamageTakenForPositionAsPerc(position);
        return total;
    }

    /// <summary>Fills the dictionary with the remaining health of each enemy, by position.</summary>
    /// <inheritdoc cref="GetTotalDamageTaken"/>
    public void GetCurrentHealthPercentages(
        string? encounterGUID, Dictionary<int, float> outCurrenctHealthPerc, List<ZigguratEncounterPlayerSaveData> workList)
    {
        outCurrenctHealthPerc.Clear();
        foreach (var position in GetEncounterSaveData(encounterGUID)?.m_positionToHealthPerc.Keys ?? Enumerable.Empty<int>())
            outCurrenctHealthPerc[position] = GetCurrentHealthPercentage(encounterGUID, position, workList);
    }

    /// <inheritdoc cref="GetTotalDamageTaken"/>
    public float GetCurrentHealthPercentage(string? encounterGUID, int position, List<ZigguratEncounterPlayerSaveData> workList)
    {
        if (GetEncounterSaveData(encounterGUID) is not { } encounter)
            return 0;
        var left = encounter.GetHealthPercForPosition(position) - GetTotalDamageTakenAsPerc(encounterGUID, position, workList);
        return left > HEALTH_TOLERANCE ? left : 0;
    }

    private void Collect(string? encounterGUID, List<ZigguratEncounterPlayerSaveData> workList)
    {
        workList.Clear();
        foreach (var player in m_playerActivityData)
        {
            if (player.GetEncounterData(encounterGUID) is { } record)
                workList.Add(record);
        }
    }
}
