namespace MORV.Shared;

/// <summary>A trial of the halls is offered.</summary>
public sealed record PresentTwilightHallsSkillCheckAction(TwilightHallsSkillCheckCardTemplate Card) : BoardAction;

/// <summary>The walk through the halls is over: its last screen opens.</summary>
public sealed record ShowTwilightHallsCompleteUIAction : BoardAction;
