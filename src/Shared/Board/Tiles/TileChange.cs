namespace MORV.Shared;

/// <summary>A change to the saved state of a tile. Only the service decides on these.</summary>
[Tagged]
public interface ITileChange
{
    /// <param name="board">If null, only the saved state is changed.</param>
    void Apply(BoardInstance? board, GameBoardStateSaveData boardState);
}

/// <summary>A change to one class of a tile's records.</summary>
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

/// <summary>Sets the hit count of a tiered tile.</summary>
public sealed class HitCountTileChange : TileChange<TieredTileSaveData>
{
    public int HitCount { get; init; }

    /// <summary>The direction in which the token passed the tile; None if it landed there.</summary>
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

/// <summary>All tile changes in one answer.</summary>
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

/// <summary>Whether the player has succeeded at what the landing tile required.</summary>
public enum TileResolutionStatus { Unresolved, Failure, Success }

public static class TileResolutionStatusExtensions
{
    public static bool HasResolution(this TileResolutionStatus status) => status != TileResolutionStatus.Unresolved;

    public static TileResolutionStatus ToTileResolutionStatus(this bool hasSucceeded) =>
        hasSucceeded ? TileResolutionStatus.Success : TileResolutionStatus.Failure;
}
