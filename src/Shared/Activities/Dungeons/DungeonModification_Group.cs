namespace MORV.Shared;

/// <summary>A change to one group of dungeons. If the group has no record, nothing happens.</summary>
public abstract record DungeonModification_Group(int GroupID) : DungeonModification
{
    public sealed override void ApplyModification(DungeonSaveDataContainer dungeons)
    {
        if (dungeons.GetDungeonGroupSaveDataByGroupID(GroupID) is { } group)
            Change(group);
    }

    protected abstract void Change(DungeonGroupSaveData group);
}

/// <param name="AutoWinnableLevels">Null for no change.</param>
public sealed record DungeonModification_AutoWinnableDifficulty(int GroupID, List<int>? AutoWinnableLevels)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) =>
        group.m_autoWinnableDifficultyLevels = [.. AutoWinnableLevels ?? group.m_autoWinnableDifficultyLevels];
}

public sealed record DungeonModification_GroupAttemptRefreshes(int GroupID, int RefreshesMade)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) => group.m_attemptRefreshesPurchasedToday = RefreshesMade;
}

public sealed record DungeonModification_GroupAttemptsRemaining(int GroupID, int AttemptCount)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) => group.m_attemptsRemaining = AttemptCount;
}

public sealed record DungeonModification_GroupBonusAttemptsRemaining(int GroupID, int Amount)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) => group.m_bonusAttemptsRemaining = Amount;
}

public sealed record DungeonModification_GroupSeen(int GroupID, bool ResetSeen)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) => group.m_groupSeen = ResetSeen;
}

public sealed record DungeonModification_HighestUnlockedDifficulty(int GroupID, int DifficultyLevel)
    : DungeonModification_Group(GroupID)
{
    protected override void Change(DungeonGroupSaveData group) => group.m_highestUnlockedDifficultyLevel = DifficultyLevel;
}
