namespace MORV.Shared;

/// <summary>Repairs the stash on the home tile.</summary>
public sealed class CollectStashRequestMessage : BoardRequestMessage;

public sealed class CollectStashResponseMessage : BoardResponseMessage
{
    protected override void ApplyToBoard(AnsweredBoard board) => board.State.ClearForgeSabotage();
}
