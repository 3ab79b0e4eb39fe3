namespace MORV.Shared;

/// <summary>The effect of an inventory card on the board.</summary>
public abstract class BoardResult : PolymorphicObject
{
    public virtual bool CanBeUsed(BoardGameInstance game) => true;

    /// <summary>Carries out the effect, if it doesn't move the token.</summary>
    public virtual void Execute(BoardGameInstance game)
    {
    }

    public virtual int? GetMoveAmount(BoardGameInstance game) => null;

    /// <summary>Adds what is shown while the player considers the card.</summary>
    public virtual void GetDisplayInfo(BoardGameInstance game, ICollection<DisplayInfo> outList)
    {
    }

    /// <summary>Returns the card's move, or null if it doesn't move the token.</summary>
    public virtual BoardAction? CreateBoardAction(BoardGameInstance game) => null;

    /// <summary>Returns the indexes of the tiles that the token can reach, up to and including the first blockade.</summary>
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

/// <summary>The tiles to highlight.</summary>
public sealed class TileHighlightDisplayInfo(IReadOnlyList<int> tileIndices) : DisplayInfo
{
    public IReadOnlyList<int> TileIndices => tileIndices;
}
