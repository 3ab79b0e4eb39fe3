namespace MORV.Shared;

/// <summary>Requests the currency refill for watching a video.</summary>
/// <param name="SessionID">Identifies the run of the game in which the video was watched.</param>
public sealed record VideoAdRestoreCurrencyRequestMessage(int CurrencyTID, string SessionID, bool WasSuccess);

/// <summary>Requests the additional rewards of a dungeon battle for watching a video.</summary>
/// <inheritdoc cref="VideoAdRestoreCurrencyRequestMessage"/>
public sealed record VideoAdCombatRewardsRequestMessage(int DungeonTID, string SessionID, bool WasSuccess);
