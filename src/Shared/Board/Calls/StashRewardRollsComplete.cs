namespace MORV.Shared;

/// <summary>Shuts the stash.</summary>
public sealed class StashRewardRollsCompleteRequestMessage : BoardTurnRequestMessage;
