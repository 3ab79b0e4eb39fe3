namespace MORV.Shared;

/// <summary>The visit to the lagoon is over: its last screen opens.</summary>
public sealed record ShowLootLagoonCompleteUIAction : BoardAction;

/// <summary>A goblin has fallen: its goods fly off, and those of the others are worth more.</summary>
public sealed record SpotlightLootLagoonGoblinsAction : BoardAction;

/// <summary>The camera goes to where a goblin sits.</summary>
/// <param name="NodeName">A place that the board's layout names.</param>
public sealed record PanToLootLagoonGoblinAction(string NodeName) : BoardAction;
