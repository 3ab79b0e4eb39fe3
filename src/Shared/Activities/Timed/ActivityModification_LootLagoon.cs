namespace MORV.Shared;

/// <summary>Who may sail to the lagoon this time, and what each goblin carries.</summary>
public sealed record ActivityModification_UpdateLootLagoonDetails(
    int ActivityTID, List<int>? Requirements, List<SKUAmount>? Rewards, long LastUpdateTime) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        activities.m_lootLagoonRequirements = [.. Requirements ?? []];
        activities.m_lootLagoonRewards = [.. Rewards ?? []];
        activities.m_lootLagoonLastDetailsUpdateTime = LastUpdateTime;
    }
}

/// <summary>A session that is open already stays as it is.</summary>
public sealed record ActivityModification_StartLootLagoonSession(int ActivityTID) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.m_lootLagoonSessionOpen || activities.GetActivityData(ActivityTID) is not { } record)
            return;
        record.ResetProgress();
        activities.m_lootLagoonSessionOpen = true;
        activities.m_lootLagoonDefeatedGoblinIndexes.Clear();
    }
}

public sealed record ActivityModification_SetLootLagoonLastStartTime(int ActivityTID, long LastStartTime)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities) =>
        activities.m_lootLagoonLastStartTime = LastStartTime;
}

public sealed record ActivityModification_EndLootLagoonSession(int ActivityTID) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities) => activities.m_lootLagoonSessionOpen = false;
}

/// <summary>It comes from a battle, which need not know the activity.</summary>
public sealed record ActivityModification_LootLagoonGoblinDefeated(int ActivityTID, int Index) : ActivityModification(ActivityTID)
{
    public override bool IsValid => Index >= 0;

    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (!activities.m_lootLagoonDefeatedGoblinIndexes.Contains(Index))
            activities.m_lootLagoonDefeatedGoblinIndexes.Add(Index);
    }
}
