namespace MORV.Service;

/// <summary>How far the heroes of a team have come, and what they may own. All levels count from 0.</summary>
internal sealed record TeamPlan
{
    public int HeroLevel { get; init; }

    /// <summary>A hero may be this many levels behind, less one.</summary>
    public int LevelSpread { get; init; } = 1;

    public int HeroRank { get; init; }
    public int SkillLevel { get; init; }
    public int GearLevel { get; init; }
    public int DieLevel { get; init; }

    /// <summary>In percent: how many of their places hold something.</summary>
    public int EquippedShare { get; init; } = 100;

    public bool PassivesUnlocked { get; init; }

    // What they own has one of these.
    public List<int> GearDescriptorTIDs { get; init; } = [];
    public List<int> DieDescriptorTIDs { get; init; } = [];
}
