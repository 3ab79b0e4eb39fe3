namespace MORV.Shared;

/// <summary>Shows the dice of a movement roll, with the result that the service has rolled.</summary>
public sealed record PlayMovementDiceAction(DieRollOutcomeSet Outcomes, int Total) : BoardAction;

/// <summary>Moves the token along the path until it lands.</summary>
/// <param name="TileCount">If negative, it moves backwards. With 0, it lands again on the current tile.</param>
public sealed record BoardMoveAction(int TileCount, RollType RollType) : BoardAction;

/// <summary>Moves the token along a given path, without any choices, until it lands.</summary>
/// <param name="Path">Starts with the token's current tile.</param>
public sealed record FollowPathAction(IReadOnlyList<BoardInstance.PathStep> Path) : BoardAction;

/// <summary>Moves the token one more tile along a link, where it lands again.</summary>
public sealed record PushPlayerToTileAction(TileLocalDirection PushDir, int RolledAmount) : BoardAction;

/// <summary>Carries the token to a tile. It doesn't land there, because the turn has already continued.</summary>
public sealed record TeleportToTileAction(int TileIndex) : BoardAction;
