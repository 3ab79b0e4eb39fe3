namespace MORV.Shared;

/// <summary>Moves the token to the next tile with a certain descriptor.</summary>
public sealed class AdvancePlayerToTileTypeBoardResult : BoardResult
{
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_tileDescriptorTID;

    /// <summary>Tiles that also have this descriptor are preferred.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_optionalPriorityTileDescriptorTID;

    public bool m_followMatchingTeleporters;

    public override bool CanBeUsed(BoardGameInstance game) => FindPath(game) is not null;

    public override int? GetMoveAmount(BoardGameInstance game) =>
        FindPath(game)?.Skip(1).Count(step => step.Action == BoardInstance.PathStep.MoveAction.Move);

    public override void GetDisplayInfo(BoardGameInstance game, ICollection<DisplayInfo> outList)
    {
        // The next tile isn't highlighted, because nothing lies between it and the token.
        if (FindPath(game) is { Count: > 2 } path)
            outList.Add(new TileHighlightDisplayInfo(
                UpToBlockade(path.Skip(1).Select(step => game.CurrentBoardInstance.FindTileByIndex(step.TileIndex)))));
    }

    public override BoardAction? CreateBoardAction(BoardGameInstance game) =>
        FindPath(game) is { } path ? new FollowPathAction(path) : null;

    private IReadOnlyList<BoardInstance.PathStep>? FindPath(BoardGameInstance game) =>
        game.PlayerToken.CurrentTile is { } start
            ? start.Board.FindPathToTileType(m_tileDescriptorTID, start, m_optionalPriorityTileDescriptorTID, m_followMatchingTeleporters)
            : null;
}
