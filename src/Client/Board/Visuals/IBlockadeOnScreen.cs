namespace MORV.Client;

/// <summary>The screen half of a blockade's display type, for blockades that show more than themselves.</summary>
public interface IBlockadeOnScreen
{
    /// <summary>Called when a blocked tile has been placed on the board.</summary>
    void OnBlockadeShown(TileAppearanceVisual tile);
}
