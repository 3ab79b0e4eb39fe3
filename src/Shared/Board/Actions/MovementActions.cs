namespace MORV.Shared;

/// <summary>The dice of a throw fall, showing what the service rolled.</summary>
public sealed record PlayMovementDiceAction(DieRollOutcomeSet Outcomes, int Total) : BoardAction;

/// <summary>The token walks and lands.</summary>
/// <param name="TileCount">Negative: backwards. 0: it lands again where it stands.</param>
public sealed record BoardMoveAction(int TileCount, RollType RollType) : BoardAction;

/// <summary>The token follows a path without being asked anything, and lands.</summary>
/// <param name="Path">Begins with the tile that the token stands on.</param>
public sealed record FollowPathAction(IReadOnlyList<BoardInstance.PathStep> Path) : BoardAction;

/// <summary>One more step along a link, and a new landing.</summary>
public sealed record PushPlayerToTileAction(TileLocalDirection PushDir, int RolledAmount) : BoardAction;

/// <summary>The token is carried to a tile. It doesn't land there: the turn has already moved on.</summary>
public sealed record TeleportToTileAction(int TileIndex) : BoardAction;
