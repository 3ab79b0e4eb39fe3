namespace MORV.Client;

/// <summary>The screen half of a blockade's look, where it shows more than itself.</summary>
public interface IBlockadeOnScreen
{
    /// <summary>The tile lies on the board, and is blocked.</summary>
    void OnBlockadeShown(TileAppearanceVisual tile);
}
