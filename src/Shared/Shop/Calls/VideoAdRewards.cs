namespace MORV.Shared;

/// <summary>Asks for the refill that watching a video has earned.</summary>
/// <param name="SessionID">Names the run of the game in which it was watched.</param>
public sealed record VideoAdRestoreCurrencyRequestMessage(int CurrencyTID, string SessionID, bool WasSuccess);

/// <summary>Asks for the further share of a dungeon battle's rewards that watching a video has earned.</summary>
/// <inheritdoc cref="VideoAdRestoreCurrencyRequestMessage"/>
public sealed record VideoAdCombatRewardsRequestMessage(int DungeonTID, string SessionID, bool WasSuccess);
