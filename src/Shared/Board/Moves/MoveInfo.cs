namespace MORV.Shared;

/// <summary>What the token did in one move. The service walks the move again and compares.</summary>
public sealed class MoveInfo
{
    private readonly List<TileIndexDirectionPair> m_passedTiles = [];

    /// <summary>Every tile stepped onto, the last one included.</summary>
    public IReadOnlyList<TileIndexDirectionPair> PassedTiles => m_passedTiles;

    /// <summary>More than one when a landing pushed the token on.</summary>
    public List<int> LandedOnTiles { get; init; } = [];

    /// <summary>The destinations of the teleports taken.</summary>
    public List<int> TeleportTiles { get; init; } = [];

    /// <summary>The player declined the teleport of the landing tile.</summary>
    public bool DenyTeleportActivation { get; private set; }

    public int FinalTile => LandedOnTiles.LastOrDefault(-1);

    public void PassTile(int tileIndex, TileLocalDirection direction) =>
        m_passedTiles.Add(new TileIndexDirectionPair { m_tileIndex = tileIndex, m_direction = direction });

    public void LandOnTile(int tileIndex) => LandedOnTiles.Add(tileIndex);

    public void TeleportToTile(int tileIndex) => TeleportTiles.Add(tileIndex);

    public void DenyTeleport() => DenyTeleportActivation = true;

    /// <returns>-1 when there was none.</returns>
    public int GetLastLandedOnTeleportDestination() => TeleportTiles.SkipLast(DenyTeleportActivation ? 1 : 0).LastOrDefault(-1);

    public sealed record TileIndexDirectionPair
    {
        public int m_tileIndex;

        /// <summary>None for a move in place.</summary>
        public TileLocalDirection m_direction;

        public override string ToString() => $"({m_tileIndex}, {m_direction})";
    }
}
