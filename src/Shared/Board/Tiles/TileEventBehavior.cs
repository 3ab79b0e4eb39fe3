namespace MORV.Shared;

/// <summary>An extra rule of a tile that keeps a saved record of its own.</summary>
public abstract class TileEventBehavior : PolymorphicListEntry
{
    /// <summary>Finds the behaviour's record for the tile, or makes one, and registers the behaviour.</summary>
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

    /// <summary>The pass or the landing that the behaviour registered for.</summary>
    public abstract void OnTileEvent(EventParticipant participant, TileInstance tile);

    public abstract void OnTileResolved(TileEventBehaviorSaveData saveData);

    public virtual bool IsBehaviourValid() => true;

    protected virtual TileEventBehaviorSaveData? CreatePersistData(TileInstance tile, int behaviorIndex) => null;

    /// <summary>Is this saved record of the behaviour's kind?</summary>
    protected abstract bool Validate(TileEventBehaviorSaveData saveData);

    protected abstract void OnInit(TileInstance tile, TileEventBehaviorSaveData? saveData);
}

public sealed class TileEventBehaviorList : PolymorphicListBase<TileEventBehavior>;

/// <summary>What one behaviour of one tile remembers.</summary>
[Tagged]
public abstract class TileEventBehaviorSaveData
{
    public int m_tileIndex;
    public int m_behaviorIndex;

    public int TileIndex => m_tileIndex;
    public int BehaviorIndex => m_behaviorIndex;
}
