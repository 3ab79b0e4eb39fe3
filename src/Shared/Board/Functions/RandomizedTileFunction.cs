namespace MORV.Shared;

/// <summary>A lucky dip: it is another tile each time the board is laid. The service chooses, and the choice is saved.</summary>
[NoServiceAction]
public sealed class RandomizedTileFunction : TileFunction
{
    public WeightedList m_list = [];

    /// <summary>A choice that is itself a choice would never end.</summary>
    public static bool IsValidSelection(TileTemplate? template) => template is { m_function: not RandomizedTileFunction };

    public override void InitTile(TileInstance tile, TileTemplate baseTemplate)
    {
        var chosen = tile.GameSession.Loader.LoadAsset<TileTemplate>(tile.GetTileSaveData<RandomizedTileSaveData>()?.m_tileTID ?? 0);
        if (IsValidSelection(chosen))
            tile.InitTile(chosen!, chosen!.m_function);
        else
            tile.InitTile(baseTemplate, null);
    }

    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant) =>
        throw new InvalidOperationException("RandomizedTileFunction.OnLand should never be called directly");

    /// <summary>Also those of the tile that a save holds here, which the list may no longer offer.</summary>
    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex)
    {
        var loader = board.GameSession.Loader;
        var chosen = loader.LoadAsset<TileTemplate>(board.SaveData.GetTileSaveData<RandomizedTileSaveData>(tileIndex)?.m_tileTID ?? 0);
        return GetCandidates(loader).Append(chosen).Where(IsValidSelection)
            .SelectMany(template => template!.m_function?.GetDeckFunctions(board, tileIndex) ?? []);
    }

    /// <summary>Every tile that this one can become.</summary>
    public IEnumerable<TileTemplate> GetCandidates(AssetLoader loader) =>
        m_list.OfType<WeightedTileEntry>().Select(entry => loader.LoadAsset<TileTemplate>(entry.m_tileTID)!).Where(IsValidSelection);

    /// <param name="random">Used unless the board is a tower floor, which has its own.</param>
    /// <returns>The id of a tile template, or 0.</returns>
    public int SelectRandomTileTemplate(BoardInstance board, RNGContainer random) =>
        (board.TowerRNG ?? random).Roll<WeightedTileEntry>(m_list, board.CreateParticipant())?.m_tileTID ?? 0;
}

/// <summary>One tile that a randomized tile can become.</summary>
public sealed class WeightedTileEntry : WeightedList.Entry
{
    [TemplateIDField(typeof(TileTemplate), Required = true)] public int m_tileTID;

    /// <summary>How many of them a board may have; below 1: any number.</summary>
    public int m_maxInstances;

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant)
        && (m_maxInstances < 1
            || participant.GetDataByType<BoardInstanceEventData>()?.CurrentBoardInstance.CountTiles(m_tileTID) < m_maxInstances);
}
