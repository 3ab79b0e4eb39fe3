namespace MORV.Shared;

/// <summary>The player's progress in the tower, and the current run.</summary>
public sealed class TowerStateSaveData
{
    public const int CURRENT_VERSION = 2;

    private const double CHECK_FOR_TOWER_UPDATES_TIME = 10;

    /// <summary>When the tower last opened for this player, in Unix seconds.</summary>
    public long m_lastTowerModeReset;

    public List<int> m_firstClearClaimedFloors = [];

    /// <summary>The last floors of sections whose rewards can be claimed, in the order in which they were completed.</summary>
    public List<int> m_firstClearUnclaimedFloors = [];

    /// <summary>The first floors of sections that can be won without playing. Unlike the rewards, these are kept when the tower closes.</summary>
    public List<int> m_lifetimeAutoWinFloorsUnlocked = [];

    /// <summary>The sections, by their first floor.</summary>
    public Dictionary<int, TowerSectionSaveData> m_towerSectionData = [];

    /// <summary>Used only by saves from before <see cref="m_version"/>.</summary>
    public long m_towerStartedTime;

    public bool m_towerOpen;
    public int m_version;

    /// <summary>When a developer opened the tower from the console, in Unix seconds.</summary>
    public long m_csrStartTime;

    /// <summary>Whether a developer keeps the tower closed until its schedule next opens it.</summary>
    public bool m_csrClosed;

    /// <summary>The share of their health that the enemies had left after a lost battle, by position.</summary>
    public Dictionary<int, float> m_enemyHealthPerc = [];

    public int m_currentSessionFloorIndex = -1;
    public bool m_sessionActive;

    public bool TowerOpen => m_towerOpen;
    public int CurrentSessionFloorIndex => m_currentSessionFloorIndex;
    public bool SessionActive => m_sessionActive;
    public Dictionary<int, TowerSectionSaveData> TowerSectionsData => m_towerSectionData;
    public DateTime LastTowerModeResetDate => DateTime.UnixEpoch.AddSeconds(m_lastTowerModeReset);
    public DateTime CSRStartTime => DateTime.UnixEpoch.AddSeconds(m_csrStartTime);

    public Dictionary<int, float> EnemyHealthPerc
    {
        get
        {
            EnsureValid();
            return m_enemyHealthPerc;
        }
    }

    public bool ShouldSerializem_csrClosed() => m_csrClosed;

    public bool ShouldSerializem_towerStartedTime() => m_version == 0 && m_towerStartedTime > 0;

    /// <summary>Creates the lists that old saves lack.</summary>
    public void EnsureValid()
    {
        m_firstClearClaimedFloors ??= [];
        m_firstClearUnclaimedFloors ??= [];
        m_lifetimeAutoWinFloorsUnlocked ??= [];
        m_enemyHealthPerc ??= [];
    }

    public int GetStartingFloorOfSectionFromFloor(int floor, GameSession session) => session.TowerSettings.GetStartingFloorOfSection(floor);

    [PublicAPI]
    public int GetFinalFloorOfSectionFromFloor(int floor, GameSession session) => session.TowerSettings.GetFinalFloorOfSection(floor);

    public int GetSectionIndex(int floor, GameSession session) => floor / session.TowerSettings.NumBoardsPerSection;

    /// <param name="sectionID">The first floor of the section.</param>
    public TowerSectionSaveData? GetSectionSaveData(int sectionID) => m_towerSectionData.GetValueOrDefault(sectionID);

    [PublicAPI]
    public TowerSectionSaveData? GetTowerSectionSaveDataForFloor(int floor, GameSession session) =>
        GetSectionSaveData(GetStartingFloorOfSectionFromFloor(floor, session));

    /// <summary>Returns the enemy who is marked as the boss in the battle's first wave, or 0 for none.</summary>
    public int GetTowerBoss(int encounterCardTID, GameSession session) =>
        session.Loader.LoadAsset<EncounterCardTemplate>(encounterCardTID)?.GetFirstAvailableWave(session)?.Combatants
            .FirstOrDefault(enemy => enemy is { m_highLightInUI: true })?.m_combatantTID ?? tid.NULL;

    /// <summary>Returns 0 if the floor isn't the first of a section.</summary>
    public int GetBossForTowerSection(int startingFloor, GameSession session)
    {
        if (GetSectionSaveData(startingFloor) is not { BossEncounterTID: not tid.NULL } section)
            return tid.NULL;
        if (section.BossTID == tid.NULL)
            section.BossTID = GetTowerBoss(section.BossEncounterTID, session);
        return section.BossTID;
    }

    /// <summary>Replaces sections. If the whole tower is new, the first-clear rewards can be earned again.</summary>
    [PublicAPI]
    public void UpdateTowerData(Dictionary<int, TowerSectionSaveData>? sections)
    {
        if (sections is null)
            return;
        if (sections.Count >= m_towerSectionData.Count)
        {
            m_firstClearClaimedFloors.Clear();
            m_firstClearUnclaimedFloors.Clear();
        }

        foreach (var (startingFloor, section) in sections)
            m_towerSectionData[startingFloor] = section;
    }

    public bool HasFirstClearReward(int floor, TowerSettings settings) =>
        !m_firstClearClaimedFloors.Contains(floor) && settings.GetFirstClearReward(floor) is not null;

    public int GetFirstClearUnclaimedFloorIndex() => m_firstClearUnclaimedFloors.FirstOrDefault(-1);

    public void UpdateTowerBoardComplete(TowerSettings settings)
    {
        if (!m_firstClearUnclaimedFloors.Contains(m_currentSessionFloorIndex) && HasFirstClearReward(m_currentSessionFloorIndex, settings))
            m_firstClearUnclaimedFloors.Add(m_currentSessionFloorIndex);
    }

    public void SetFirstClearRewardClaimed(int floor, TowerSettings settings)
    {
        m_firstClearUnclaimedFloors.Remove(floor);
        m_firstClearClaimedFloors.Add(floor);
        if (!HasAutoWinUnlocked(floor, settings))
            m_lifetimeAutoWinFloorsUnlocked.Add(settings.GetStartingFloorOfSection(floor));
    }

    public bool HasAutoWinUnlocked(int floor, TowerSettings settings) =>
        m_lifetimeAutoWinFloorsUnlocked.Contains(settings.GetStartingFloorOfSection(floor));

    /// <summary>Returns the floors that are left in the current run, beginning with the current one, or none if there is no run.</summary>
    public IEnumerable<TowerFloorData> GetRemainingFloors(TowerSettings settings)
    {
        var start = settings.GetStartingFloorOfSection(m_currentSessionFloorIndex);
        return m_sessionActive && m_towerSectionData.TryGetValue(start, out var section)
            ? section.FloorData.Skip(m_currentSessionFloorIndex - start)
            : [];
    }

    /// <summary>Returns the floor of a board. When the board's quest shows its reward, the current floor has already advanced.</summary>
    public int GetFloorOfBoard(int boardTID, TowerSettings settings)
    {
        var start = settings.GetStartingFloorOfSection(m_currentSessionFloorIndex);
        var index = m_towerSectionData.GetValueOrDefault(start)?.FloorData.FindIndex(floor => floor.BoardTID == boardTID) ?? -1;
        return index < 0 ? m_currentSessionFloorIndex : start + index;
    }

    public DateTime GetTowerEndTime(TowerSettings settings, DateTime utcNow)
    {
        var scheduled = settings.GetEndTime(utcNow);
        var ordered = CSRStartTime + settings.Duration;
        return ordered > scheduled ? ordered : scheduled;
    }

    /// <summary>Whether it is time to ask the service if the tower has opened or closed.</summary>
    public bool IsUpdateDue(TowerSettings settings, DateTime utcNow)
    {
        if (LastTowerModeResetDate < settings.GetStartTime(utcNow) || ClockBounds.IsAhead(LastTowerModeResetDate, utcNow))
            return true;
        return m_towerOpen
            ? utcNow >= GetTowerEndTime(settings, utcNow)
            : (settings.GetNextStartTime(utcNow) - utcNow).TotalSeconds is >= 0 and < CHECK_FOR_TOWER_UPDATES_TIME;
    }

    public void StartSession(int floor)
    {
        m_currentSessionFloorIndex = floor;
        m_sessionActive = true;
    }

    public void SetNewFloorIndex(int floor) => m_currentSessionFloorIndex = floor;

    /// <summary>Moves on to the next floor, or ends the run after the last floor of the section.</summary>
    public void AdvanceFloor(TowerSettings settings)
    {
        if (m_currentSessionFloorIndex == settings.GetFinalFloorOfSection(m_currentSessionFloorIndex))
            EndSession();
        else
            m_currentSessionFloorIndex++;
    }

    public void EndSession() => m_sessionActive = false;
}

/// <summary>The floors of one section, as drawn when the tower opened.</summary>
public sealed class TowerSectionSaveData
{
    public List<TowerFloorData> m_floorData = [];
    private bool m_firstClearClaimed;
    public int m_bossEncounterTID;

    public IReadOnlyList<TowerFloorData> FloorData => m_floorData;
    public bool FirstClearClaimed { get => m_firstClearClaimed; set => m_firstClearClaimed = value; }
    public int BossEncounterTID => m_bossEncounterTID;

    /// <summary>Cached by <see cref="TowerStateSaveData.GetBossForTowerSection"/>.</summary>
    [JsonIgnore] public int BossTID { get; set; }

    [PublicAPI]
    public TowerFloorData? GetFloorData(int index) => m_floorData.ElementAtOrDefault(index);
}

public sealed class TowerFloorData
{
    public int m_boardTID;
    public int m_seed;

    public int BoardTID => m_boardTID;
    public int Seed => m_seed;
}
