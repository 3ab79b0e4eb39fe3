namespace MORV.Shared;

/// <summary>Sets the lagoon's party requirements and the loot of each goblin.</summary>
public sealed record ActivityModification_UpdateLootLagoonDetails(
    int ActivityTID, List<int>? Requirements, List<SKUAmount>? Rewards, long LastUpdateTime) : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyUpdateLootLagoonDetails(this);
}

public sealed record ActivityModification_StartLootLagoonSession(int ActivityTID) : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyStartLootLagoonSession(this);
}

public sealed record ActivityModification_SetLootLagoonLastStartTime(int ActivityTID, long LastStartTime)
    : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplySetLootLagoonLastStartTime(this);
}

public sealed record ActivityModification_EndLootLagoonSession(int ActivityTID) : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyEndLootLagoonSession(this);
}

/// <summary>Counts a defeated goblin. Always valid, because the battle that sends it may not know the activity.</summary>
public sealed record ActivityModification_LootLagoonGoblinDefeated(int ActivityTID, int Index) : MORVActivityModification(ActivityTID)
{
    public override bool IsValid => true;

    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyLootLagoonGoblinDefeated(this);
}
