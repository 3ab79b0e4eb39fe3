namespace MORV.Shared;

/// <summary>Lets the player revive one dead hero.</summary>
public sealed class ResurrectTileFunction : TileFunction;
