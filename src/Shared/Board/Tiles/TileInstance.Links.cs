namespace MORV.Shared;

// Tokens move along links, not freely over the grid. Each side of a tile holds up to one link of each role.
public sealed partial class TileInstance
{
    // Where two sides hold a link of the same role, the side that was linked first counts.
    private readonly OrderedDictionary<TileCardinalDirection, TileInstance?[]> m_linkedTilesMap = [];

    public bool HasAnyLinks => m_linkedTilesMap.Count > 0;

    /// <summary>Does nothing where the tile's own policy refuses.</summary>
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

    /// <summary>For None, the tile itself.</summary>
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

    /// <summary>The neighbour on the grid, linked or not.</summary>
    public TileInstance? GetAdjacentTile(TileCardinalDirection cardinal) => Board.GetAdjacentTile(this, cardinal);

    /// <summary>Where a turnstile leads when nobody chooses; null for any other tile.</summary>
    public TileInstance? GetForcedTurnstileChoice() =>
        CurrentConnectionPolicy is TurnstileConnectionPolicy turnstile ? GetAdjacentTile(turnstile.MinDirection) : null;

    /// <summary>The sides by which the player may leave a turnstile; none for any other tile.</summary>
    public IEnumerable<TileCardinalDirection> GetTurnstileChoices()
    {
        if (CurrentConnectionPolicy is not TurnstileConnectionPolicy turnstile)
            return [];

        var sides = GameSession.GameSettings.m_allowAllTurnstileDirections
            ? TileCardinalDirectionUtils.ALL_DIRECTIONS
            : turnstile.m_turnstileDirections;
        return sides.ExpandDirections().Where(side => GetAdjacentTile(side) is not null);
    }

    /// <summary>The direction in which a walk goes on after it left this turnstile by that side.</summary>
    public TileLocalDirection GetDirectionAfterTurnstile(TileCardinalDirection side, TileLocalDirection moveDir)
    {
        if (!GameSession.GameSettings.m_allowAllTurnstileDirections || CurrentConnectionPolicy is not TurnstileConnectionPolicy turnstile)
            return moveDir;
        return turnstile.m_turnstileDirections.ContainsDirection(side) ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile;
    }
}
