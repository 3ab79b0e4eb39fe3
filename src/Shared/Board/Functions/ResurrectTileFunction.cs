namespace MORV.Shared;

/// <summary>Lets the player stand one fallen hero up again.</summary>
public sealed class ResurrectTileFunction : TileFunction;
