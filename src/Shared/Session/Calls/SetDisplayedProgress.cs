namespace MORV.Shared;

/// <summary>Stores which level and experience the player has already been shown; -1 for no change.</summary>
public sealed record SetPlayerDisplayLevelRequestMessage(int Level = -1, int XP = -1);

/// <summary>Stores which VIP level and experience the player has already been shown; -1 for no change.</summary>
public sealed record SetDisplayedVipProgressRequestMessage(int Level = -1, int XP = -1);
