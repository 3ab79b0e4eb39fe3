using System.Diagnostics.CodeAnalysis;

namespace MORV.Shared;

/// <summary>A tile that is replaced with a random one each time the board is set up. The service picks it, and the choice is saved.</summary>
[NoServiceAction]
public sealed class RandomizedTileFunction : TileFunction
{
    public WeightedList m_list = [];

    /// <summary>Whether a tile can be chosen. Another randomized tile can't, because the selection might never end.</summary>
    public static bool IsValidSelection([NotNullWhen(true)] TileTemplate? template) => template is { Function: not RandomizedTileFunction };

    public override void InitTile(TileInstance tile, TileTemplate baseTemplate)
    {
        var chosen = tile.GameSession.Loader.LoadAsset<TileTemplate>(tile.GetTileSaveData<RandomizedTileSaveData>()?.m_tileTID ?? 0);
        if (IsValidSelection(chosen))
            tile.InitTile(chosen, chosen.Function);
        else
            tile.InitTile(baseTemplate, null);
    }

    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant) =>
        throw new InvalidOperationException("RandomizedTileFunction.OnLand should never be called directly");

    /// <summary>Returns the functions of all tiles that can be chosen, and of the one that was chosen before, even if it is no longer in the list.</summary>
    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex)
    {
        var loader = board.GameSession.Loader;
        var chosen = loader.LoadAsset<TileTemplate>(board.SaveData.GetTileSaveData<RandomizedTileSaveData>(tileIndex)?.m_tileTID ?? 0);
        return GetCandidates(loader).Append(chosen).Where(IsValidSelection)
            .SelectMany(template => template!.Function?.GetDeckFunctions(board, tileIndex) ?? []);
    }

    /// <summary>Returns all tiles that can be chosen.</summary>
    public IEnumerable<TileTemplate> GetCandidates(AssetLoader loader) =>
        m_list.OfType<WeightedTileEntry>().Select(entry => loader.LoadAsset<TileTemplate>(entry.m_tileTID)!).Where(IsValidSelection);

    /// <param name="random">Ignored on floors of the tower, which have their own generator.</param>
    /// <returns>The id of a tile template, or 0.</returns>
    public int SelectRandomTileTemplate(BoardInstance board, RNGContainer random) =>
        (board.TowerRNG ?? random).Roll<WeightedTileEntry>(m_list, board.CreateParticipant())?.m_tileTID ?? 0;
}

/// <summary>One of the tiles that can replace a randomized tile.</summary>
public sealed class WeightedTileEntry : WeightedList.Entry
{
    [TemplateIDField(typeof(TileTemplate), Required = true)] public int m_tileTID;

    /// <summary>How many of these tiles a board may have; 0 or less for any number.</summary>
    public int m_maxInstances;

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant)
        && (m_maxInstances < 1
            || participant.GetDataByType<BoardInstanceEventData>()?.CurrentBoardInstance.CountTiles(m_tileTID) < m_maxInstances);
}
