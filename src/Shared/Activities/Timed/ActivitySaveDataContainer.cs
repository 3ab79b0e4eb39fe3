namespace MORV.Shared;

/// <summary>The player's progress in the timed activities. Times are Unix seconds.</summary>
public sealed class ActivitySaveDataContainer : CGSSaveData
{
    public List<ActivitySaveData> m_activitySaveData = [];

    /// <summary>The descriptors that a party must have to enter the lagoon.</summary>
    private List<int> m_lootLagoonRequirements = [];

    /// <summary>The loot, by the goblin's index.</summary>
    private List<SKUAmount> m_lootLagoonRewards = [];
    public long m_lootLagoonLastDetailsUpdateTime;
    public long m_lootLagoonLastStartTime;
    private bool m_lootLagoonSessionOpen;
    private readonly List<int> m_lootLagoonDefeatedGoblinIndexes = [];

    private List<int> m_twilightHallsHeroes = [];
    public long m_twilightHallsLastStartTime;

    /// <summary>Holds the difficulty in saves from before <see cref="m_currentTwilightHallsDifficulty"/>; -1 in all later ones.</summary>
    public int m_twilightHallsDifficulty = -1;

    private int m_currentTwilightHallsDifficulty;
    private bool m_twilightHallsSessionActive;
    private bool m_twilightHallsSuccess;
    public List<int> m_twilightHallsHerosUsedBySkillChecks = [];
    public int m_highestCompletedTwilightHallsDifficulty = -1;

    public override string PersistObjectName => "Activity";

    public IReadOnlyList<int> LootLagoonRequirements => m_lootLagoonRequirements;
    public IReadOnlyList<SKUAmount> LootLagoonRewards => m_lootLagoonRewards;
    public IReadOnlyList<int> LootLagoonDefeatedGoblinIndexes => m_lootLagoonDefeatedGoblinIndexes;
    public int LootLagoonDefeatedGoblinCount => m_lootLagoonDefeatedGoblinIndexes.Count;
    public DateTime LootLagoonLastDetailsUpdateTime => ActivityHelpers.DateTimeFromUnixSeconds(m_lootLagoonLastDetailsUpdateTime);
    public DateTime LootLagoonLastStartTime => ActivityHelpers.DateTimeFromUnixSeconds(m_lootLagoonLastStartTime);
    public bool LootLagoonSessionOpen => m_lootLagoonSessionOpen;

    public IReadOnlyList<int> TwilightHallsHeroes => m_twilightHallsHeroes;
    public DateTime TwilightHallsLastStartTime => ActivityHelpers.DateTimeFromUnixSeconds(m_twilightHallsLastStartTime);
    public bool TwilightHallsSessionActive => m_twilightHallsSessionActive;
    public int CurrentTwilightHallsDifficulty => m_currentTwilightHallsDifficulty;
    public int HighestCompletedTwilightHallsDifficulty => m_highestCompletedTwilightHallsDifficulty;
    public bool TwilightHallsSuccess => m_twilightHallsSuccess;

    /// <summary>0 if none has been chosen yet.</summary>
    public int LastHeroSelectedForTwilightHallsSkillCheck => m_twilightHallsHerosUsedBySkillChecks.LastOrDefault();

    /// <summary>The difficulty of the current or latest session. Not saved.</summary>
    [JsonIgnore] public int LastTwilightHallDifficulty { get; private set; }

    public ActivitySaveData? GetActivityData(int activityTID) => m_activitySaveData.Find(record => record.TID == activityTID);

    /// <returns>Null if the activity already has a record.</returns>
    public ActivitySaveData? AddActivityData(int activityTID)
    {
        if (GetActivityData(activityTID) is not null)
            return null;
        var record = new ActivitySaveData { m_tid = activityTID };
        m_activitySaveData.Add(record);
        return record;
    }

    /// <summary>Starts a new period and resets the progress. <see cref="ActivitySaveData.HasEndedBefore"/> is kept.</summary>
    public void StartActivity(int activityTID, long newEndTime)
    {
        if (GetActivityData(activityTID) is not { } record)
            return;
        record.ResetProgress();
        record.Active = true;
        record.IntroSeen = false;
        record.m_endTime = newEndTime;
    }

    public void EndActivity(int activityTID)
    {
        if (GetActivityData(activityTID) is { Active: true } record)
        {
            record.Active = false;
            record.HasEndedBefore = true;
        }
    }

    public void SetActivityIntroSeen(int activityTID, bool introSeen) => GetActivityData(activityTID)?.IntroSeen = introSeen;

    public void SetActivityCompleted(int activityTID, bool completed) => GetActivityData(activityTID)?.Completed = completed;

    public void SetActivityProgress(int activityTID, int progress) => GetActivityData(activityTID)?.m_progress = progress;

    public void SetActivityLastSeenProgress(int activityTID, int progress) => GetActivityData(activityTID)?.m_lastSeenProgress = progress;

    public void SetActivityLastRewardIndex(int activityTID, int index) => GetActivityData(activityTID)?.m_lastRewardIndex = index;

    public void SetCSROverrideState(int activityTID, CSRActivityOverrideState state) =>
        GetActivityData(activityTID)?.m_csrOverrideState = state;

    public void SetLootLagoonDetails(IEnumerable<int>? requirements, IEnumerable<SKUAmount>? rewards, long lastDetailsUpdateTime)
    {
        m_lootLagoonRequirements = [.. requirements ?? []];
        m_lootLagoonRewards = [.. rewards ?? []];
        m_lootLagoonLastDetailsUpdateTime = lastDetailsUpdateTime;
    }

    public void SetLootLagoonLastStartTime(long time) => m_lootLagoonLastStartTime = time;

    /// <summary>Starts a session. If one is already open, nothing changes.</summary>
    public ActivityErrorCode StartLootLagoonSession(int activityTID)
    {
        if (GetActivityData(activityTID) is not { } record)
            return ActivityErrorCode.InvalidActivity;
        if (m_lootLagoonSessionOpen)
            return ActivityErrorCode.ActivitySessionAlreadyOpen;
        record.ResetProgress();
        m_lootLagoonSessionOpen = true;
        m_lootLagoonDefeatedGoblinIndexes.Clear();
        return ActivityErrorCode.None;
    }

    public void EndLootLagoonSession() => m_lootLagoonSessionOpen = false;

    public void LootLagoonGoblinDefeated(int index)
    {
        if (index >= 0 && !m_lootLagoonDefeatedGoblinIndexes.Contains(index))
            m_lootLagoonDefeatedGoblinIndexes.Add(index);
    }

    public void SetTwilightHallsHeroes(IEnumerable<int>? heroes) => m_twilightHallsHeroes = [.. heroes ?? []];

    /// <inheritdoc cref="StartLootLagoonSession"/>
    public ActivityErrorCode StartTwilightHallsSession(int activityTID, long startTime, int difficulty)
    {
        if (GetActivityData(activityTID) is not { } record)
            return ActivityErrorCode.InvalidActivity;
        if (m_twilightHallsSessionActive)
            return ActivityErrorCode.ActivitySessionAlreadyOpen;
        record.ResetProgress();
        m_twilightHallsSessionActive = true;
        m_twilightHallsSuccess = false;
        m_twilightHallsLastStartTime = startTime;
        m_currentTwilightHallsDifficulty = LastTwilightHallDifficulty = difficulty;
        m_twilightHallsHerosUsedBySkillChecks.Clear();
        return ActivityErrorCode.None;
    }

    public void EndTwilightHallsSession(bool success)
    {
        if (!m_twilightHallsSessionActive)
            return;
        m_twilightHallsSessionActive = false;
        m_twilightHallsSuccess = success;
        LastTwilightHallDifficulty = m_currentTwilightHallsDifficulty;
    }

    /// <summary>Has an effect only during a session.</summary>
    public void UpdateHighestCompletedTwilightHallsDifficulty(int difficulty)
    {
        if (difficulty >= 0 && m_twilightHallsSessionActive)
            m_highestCompletedTwilightHallsDifficulty = difficulty;
    }

    public bool IsTwilightHallsDifficultyLevelUnlocked(int level) => level <= m_highestCompletedTwilightHallsDifficulty + 1;

    public void TwilightHallsHeroSelected(int heroTID) => m_twilightHallsHerosUsedBySkillChecks.Add(heroTID);

    public bool HeroAlreadyUsedInTwilightHallsSkillCheck(int heroTID) =>
        heroTID != tid.NULL && m_twilightHallsHerosUsedBySkillChecks.Contains(heroTID);

    /// <summary>Returns the templates of all activities that are running, either by their schedule or because a developer has started them.</summary>
    public IReadOnlyList<T> GetActiveActivityTemplatesOfType<T>(GameSession gameSession) where T : ActivityTemplate =>
        [.. m_activitySaveData.Where(record => record.Active).Select(record => gameSession.Loader.LoadAsset<ActivityTemplate>(record.TID)).OfType<T>()];

    public bool ShouldSerializem_twilightHallsDifficulty() => m_twilightHallsDifficulty == -1;

    public bool ShouldSerializem_twilightHallsSuccess() => m_twilightHallsSuccess;

    public bool ShouldSerializem_twilightHallsHerosUsedBySkillChecks() => m_twilightHallsHerosUsedBySkillChecks.Count > 0;

    /// <summary>The record of one activity.</summary>
    [JsonConverter(typeof(ActivitySaveDataConverter))]
    public sealed class ActivitySaveData : IActivitySaveData
    {
        public int m_tid;
        public long m_endTime;
        public int m_progress;
        public int m_lastSeenProgress;

        /// <summary>The last level whose reward was claimed; -1 for none.</summary>
        public int m_lastRewardIndex = -1;
        public CSRActivityOverrideState m_csrOverrideState;
        public ActivityFlags m_flags;

        public int TID => m_tid;
        public long EndTime => m_endTime;
        public int Progress => m_progress;
        public int LastSeenProgress => m_lastSeenProgress;
        public int LastRewardIndex => m_lastRewardIndex;
        public CSRActivityOverrideState CSROverrideState => m_csrOverrideState;

        public bool Active { get => GetActivityFlag(ActivityFlags.Active); set => SetActivityFlag(ActivityFlags.Active, value); }
        public bool HasEndedBefore { get => GetActivityFlag(ActivityFlags.HasEnded); set => SetActivityFlag(ActivityFlags.HasEnded, value); }
        public bool Completed { get => GetActivityFlag(ActivityFlags.Completed); set => SetActivityFlag(ActivityFlags.Completed, value); }
        public bool IntroSeen { get => GetActivityFlag(ActivityFlags.IntroSeen); set => SetActivityFlag(ActivityFlags.IntroSeen, value); }

        public bool GetActivityFlag(ActivityFlags flag) => m_flags.HasFlag(flag);

        public void SetActivityFlag(ActivityFlags flag, bool value) => m_flags = value ? m_flags | flag : m_flags & ~flag;

        /// <summary>Resets the progress for a new period, or for a new session within one.</summary>
        public void ResetProgress()
        {
            m_progress = 0;
            m_lastSeenProgress = 0;
            m_lastRewardIndex = -1;
            Completed = false;
        }
    }
}

[Flags]
public enum ActivityFlags { None = 0, Active = 1, HasEnded = 2, Completed = 4, IntroSeen = 8 }

/// <summary>How developers have overridden an activity's schedule for one player.</summary>
public enum CSRActivityOverrideState { None, ForceOn, ForceOff }
