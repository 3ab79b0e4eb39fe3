namespace MORV.Shared;

/// <summary>Offers the player a skill check of the halls.</summary>
public sealed record PresentTwilightHallsSkillCheckAction(TwilightHallsSkillCheckCardTemplate Card) : BoardAction;

/// <summary>Opens the final screen once the session in the halls is over.</summary>
public sealed record ShowTwilightHallsCompleteUIAction : BoardAction;
