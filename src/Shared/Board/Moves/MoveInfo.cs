namespace MORV.Shared;

/// <summary>The record of one move. The service repeats the move and compares the results.</summary>
public sealed class MoveInfo
{
    private readonly List<TileIndexDirectionPair> m_passedTiles = [];

    /// <summary>All tiles that the token has entered, including the last one.</summary>
    public IReadOnlyList<TileIndexDirectionPair> PassedTiles => m_passedTiles;

    /// <summary>The tiles on which the token has landed. There are several if it was pushed on.</summary>
    public List<int> LandedOnTiles { get; init; } = [];

    /// <summary>The destinations of all teleports that were used.</summary>
    public List<int> TeleportTiles { get; init; } = [];

    /// <summary>Whether the player has declined the teleport of the tile where the token landed.</summary>
    public bool DenyTeleportActivation { get; private set; }

    public int FinalTile => LandedOnTiles.LastOrDefault(-1);

    public void PassTile(int tileIndex, TileLocalDirection direction) =>
        m_passedTiles.Add(new TileIndexDirectionPair { m_tileIndex = tileIndex, m_direction = direction });

    public void LandOnTile(int tileIndex) => LandedOnTiles.Add(tileIndex);

    public void TeleportToTile(int tileIndex) => TeleportTiles.Add(tileIndex);

    public void DenyTeleport() => DenyTeleportActivation = true;

    /// <returns>-1 if there was no teleport.</returns>
    public int GetLastLandedOnTeleportDestination() => TeleportTiles.SkipLast(DenyTeleportActivation ? 1 : 0).LastOrDefault(-1);

    public sealed record TileIndexDirectionPair
    {
        public int m_tileIndex;

        /// <summary>None if the token didn't leave its tile.</summary>
        public TileLocalDirection m_direction;

        public override string ToString() => $"({m_tileIndex}, {m_direction})";
    }
}
