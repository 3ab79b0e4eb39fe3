namespace MORV.Shared;

/// <summary>The player's attempts and progress in the dungeons.</summary>
public sealed class DungeonSaveDataContainer : CGSSaveData
{
    public List<DungeonGroupSaveData> m_dungeonGroups = [];

    /// <summary>The next reset of the attempts, in Unix seconds.</summary>
    public long m_resetTimeSeconds;

    /// <summary>By the name of a kind of dungeon: whether the player has seen its latest reset.</summary>
    public Dictionary<string, bool> m_dungeonTypeResetSeen = [];

    public DungeonEncounterSaveData? m_currentEncounter;
    public int m_heroArenaAttemptsRemaining;
    public int m_heroArenaAttemptRefreshesPurchasedToday;
    public int m_bossBattleAttemptsRemaining;
    public int m_bossBattleAttemptRefreshesPurchasedToday;
    public bool m_csrAreAllDungeonsEnabled;

    public override string PersistObjectName => "Dungeons";

    /// <summary>A kind that has no entry has nothing new.</summary>
    public bool DungeonResetSeen(string? dungeonType) => dungeonType is null || m_dungeonTypeResetSeen.GetValueOrDefault(dungeonType, true);

    public DungeonGroupSaveData? GetDungeonGroupSaveDataByGroupID(int groupID) =>
        m_dungeonGroups.Find(group => group.m_groupID == groupID);
}

/// <summary>Dungeons that share their attempts.</summary>
public sealed class DungeonGroupSaveData
{
    public int m_groupID;
    public int m_highestUnlockedDifficultyLevel;
    public int m_attemptsRemaining;
    public int m_attemptRefreshesPurchasedToday;
    public List<int> m_autoWinnableDifficultyLevels = [];
    public bool m_groupSeen;
    public int m_bonusAttemptsRemaining;

    public bool GroupUnseen => !m_groupSeen;

    public bool ShouldSerializem_bonusAttemptsRemaining() => m_bonusAttemptsRemaining != 0;
}

/// <summary>The dungeon fight that the player has entered.</summary>
public sealed class DungeonEncounterSaveData
{
    public string m_id = "";

    /// <summary>In Unix seconds.</summary>
    public long m_expireTime;
}
