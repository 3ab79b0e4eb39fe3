namespace MORV.Shared;

/// <summary>Sets the heroes that the halls recommend.</summary>
public sealed record ActivityModification_UpdateTwilightHallsHeroes(int ActivityTID, List<int>? Heroes)
    : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyUpdateTwilightHallsHeroes(this);
}

public sealed record ActivityModification_StartTwilightHallsSession(int ActivityTID, long StartTime, int Difficulty)
    : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyStartTwilightHallsSession(this);
}

public sealed record ActivityModification_TwilightHallsSkillCheckHeroSelected(int ActivityTID, int SelectedHeroTID)
    : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyTwilightHallsHeroSelected(this);
}

public sealed record ActivityModification_EndTwilightHallsSession(int ActivityTID, bool Success) : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyEndTwilightHallsSession(this);
}

/// <summary>Raises the highest completed difficulty. Has an effect only during a session, so apply it before the session ends.</summary>
public sealed record ActivityModification_UpdateHighestTwilightHallsDifficulty(int ActivityTID, int DifficultyIndex)
    : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyUpdateHighestTwilightHallsDifficulty(this);
}
