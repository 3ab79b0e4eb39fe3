namespace MORV.Shared;

/// <summary>Moves the token a fixed number of tiles.</summary>
public sealed class AdvancePlayerBoardResult : BoardResult
{
    /// <summary>If negative, the token moves backwards. With 0, its current tile acts again.</summary>
    private readonly int m_tileCount;

    public int TileCount => m_tileCount;

    public override bool CanBeUsed(BoardGameInstance game) =>
        m_tileCount == 0 ? game.PlayerToken.CurrentTile?.Function is not null : GetTilesAhead(game).Count > 0;

    public override int? GetMoveAmount(BoardGameInstance game) => m_tileCount;

    public override void GetDisplayInfo(BoardGameInstance game, ICollection<DisplayInfo> outList) =>
        outList.Add(new TileHighlightDisplayInfo(GetTilesAhead(game)));

    public override BoardAction CreateBoardAction(BoardGameInstance game) => new BoardMoveAction(m_tileCount, RollType.InventoryCard);

    private List<int> GetTilesAhead(BoardGameInstance game)
    {
        var direction = m_tileCount < 0 ? TileLocalDirection.PreviousTile : TileLocalDirection.NextTile;
        return UpToBlockade(TileWalker.WalkTiles(game.PlayerToken.CurrentTile, Math.Abs(m_tileCount), direction)
            .OfType<TileWalker.WalkStep_Tile>()
            .Select(step => step.Tile));
    }
}
