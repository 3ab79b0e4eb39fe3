namespace MORV.Shared;

/// <summary>A teleporter. Landing only records its use: the token moves once the service answers with a <see cref="TeleportState"/>.</summary>
public sealed class TeleportTileFunction : TileFunction
{
    public int m_destinationTileIndex;

    /// <summary>The name of the destination, for the question whether to use the teleporter.</summary>
    public LocalizationText? m_destinationText;

    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        if (tile.Board.FindTileByIndex(m_destinationTileIndex) is null)
            return true;

        if (participant.GetDataByType<DenyTeleportEventData>() is { DenyTeleport: true })
            tile.Board.MoveInfo?.DenyTeleport();
        else
            tile.Board.MoveInfo?.TeleportToTile(m_destinationTileIndex);
        return true;
    }
}
