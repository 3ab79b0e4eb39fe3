namespace MORV.Shared;

// Tokens move along links, not freely over the grid. Each side of a tile can have one link of each type.
public sealed partial class TileInstance
{
    // If two sides have a link of the same type, the one that was linked first is used.
    private readonly OrderedDictionary<TileCardinalDirection, TileInstance?[]> m_linkedTilesMap = [];

    public bool HasAnyLinks => m_linkedTilesMap.Count > 0;

    /// <summary>Links a tile on one side. Does nothing if this tile's policy refuses the link.</summary>
    public void ConnectTile(TileCardinalDirection cardinal, TileLocalDirection local, TileInstance tile)
    {
        if (cardinal == TileCardinalDirection.None || local == TileLocalDirection.None
            || CurrentConnectionPolicy?.CanMakeConnection(cardinal, local) != true)
            return;

        m_linkedTilesMap.TryAdd(cardinal, new TileInstance?[TileLocalDirectionUtils.DirectionCount]);
        m_linkedTilesMap[cardinal][(int)local] = tile;
    }

    public void ClearLinkedTiles() => m_linkedTilesMap.Clear();

    public bool HasLink(TileCardinalDirection cardinal) => m_linkedTilesMap.ContainsKey(cardinal);

    /// <summary>Returns the tile at the end of a link. For None, this is the tile itself.</summary>
    public TileInstance? GetLinkedTile(TileLocalDirection local) =>
        local == TileLocalDirection.None ? this : m_linkedTilesMap.GetValueOrDefault(GetCardinalDirectionForLink(local))?[(int)local];

    public TileCardinalDirection GetCardinalDirectionForLink(TileLocalDirection local)
    {
        foreach (var (cardinal, links) in m_linkedTilesMap)
        {
            if (local != TileLocalDirection.None && links[(int)local] is not null)
                return cardinal;
        }

        return TileCardinalDirection.None;
    }

    /// <summary>Returns the neighbour on the grid, whether it is linked or not.</summary>
    public TileInstance? GetAdjacentTile(TileCardinalDirection cardinal) => Board.GetAdjacentTile(this, cardinal);

    /// <summary>Returns the exit of a turnstile that is used if nobody chooses, or null if this isn't a turnstile.</summary>
    public TileInstance? GetForcedTurnstileChoice() =>
        CurrentConnectionPolicy is TurnstileConnectionPolicy turnstile ? GetAdjacentTile(turnstile.MinDirection) : null;

    /// <summary>Returns the sides through which the player can leave a turnstile, or none if this isn't one.</summary>
    public IEnumerable<TileCardinalDirection> GetTurnstileChoices()
    {
        if (CurrentConnectionPolicy is not TurnstileConnectionPolicy turnstile)
            return [];

        var sides = GameSession.GameSettings.AllowAllTurnstileDirections
            ? TileCardinalDirectionUtils.ALL_DIRECTIONS
            : turnstile.TurnstileDirections;
        return sides.ExpandDirections().Where(side => GetAdjacentTile(side) is not null);
    }

    /// <summary>Returns the direction in which a move continues after it has left this turnstile on a certain side.</summary>
    public TileLocalDirection GetDirectionAfterTurnstile(TileCardinalDirection side, TileLocalDirection moveDir)
    {
        if (!GameSession.GameSettings.AllowAllTurnstileDirections || CurrentConnectionPolicy is not TurnstileConnectionPolicy turnstile)
            return moveDir;
        return turnstile.TurnstileDirections.ContainsDirection(side) ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile;
    }
}
