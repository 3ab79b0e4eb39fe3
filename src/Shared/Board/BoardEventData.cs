namespace MORV.Shared;

/// <summary>The board that a rule runs on, and the game around it if there is one.</summary>
public sealed class BoardInstanceEventData(BoardInstance board) : EventData
{
    public BoardInstanceEventData(BoardGameInstance game) : this(game.CurrentBoardInstance) => GameInstance = game;

    public BoardGameInstance? GameInstance { get; }
    public BoardInstance CurrentBoardInstance => board;
    public BoardTokenInstance? PlayerToken => GameInstance?.PlayerToken;
}

/// <summary>The board on which a throw is paid.</summary>
public sealed class BoardTIDEventData(int boardTID) : EventData
{
    public int BoardTID => boardTID;
}

/// <summary>The tile that a rule is asked about.</summary>
public sealed class BoardTileEventData(TileInstance tile) : EventData
{
    public TileInstance Tile => tile;
}

public static class BoardParticipantExtensions
{
    /// <summary>For rules that only ever run in a board game.</summary>
    public static BoardGameInstance GetBoardGame(this EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.GameInstance
        ?? throw new ArgumentException("The participant holds no board game.", nameof(participant));
}
