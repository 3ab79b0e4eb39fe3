namespace MORV.Shared;

/// <summary>The battle in question belongs to a dungeon.</summary>
public sealed class DungeonOwnerRequirement : Requirement
{
    /// <summary>The <see cref="DungeonTypeData.Name"/> of a kind; empty: any.</summary>
    public string m_dungeonType = "";

    public override bool ValidateRequirement(EventParticipant participant) => participant.GetDataByType<CombatPhaseInitInfo>() is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.GetDataByType<CombatPhaseInitInfo>() is { Owner: DungeonEncounterOwner, Dungeon: { } dungeon }
        && (string.IsNullOrEmpty(m_dungeonType) || dungeon.m_type?.Name == m_dungeonType);
}

/// <summary>The difficulty index of the dungeon's battle; -1 for other battles.</summary>
public sealed class DungeonDifficultyRequirement : EventDataRequirement<CombatPhaseInitInfo, int>
{
    protected override int? Measure(CombatPhaseInitInfo data) => data.DungeonDifficultyIndex;
}
