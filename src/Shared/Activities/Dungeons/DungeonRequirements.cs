namespace MORV.Shared;

/// <summary>Passes if the battle belongs to a dungeon.</summary>
public sealed class DungeonOwnerRequirement : Requirement
{
    /// <summary>The <see cref="DungeonTypeData.Name"/> of a kind; empty for any.</summary>
    public string m_dungeonType = "";

    public override bool ValidateRequirement(EventParticipant participant) => participant.GetDataByType<CombatPhaseInitInfo>() is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.GetDataByType<CombatPhaseInitInfo>() is { Owner: DungeonEncounterOwner, Dungeon: { } dungeon }
        && (string.IsNullOrEmpty(m_dungeonType) || dungeon.Type?.Name == m_dungeonType);
}

/// <summary>Compares the difficulty index of the dungeon's battle, which is -1 for other battles.</summary>
public sealed class DungeonDifficultyRequirement : EventDataRequirement<CombatPhaseInitInfo, int>
{
    protected override int? Measure(CombatPhaseInitInfo data) => data.DungeonDifficultyIndex;
}
