namespace MORV.Shared;

/// <summary>The board on which a rule runs, and the board game, if there is one.</summary>
public sealed class BoardInstanceEventData(BoardInstance board) : EventData
{
    public BoardInstanceEventData(BoardGameInstance game) : this(game.CurrentBoardInstance) => GameInstance = game;

    public BoardGameInstance? GameInstance { get; }
    public BoardInstance CurrentBoardInstance => board;
    [PublicAPI] public BoardTokenInstance? PlayerToken => GameInstance?.PlayerToken;
}

/// <summary>The board on which a currency is consumed.</summary>
public sealed class BoardTIDEventData(int boardTID) : EventData
{
    public int BoardTID => boardTID;
}

/// <summary>The tile that a rule is tested for.</summary>
public sealed class BoardTileEventData(TileInstance tile) : EventData
{
    public TileInstance Tile => tile;
}

public static class BoardParticipantExtensions
{
    /// <summary>Returns the board game, for rules that run only in one.</summary>
    public static BoardGameInstance GetBoardGame(this EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.GameInstance
        ?? throw new ArgumentException("The participant has no board game.", nameof(participant));
}
