namespace MORV.Shared;

/// <summary>The player's progress in the tower, and the run that is under way.</summary>
public sealed class TowerStateSaveData
{
    private const double CHECK_FOR_TOWER_UPDATES_TIME = 10;

    /// <summary>In Unix seconds: when the tower last opened for this player.</summary>
    public long m_lastTowerModeReset;

    public List<int> m_firstClearClaimedFloors = [];

    /// <summary>Last floors of sections whose reward waits, in the order in which they were completed.</summary>
    public List<int> m_firstClearUnclaimedFloors = [];

    /// <summary>First floors of sections. Unlike the rewards, these outlast the tower's closing.</summary>
    public List<int> m_lifetimeAutoWinFloorsUnlocked = [];

    /// <summary>By the first floor of the section.</summary>
    public Dictionary<int, TowerSectionSaveData> m_towerSectionData = [];

    public bool m_towerOpen;

    /// <summary>In Unix seconds: an opening ordered from the developer console.</summary>
    public long m_csrStartTime;

    /// <summary>The share of health that the enemies of a lost fight have left, by position.</summary>
    public Dictionary<int, float> m_enemyHealthPerc = [];

    public int m_currentSessionFloorIndex = -1;
    public bool m_sessionActive;

    public DateTime LastTowerModeResetDate => DateTime.UnixEpoch.AddSeconds(m_lastTowerModeReset);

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

    /// <summary>The floors of the run that are still to play, the current one first; none without a run.</summary>
    public IEnumerable<TowerFloorData> GetRemainingFloors(TowerSettings settings)
    {
        int start = settings.GetStartingFloorOfSection(m_currentSessionFloorIndex);
        return m_sessionActive && m_towerSectionData.TryGetValue(start, out var section)
            ? section.m_floorData.Skip(m_currentSessionFloorIndex - start)
            : [];
    }

    public DateTime GetTowerEndTime(TowerSettings settings, DateTime utcNow)
    {
        var scheduled = settings.m_schedule.GetEndTime(utcNow);
        var ordered = DateTime.UnixEpoch.AddSeconds(m_csrStartTime) + settings.m_schedule.Duration;
        return ordered > scheduled ? ordered : scheduled;
    }

    /// <summary>Is it time to ask the service whether the tower has opened or closed?</summary>
    public bool IsUpdateDue(TowerSettings settings, DateTime utcNow)
    {
        if (LastTowerModeResetDate < settings.m_schedule.GetStartTime(utcNow) || ClockBounds.IsAhead(LastTowerModeResetDate, utcNow))
            return true;
        return m_towerOpen
            ? utcNow >= GetTowerEndTime(settings, utcNow)
            : (settings.m_schedule.GetNextStartTime(utcNow) - utcNow).TotalSeconds is >= 0 and < CHECK_FOR_TOWER_UPDATES_TIME;
    }

    public void StartSession(int floor) => (m_currentSessionFloorIndex, m_sessionActive) = (floor, true);

    /// <summary>One floor up; after the last of its section the run ends.</summary>
    public void AdvanceFloor(TowerSettings settings)
    {
        if (m_currentSessionFloorIndex == settings.GetFinalFloorOfSection(m_currentSessionFloorIndex))
            EndSession();
        else
            m_currentSessionFloorIndex++;
    }

    public void EndSession() => m_sessionActive = false;
}

/// <summary>The floors of one section, as they were dealt when the tower opened.</summary>
public sealed class TowerSectionSaveData
{
    public List<TowerFloorData> m_floorData = [];
    public int m_bossEncounterTID;
}

public sealed class TowerFloorData
{
    public int m_boardTID;
    public int m_seed;
}
