namespace MORV.Shared;

/// <summary>The player's token on the board.</summary>
public sealed class BoardTokenInstance
{
    /// <summary>How the token's move is animated.</summary>
    public enum MovementType { Normal, FinalStep, InPlace, Teleport }

    /// <summary>Null until the board is laid out.</summary>
    public TileInstance? CurrentTile { get; private set; }

    public void MoveToTile(TileInstance tile) => CurrentTile = tile;
}
