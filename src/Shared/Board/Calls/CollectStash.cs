namespace MORV.Shared;

/// <summary>On the home tile: mends what was broken in the stash.</summary>
public sealed class CollectStashRequestMessage : BoardRequestMessage;

public sealed class CollectStashResponseMessage : BoardResponseMessage
{
    protected override void ApplyToBoard(AnsweredBoard board) => board.State.ClearForgeSabotage();
}
