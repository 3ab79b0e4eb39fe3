namespace MORV.Shared;

/// <summary>A blockade, which stops every move on its tile until the tile has been resolved.</summary>
public sealed class BlockadeTileEventBehavior : TileEventBehavior
{
    public TileEventBehaviorDisplayType? m_displayType;

    public override void OnTileEvent(EventParticipant participant, TileInstance tile)
    {
        if (tile.GetSaveDataForTileEvent(this) is BlockadeTileEventBehaviorSaveData { Resolved: false })
            participant.GetBoardGame().Stage?.DropMoves();
    }

    public override void OnTileResolved(TileEventBehaviorSaveData saveData)
    {
        if (saveData is BlockadeTileEventBehaviorSaveData blockade)
            blockade.m_resolved = true;
    }

    public override bool IsBehaviourValid() => m_displayType?.IsDataValid() ?? true;

    protected override TileEventBehaviorSaveData CreatePersistData(TileInstance tile, int behaviorIndex) =>
        new BlockadeTileEventBehaviorSaveData { m_tileIndex = tile.TileIndex, m_behaviorIndex = behaviorIndex };

    protected override bool Validate(TileEventBehaviorSaveData saveData) => saveData is BlockadeTileEventBehaviorSaveData;

    protected override void OnInit(TileInstance tile, TileEventBehaviorSaveData? saveData) => tile.RegisterOnPassBehavior(this);
}

public sealed class BlockadeTileEventBehaviorSaveData : TileEventBehaviorSaveData
{
    public bool m_resolved;

    public bool Resolved => m_resolved;
}
