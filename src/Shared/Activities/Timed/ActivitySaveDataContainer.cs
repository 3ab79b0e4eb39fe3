namespace MORV.Shared;

/// <summary>Where the player stands in the timed activities. Times are Unix seconds.</summary>
public sealed class ActivitySaveDataContainer : CGSSaveData
{
    public List<ActivitySaveData> m_activitySaveData = [];

    /// <summary>The descriptors that a party for the lagoon must contain.</summary>
    public List<int> m_lootLagoonRequirements = [];

    /// <summary>By the index of the goblin.</summary>
    public List<SKUAmount> m_lootLagoonRewards = [];
    public long m_lootLagoonLastDetailsUpdateTime;
    public long m_lootLagoonLastStartTime;
    public bool m_lootLagoonSessionOpen;
    public List<int> m_lootLagoonDefeatedGoblinIndexes = [];

    public List<int> m_twilightHallsHeroes = [];
    public long m_twilightHallsLastStartTime;
    public int m_currentTwilightHallsDifficulty;
    public bool m_twilightHallsSessionActive;
    public bool m_twilightHallsSuccess;
    public List<int> m_twilightHallsHerosUsedBySkillChecks = [];
    public int m_highestCompletedTwilightHallsDifficulty = -1;

    public override string PersistObjectName => "Activity";

    public ActivitySaveData? GetActivityData(int activityTID) => m_activitySaveData.Find(record => record.m_tid == activityTID);

    public bool ShouldSerializem_twilightHallsSuccess() => m_twilightHallsSuccess;

    public bool ShouldSerializem_twilightHallsHerosUsedBySkillChecks() => m_twilightHallsHerosUsedBySkillChecks.Count > 0;

    /// <summary>One activity that the player knows.</summary>
    public sealed class ActivitySaveData
    {
        public int m_tid;
        public long m_endTime;
        public int m_progress;
        public int m_lastSeenProgress;

        /// <summary>The last level whose reward is claimed; -1: none.</summary>
        public int m_lastRewardIndex = -1;
        public CSRActivityOverrideState m_csrOverrideState;
        public ActivityFlags m_flags;

        public void SetActivityFlag(ActivityFlags flag, bool value) => m_flags = value ? m_flags | flag : m_flags & ~flag;

        /// <summary>For a new period, or a new session within one.</summary>
        public void ResetProgress()
        {
            (m_progress, m_lastSeenProgress, m_lastRewardIndex) = (0, 0, -1);
            SetActivityFlag(ActivityFlags.Completed, false);
        }
    }
}

[Flags]
public enum ActivityFlags { None = 0, Active = 1, HasEnded = 2, Completed = 4, IntroSeen = 8 }

/// <summary>Customer service can force an activity on or off for one player, whatever its schedule.</summary>
public enum CSRActivityOverrideState { None, ForceOn, ForceOff }
