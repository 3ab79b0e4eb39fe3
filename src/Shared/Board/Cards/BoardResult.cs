namespace MORV.Shared;

/// <summary>What a card in hand does on the board.</summary>
public abstract class BoardResult : PolymorphicObject
{
    public virtual bool CanBeUsed(BoardGameInstance game) => true;

    /// <summary>For a result that doesn't move the token.</summary>
    public virtual void Execute(BoardGameInstance game)
    {
    }

    public virtual int? GetMoveAmount(BoardGameInstance game) => null;

    /// <summary>Adds what is shown while the player considers the card.</summary>
    public virtual void GetDisplayInfo(BoardGameInstance game, ICollection<DisplayInfo> outList)
    {
    }

    /// <summary>The move that the card makes; null when it makes none.</summary>
    public virtual BoardAction? CreateBoardAction(BoardGameInstance game) => null;

    /// <summary>The indices of the tiles that the token gets to: it goes no further than a gate.</summary>
    protected static List<int> UpToBlockade(IEnumerable<TileInstance?> tiles)
    {
        var reached = new List<int>();
        foreach (var tile in tiles.TakeWhile(tile => tile is not null))
        {
            reached.Add(tile!.TileIndex);
            if (tile.HasActiveBlockade)
                break;
        }

        return reached;
    }
}

/// <summary>Tiles to light up.</summary>
public sealed class TileHighlightDisplayInfo(IReadOnlyList<int> tileIndices) : DisplayInfo
{
    public IReadOnlyList<int> TileIndices => tileIndices;
}
