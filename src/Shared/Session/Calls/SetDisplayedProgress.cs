namespace MORV.Shared;

/// <summary>Notes which level and experience the player has been shown; -1 leaves a value as it is.</summary>
public sealed record SetPlayerDisplayLevelRequestMessage(int Level = -1, int XP = -1);

/// <summary>The same for the VIP level.</summary>
public sealed record SetDisplayedVipProgressRequestMessage(int Level = -1, int XP = -1);
