namespace MORV.Service;

/// <summary>Collects the hits on tiered tiles during a call. Nothing changes until the response is applied.</summary>
internal sealed class TierHits(BoardInstance board)
{
    private readonly Dictionary<TileInstance, int> m_hitCounts = [];
    private readonly Dictionary<int, int> m_stateIndices = [];

    /// <summary>Null when no tile was hit.</summary>
    public TileChangeEventData? Changes { get; private set; }

    public List<DynamicStateSaveData> DynamicStateChanges =>
        [.. m_stateIndices.Select(state => new DynamicStateSaveData { m_tid = state.Key, m_index = state.Value })];

    /// <summary>Counts a hit if the tile is tiered, reacts to this activation, and hasn't reached its last tier yet.</summary>
    public void Hit(TileInstance? tile, TieredTileFunction.ActivationType how, TileLocalDirection direction = TileLocalDirection.None)
    {
        if (tile?.Function is not TieredTileFunction tiered || tiered.m_tileActivation != how)
            return;

        var count = m_hitCounts.GetValueOrDefault(tile, tile.TieredTileHitCount);
        if (tiered.m_tiers.All(tier => tier.m_hitCount <= count))
            return;

        m_hitCounts[tile] = count + 1;
        (Changes ??= new())
            .AddTileChange(new HitCountTileChange { TileIndex = tile.TileIndex, HitCount = count + 1, Direction = direction });
        if (tiered.GetTierForHitCount(count + 1) is not { } reached || reached == tiered.GetTierForHitCount(count))
            return;

        foreach (var stateTID in reached.m_statesToAdvance)
            m_stateIndices[stateTID] =
                m_stateIndices.GetValueOrDefault(stateTID, board.SaveData.GetDynamicState(stateTID)?.m_index ?? 0) + 1;
        foreach (var tileIndex in reached.m_tilesToNotify)
            Hit(board.FindTileByIndex(tileIndex), TieredTileFunction.ActivationType.OnNotify);
    }
}
