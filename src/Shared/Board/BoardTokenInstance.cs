namespace MORV.Shared;

/// <summary>The player's piece.</summary>
public sealed class BoardTokenInstance
{
    /// <summary>How the piece hops on the screen.</summary>
    public enum MovementType { Normal, FinalStep, InPlace, Teleport }

    /// <summary>Null until the board is laid out.</summary>
    public TileInstance? CurrentTile { get; private set; }

    public void MoveToTile(TileInstance tile) => CurrentTile = tile;
}
