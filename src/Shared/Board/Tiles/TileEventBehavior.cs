namespace MORV.Shared;

/// <summary>An additional rule for a tile, with its own saved record.</summary>
public abstract class TileEventBehavior : PolymorphicListEntry
{
    /// <summary>Loads or creates the record for the tile, and registers the behaviour.</summary>
    public void Init(TileInstance tile, int behaviorIndex)
    {
        var record = tile.GetTileEventBehaviorSaveData(behaviorIndex);
        if (record is null || !Validate(record))
        {
            tile.Board.SaveData.RemoveTileEventBehaviorSaveData(tile.TileIndex, behaviorIndex);
            record = CreatePersistData(tile, behaviorIndex);
            tile.Board.SaveData.AddTileEventBehaviorSaveData(record);
        }

        OnInit(tile, record);
    }

    /// <summary>Called when the token passes or lands, whichever the behaviour has registered for.</summary>
    public abstract void OnTileEvent(EventParticipant participant, TileInstance tile);

    public abstract void OnTileResolved(TileEventBehaviorSaveData saveData);

    public virtual bool IsBehaviourValid() => true;

    protected virtual TileEventBehaviorSaveData? CreatePersistData(TileInstance tile, int behaviorIndex) => null;

    /// <summary>Whether a saved record is of the right class for this behaviour.</summary>
    protected abstract bool Validate(TileEventBehaviorSaveData saveData);

    protected abstract void OnInit(TileInstance tile, TileEventBehaviorSaveData? saveData);
}

public sealed class TileEventBehaviorList : PolymorphicListBase<TileEventBehavior>;

/// <summary>The saved record of one behaviour of one tile.</summary>
[Tagged]
public abstract class TileEventBehaviorSaveData
{
    public int m_tileIndex;
    public int m_behaviorIndex;

    public int TileIndex => m_tileIndex;
    public int BehaviorIndex => m_behaviorIndex;
}
