namespace MORV.Client;

/// <summary>Owns the session and moves the game from phase to phase.</summary>
public sealed partial class GameManager;
