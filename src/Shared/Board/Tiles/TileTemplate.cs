namespace MORV.Shared;

/// <summary>A type of tile, from <c>content/tiles</c>.</summary>
[CreateETLObjectType("tile")]
public sealed class TileTemplate : TemplateObject
{
    /// <summary>The descriptors by which quests, inventory cards and the appearance tables recognize the tile.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    private readonly TileFunction? m_function;
    [TemplateIDField] private readonly List<int> m_decorationTIDs = [];

    /// <summary>Saves refer to behaviours by their index in this list.</summary>
    private readonly TileEventBehaviorList m_behaviors = [];

    /// <summary>The descriptor whose name and picture are shown for the tile.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_displayDescriptorTID;

    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public TileFunction? Function => m_function;
    public IReadOnlyList<int> DecorationTIDs => m_decorationTIDs;
    public int DisplayDescriptorTID => m_displayDescriptorTID;
    public bool HasBlockade => m_behaviors.Any(behavior => behavior is BlockadeTileEventBehavior);

    /// <summary>How the tile's blockade is displayed; null if it has none.</summary>
    public TileEventBehaviorDisplayType? BlockadeDisplay => m_behaviors.OfType<BlockadeTileEventBehavior>().FirstOrDefault()?.m_displayType;

    public IReadOnlyList<TileEventBehavior> Behaviors => m_behaviors;

    /// <summary>Returns the first card in the tile's deck, which is the battle of a blockade; 0 for none.</summary>
    public int GetFirstCardTID(AssetLoader loader) =>
        loader.LoadAsset<DeckTemplate>((m_function as DeckTileFunction)?.m_deckTID ?? 0)?.Cards.FirstOrDefault()?.CardTID ?? 0;

    public override void Check(ContentReport report)
    {
        if (m_behaviors.Exists(behavior => behavior?.IsBehaviourValid() == false))
            report.Error(this, nameof(m_behaviors), "a face-off needs the visual of its opponent");
        if (m_function is TieredTileFunction { ActivateOnResolve: true } tiered
            && tiered.m_tiers.Any(tier => tier.m_statesToAdvance.Count > 0))
            report.Error(this, nameof(m_function), "only a move can advance dynamic states: activate the tiers on pass or on land");
    }
}

/// <summary>A place on a board where a tile can lie. Its position in the board's list is the tile's index.</summary>
public sealed class TilePlacementData : AutoPropertyBase
{
    public IntVector2 m_tileCoord = new();
    private readonly float m_tileHeight;

    /// <summary>Each story step selects an index in this list, the same for all tiles. If the value there is 0, this position has no tile.</summary>
    [TemplateIDField(typeof(TileConnectionPolicy))] public List<int> m_connectionPolicies = [];

    public IntVector2 TileCoord => m_tileCoord;
    public float TileHeight => m_tileHeight;
    public IReadOnlyList<int> ConnectionPolicies => m_connectionPolicies;
}
