namespace MORV.Shared;

/// <summary>Opens the final screen once the session in the lagoon is over.</summary>
public sealed record ShowLootLagoonCompleteUIAction : BoardAction;

/// <summary>Shows that a goblin was defeated: its loot flies off, and that of the others gains value.</summary>
public sealed record SpotlightLootLagoonGoblinsAction : BoardAction;

/// <summary>Moves the camera to a goblin.</summary>
/// <param name="NodeName">A node in the board's layout.</param>
public sealed record PanToLootLagoonGoblinAction(string NodeName) : BoardAction;
