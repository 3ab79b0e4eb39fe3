namespace MORV.Shared;

/// <summary>Shuts the stash.</summary>
public sealed class StashRewardRollsCompleteRequestMessage : BoardTurnRequestMessage;

public sealed class StashRewardRollsCompleteResponseMessage : BoardResponseMessage
{
    protected override void ContinueTurn(AnsweredBoard board) => board.State.ApplyStashRollsComplete(BoardMods, board.Game);
}
