namespace MORV.Client;

/// <summary>The looks that the tiles of a road may have.</summary>
[CreateETLObjectType("tileappearancetable")]
public sealed class TileAppearanceTable : TemplateObject
{
    public WeightedList m_appearances = [];

    /// <returns>The id of a tile's layout; 0 if none fits.</returns>
    public int SelectAppearanceForTile(TileInstance tile, RandomGenerator generator)
    {
        var participant = new EventParticipant(new BoardTileEventData(tile), tile.GameSession);
        return (m_appearances.Roll(participant, generator) as TileAppearanceEntry)?.m_appearanceTID ?? tid.NULL;
    }
}

/// <summary>A look for tiles that have all the given descriptors.</summary>
public sealed class TileAppearanceEntry : WeightedList.Entry
{
    [TemplateIDField(Required = true)] public int m_appearanceTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public override bool IsAvailable(EventParticipant participant) =>
        participant.GetDataByType<BoardTileEventData>() is { } asked && m_descriptorTIDs.TrueForAll(asked.Tile.ContainsDescriptor)
        && base.IsAvailable(participant);
}
