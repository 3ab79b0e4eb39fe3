namespace MORV.Shared;

/// <summary>Asks for a board's state; a board that was never entered is laid out.</summary>
public sealed class LoadNewBoardRequestMessage : BoardRequestMessage;

public sealed class LoadNewBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? NewBoardData { get; set; }

    protected override GameBoardStateSaveData? State => NewBoardData;
}
