namespace MORV.Service;

/// <summary>How far the heroes of a team have been raised, and which items they may own. All levels count from 0.</summary>
internal sealed record TeamPlan
{
    public int HeroLevel { get; init; }

    /// <summary>How many different levels the heroes can have, from <see cref="HeroLevel"/> downwards.</summary>
    public int LevelSpread { get; init; } = 1;

    public int HeroRank { get; init; }
    public int SkillLevel { get; init; }
    public int GearLevel { get; init; }
    public int DieLevel { get; init; }

    /// <summary>How many percent of their slots are filled.</summary>
    public int EquippedShare { get; init; } = 100;

    public bool PassivesUnlocked { get; init; }

    // Each of their items has one of these descriptors.
    public IReadOnlyList<int> GearDescriptorTIDs { get; init; } = [];
    public IReadOnlyList<int> DieDescriptorTIDs { get; init; } = [];
}
