namespace MORV.Shared;

/// <summary>Moves the token to the next tile of a kind.</summary>
public sealed class AdvancePlayerToTileTypeBoardResult : BoardResult
{
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_tileDescriptorTID;

    /// <summary>A tile that also has this one is preferred.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_optionalPriorityTileDescriptorTID;

    public bool m_followMatchingTeleporters;

    public override bool CanBeUsed(BoardGameInstance game) => FindPath(game) is not null;

    public override int? GetMoveAmount(BoardGameInstance game) =>
        FindPath(game)?.Skip(1).Count(step => step.Action == BoardInstance.PathStep.MoveAction.Move);

    public override void GetDisplayInfo(BoardGameInstance game, ICollection<DisplayInfo> outList)
    {
        if (FindPath(game) is { Count: > 1 } path)
            outList.Add(new TileHighlightDisplayInfo(
                UpToBlockade(path.Skip(1).Select(step => game.CurrentBoardInstance.FindTileByIndex(step.TileIndex)))));
    }

    public override BoardAction? CreateBoardAction(BoardGameInstance game) =>
        FindPath(game) is { } path ? new FollowPathAction(path) : null;

    // No card takes the token off a gate that is still shut.
    private IReadOnlyList<BoardInstance.PathStep>? FindPath(BoardGameInstance game) =>
        game.PlayerToken.CurrentTile is { HasActiveBlockade: false } start
            ? start.Board.FindPathToTileType(m_tileDescriptorTID, start, m_optionalPriorityTileDescriptorTID, m_followMatchingTeleporters)
            : null;
}
