namespace MORV.Shared;

/// <summary>All that is known about one player, and the context that rules run in.</summary>
public sealed partial class GameSession;
