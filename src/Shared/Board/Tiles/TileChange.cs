namespace MORV.Shared;

/// <summary>An edit of a tile's saved state, decided by the service.</summary>
[Tagged]
public interface ITileChange
{
    /// <param name="board">Null changes the saved state alone.</param>
    void Apply(BoardInstance? board, GameBoardStateSaveData boardState);
}

/// <summary>A change of the tile's record of one kind.</summary>
public abstract class TileChange<T> : ITileChange where T : TileSaveData
{
    public int TileIndex { get; init; } = -1;

    protected abstract bool CreateOnFirstUpdate { get; }

    public void Apply(BoardInstance? board, GameBoardStateSaveData boardState)
    {
        var tile = board?.FindTileByIndex(TileIndex);
        if (board is not null && tile is null)
            return;

        if (CreateOnFirstUpdate)
            boardState.AddTileSaveData(CreateSaveData());
        if (boardState.GetTileSaveData<T>(TileIndex) is { } record)
            OnApply(tile, record);
    }

    protected abstract T CreateSaveData();

    protected abstract void OnApply(TileInstance? tile, T tileSaveData);
}

/// <summary>A tiered tile was hit.</summary>
public sealed class HitCountTileChange : TileChange<TieredTileSaveData>
{
    public int HitCount { get; init; }

    /// <summary>Of the pass that hit the tile; None for a landing.</summary>
    public TileLocalDirection Direction { get; init; }

    protected override bool CreateOnFirstUpdate => true;

    protected override TieredTileSaveData CreateSaveData() => new() { m_tileIndex = TileIndex };

    protected override void OnApply(TileInstance? tile, TieredTileSaveData tileSaveData)
    {
        if (tile is not null)
        {
            if (tile.Function is not TieredTileFunction tiered)
                return;
            tiered.UpdateHitCount(tile, HitCount, Direction);
        }

        tileSaveData.m_hitCount = HitCount;
    }
}

/// <summary>The tile changes that one answer brings.</summary>
public sealed class TileChangeEventData : EventData
{
    private readonly List<ITileChange> m_tileChanges = [];

    public IReadOnlyList<ITileChange> TileChanges => m_tileChanges;

    public void AddTileChange(ITileChange change) => m_tileChanges.Add(change);

    public void Apply(BoardInstance? board, GameBoardStateSaveData boardState)
    {
        foreach (var change in m_tileChanges)
            change.Apply(board, boardState);
    }
}

/// <summary>How what the landing tile asked for came out.</summary>
public enum TileResolutionStatus { Unresolved, Failure, Success }

public static class TileResolutionStatusExtensions
{
    public static bool HasResolution(this TileResolutionStatus status) => status != TileResolutionStatus.Unresolved;

    public static TileResolutionStatus ToTileResolutionStatus(this bool hasSucceeded) =>
        hasSucceeded ? TileResolutionStatus.Success : TileResolutionStatus.Failure;
}
