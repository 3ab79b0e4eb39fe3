namespace MORV.Shared;

/// <summary>Requests the state of a board. If it has never been entered, it is set up first.</summary>
public sealed class LoadNewBoardRequestMessage : BoardRequestMessage;

public sealed class LoadNewBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? NewBoardData { get; set; }

    protected override GameBoardStateSaveData? State => NewBoardData;
}
