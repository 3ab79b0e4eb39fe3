namespace MORV.Shared;

/// <summary>The player's attempts and progress in the dungeons. Only the service updates the numbers.</summary>
public sealed class DungeonSaveDataContainer : CGSSaveData
{
    public List<DungeonGroupSaveData> m_dungeonGroups = [];

    /// <summary>When the attempts are next reset, in Unix seconds.</summary>
    public long m_resetTimeSeconds;

    /// <summary>Whether the player has seen the latest reset, by the name of the kind of dungeon.</summary>
    public Dictionary<string, bool> m_dungeonTypeResetSeen = [];

    public DungeonEncounterSaveData? m_currentEncounter;
    public int m_heroArenaAttemptsRemaining;
    public int m_heroArenaAttemptRefreshesPurchasedToday;
    public int m_bossBattleAttemptsRemaining;
    public int m_bossBattleAttemptRefreshesPurchasedToday;

    /// <summary>Whether a developer has opened all dungeons.</summary>
    public bool m_csrAreAllDungeonsEnabled;

    public override string PersistObjectName => "Dungeons";

    public IReadOnlyList<DungeonGroupSaveData> DungeonGroups => m_dungeonGroups;
    [JsonIgnore] public long DungeonsResetTimeSeconds { get => m_resetTimeSeconds; set => m_resetTimeSeconds = value; }
    public DateTime DungeonsResetTime => TimeHelpers.DateTimeForUnixSeconds(m_resetTimeSeconds);
    public DungeonEncounterSaveData? CurrentEncounter => m_currentEncounter;
    public int HeroArenaAttemptsRemaining => m_heroArenaAttemptsRemaining;
    public int HeroArenaAttemptRefreshesPurchasedToday => m_heroArenaAttemptRefreshesPurchasedToday;
    public int BossBattleAttemptsRemaining => m_bossBattleAttemptsRemaining;
    public int BossBattleAttemptRefreshesPurchasedToday => m_bossBattleAttemptRefreshesPurchasedToday;
    public bool CSRAreAllDungeonsEnabled => m_csrAreAllDungeonsEnabled;

    public override void EnsureValid()
    {
        m_dungeonGroups ??= [];
        m_dungeonTypeResetSeen ??= [];
    }

    /// <summary>Whether the player has seen the latest reset. A kind without an entry has nothing new.</summary>
    public bool DungeonResetSeen(string? dungeonType) =>
        string.IsNullOrEmpty(dungeonType) || m_dungeonTypeResetSeen.GetValueOrDefault(dungeonType, true);

    [PublicAPI]
    public void UpdateDungeonResetSeen(string? dungeonType, bool seen)
    {
        if (!string.IsNullOrEmpty(dungeonType))
            m_dungeonTypeResetSeen[dungeonType] = seen;
    }

    [PublicAPI]
    public void ClearDungeonResetSeen() => m_dungeonTypeResetSeen.Clear();

    public DungeonGroupSaveData? GetDungeonGroupSaveDataByGroupID(int groupID) =>
        m_dungeonGroups.Find(group => group?.GroupID == groupID);

    public DungeonGroupSaveData? GetDungeonGroupSaveData(DungeonTemplate? template) =>
        template is null ? null : GetDungeonGroupSaveDataByGroupID(template.GroupID);

    [PublicAPI]
    public void GetDungeons(List<DungeonGroupSaveData> list) => list.AddRange(m_dungeonGroups);

    /// <summary>Replaces the group's record.</summary>
    public void UpdateDungeon(DungeonGroupSaveData? group)
    {
        if (group is null)
            return;
        m_dungeonGroups.RemoveAll(held => held is null || held.GroupID == group.GroupID);
        m_dungeonGroups.Add(group);
    }

    // These return -1 if there is no record of the attempts.

    public int GetStandardAttemptsRemainingForDungeon(DungeonTemplate? template) =>
        template?.Type?.GetStandardAttemptsRemaining(template, this) ?? -1;

    public int GetBonusAttemptsRemainingForDungeon(DungeonTemplate? template) =>
        template?.Type?.GetBonusAttemptsRemaining(template, this) ?? -1;

    [PublicAPI]
    public int GetDungeonAttemptRefreshesPurchasedToday(DungeonTemplate? template) =>
        template?.Type?.GetAttemptRefreshesPurchasedToday(template, this) ?? -1;

    /// <summary>Returns the bought attempts if there are any, even on days when the dungeon is closed, otherwise those of the day.</summary>
    public int GetStandardOrBonusAttemptsRemainingForDungeon(DungeonTemplate? template, DateTime utcNow) =>
        template?.Type is null ? -1 : template.GetStandardOrBonusAttemptsRemaining(this, utcNow);

    public bool IsDungeonDifficultyLevelUnlocked(DungeonTemplate? template, int level) =>
        level <= (GetDungeonGroupSaveData(template)?.HighestUnlockedDifficultyLevel ?? 0);

    public bool IsDungeonDifficultyLevelAutoWinnable(DungeonTemplate? template, int level) =>
        GetDungeonGroupSaveData(template)?.IsDifficultyLevelAutoWinnable(level) == true;

    // These do nothing if the group has no record.

    [PublicAPI]
    public void UpdateGroupAttemptsRemaining(int groupID, int count) => GetDungeonGroupSaveDataByGroupID(groupID)?.SetAttemptsRemaining(count);

    [PublicAPI]
    public void UpdateGroupBonusAttemptsRemaining(int groupID, int count) =>
        GetDungeonGroupSaveDataByGroupID(groupID)?.SetBonusAttemptsRemaining(count);

    [PublicAPI]
    public void UpdateAttemptRefreshesPurchasedToday(int groupID, int count) =>
        GetDungeonGroupSaveDataByGroupID(groupID)?.SetAttemptRefreshesPurchasedToday(count);

    [PublicAPI]
    public void UpdateGroupHighestDifficultyIndex(int groupID, int difficultyIndex) =>
        GetDungeonGroupSaveDataByGroupID(groupID)?.SetHighestUnlockedDifficultyLevel(difficultyIndex);

    [PublicAPI]
    public void UpdateGroupSeen(int groupID, bool seen) => GetDungeonGroupSaveDataByGroupID(groupID)?.MarkGroupSeen(seen);

    [PublicAPI]
    public void UpdateGroupAutoWinnableLevels(int groupID, List<int>? levels) =>
        GetDungeonGroupSaveDataByGroupID(groupID)?.UpdateAutoWinnableDifficulty(levels);

    [PublicAPI]
    public void SetResetTimeSeconds(long resetTimeSeconds) => m_resetTimeSeconds = resetTimeSeconds;

    [PublicAPI]
    public void SetHeroArenaAttemptsRemaining(int count) => m_heroArenaAttemptsRemaining = count;

    [PublicAPI]
    public void SetHeroArenaAttemptRefreshesPurchasedToday(int count) => m_heroArenaAttemptRefreshesPurchasedToday = count;

    [PublicAPI]
    public void SetBossBattleAttemptsRemaining(int count) => m_bossBattleAttemptsRemaining = count;

    [PublicAPI]
    public void SetBossBattleAttemptRefreshesPurchasedToday(int count) => m_bossBattleAttemptRefreshesPurchasedToday = count;

    [PublicAPI]
    public void CSRSetAllDungeonsEnabled(bool enable) => m_csrAreAllDungeonsEnabled = enable;

    [PublicAPI]
    public void SetCurrentEncounter(DungeonEncounterSaveData? encounter) => m_currentEncounter = encounter;
}

/// <summary>The progress in a group of dungeons, which share their attempts.</summary>
public sealed class DungeonGroupSaveData(int groupID = 0)
{
    public int m_groupID = groupID;
    public int m_highestUnlockedDifficultyLevel;
    public int m_attemptsRemaining;
    public int m_attemptRefreshesPurchasedToday;

    /// <summary>The difficulty levels that can be won without a battle.</summary>
    public List<int> m_autoWinnableDifficultyLevels = [];

    public bool m_groupSeen;

    /// <summary>Attempts that were bought.</summary>
    public int m_bonusAttemptsRemaining;

    public int GroupID => m_groupID;
    public int HighestUnlockedDifficultyLevel => m_highestUnlockedDifficultyLevel;
    public int AttemptsRemaining => m_attemptsRemaining;
    public int AttemptRefreshesPurchasedToday => m_attemptRefreshesPurchasedToday;
    public IReadOnlyList<int> AutoWinnableDifficulties => m_autoWinnableDifficultyLevels;
    public bool GroupUnseen => !m_groupSeen;
    public int BonusAttemptsRemaining => m_bonusAttemptsRemaining;

    public bool ShouldSerializem_bonusAttemptsRemaining() => m_bonusAttemptsRemaining != 0;

    public void MarkGroupSeen(bool seen) => m_groupSeen = seen;

    public void SetAttemptsRemaining(int count) => m_attemptsRemaining = count;

    public void SetAttemptRefreshesPurchasedToday(int count) => m_attemptRefreshesPurchasedToday = count;

    public void SetHighestUnlockedDifficultyLevel(int difficultyIndex) => m_highestUnlockedDifficultyLevel = difficultyIndex;

    public void SetBonusAttemptsRemaining(int count) => m_bonusAttemptsRemaining = count;

    [PublicAPI]
    public void AttemptMade() => m_attemptsRemaining--;

    [PublicAPI]
    public void BonusAttemptMade() => m_bonusAttemptsRemaining--;

    [PublicAPI]
    public void AddAutoWinnableDifficulty(int difficultyIndex)
    {
        if (!IsDifficultyLevelAutoWinnable(difficultyIndex))
            m_autoWinnableDifficultyLevels.Add(difficultyIndex);
    }

    /// <param name="levels">Null for no change.</param>
    public void UpdateAutoWinnableDifficulty(List<int>? levels)
    {
        if (levels is not null)
            m_autoWinnableDifficultyLevels = [.. levels];
    }

    public bool IsDifficultyLevelAutoWinnable(int difficultyIndex) => m_autoWinnableDifficultyLevels.Contains(difficultyIndex);
}

/// <summary>The service's record of the dungeon battle that the player has entered.</summary>
public sealed class DungeonEncounterSaveData
{
    public string m_id = "";

    /// <summary>In Unix seconds; 0 for never.</summary>
    public long m_expireTime;

    // The service replays the battle from these, whatever has changed since.
    public int m_dungeonTID;
    public int m_difficultyIndex;
    public List<int> m_runes = [];
    public int m_seed;

    /// <summary>Whether it used up a bought attempt instead of a daily one.</summary>
    public bool m_tookBonusAttempt;

    public DungeonEncounterSaveData() { }

    public DungeonEncounterSaveData(string id, DateTime expiry)
    {
        m_id = id;
        m_expireTime = expiry.ToUnixSeconds();
    }

    public string ID => m_id;

    public bool HasExpired(DateTime utcNow) => m_expireTime != 0 && utcNow > TimeHelpers.DateTimeForUnixSeconds(m_expireTime);
}
