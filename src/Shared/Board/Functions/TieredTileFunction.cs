namespace MORV.Shared;

/// <summary>A tile that changes into others the more often it is hit. The service counts the hits.</summary>
[NoServiceAction]
public sealed class TieredTileFunction : TileFunction
{
    /// <summary>What counts as a hit.</summary>
    public ActivationType m_tileActivation;

    private readonly TierEventBehavior m_tierEventBehavior;
    [ReorderableListField] public List<TierDefinition> m_tiers = [];

    public enum ActivationType { None, OnPass, OnLand, OnResolve, OnNotify }

    /// <summary>Which function reacts to a hit: none, that of the tier before the hit, or that of the tier after it.</summary>
    public enum TierEventBehavior { Ignore, ActivateCurrentTier, PropagateToNextTier }

    public bool ActivateOnPass => m_tileActivation == ActivationType.OnPass;
    public bool ActivateOnLand => m_tileActivation == ActivationType.OnLand;
    public bool ActivateOnResolve => m_tileActivation == ActivationType.OnResolve;
    public bool ActivateOnNotify => m_tileActivation == ActivationType.OnNotify;
    public TierEventBehavior TierBehavior => m_tierEventBehavior;

    /// <summary>Returns the last tier in the list whose hit count has been reached.</summary>
    public TierDefinition? GetTierForHitCount(int hitCount) => m_tiers.FindLast(tier => tier.m_hitCount <= hitCount);

    public bool IsLastTier(TierDefinition tier) => tier == m_tiers.LastOrDefault();

    public static bool IsValidTierSelection(TileTemplate? template) =>
        template is { Function: not (TieredTileFunction or RandomizedTileFunction) };

    public override void InitTile(TileInstance tile, TileTemplate baseTemplate)
    {
        var ofTier = LoadTier(tile, tile.TieredTileHitCount);
        tile.SetTemplate(IsValidTierSelection(ofTier) ? ofTier! : baseTemplate, baseTemplate.Function);
    }

    public override void OnPassTile(BoardGameInstance game, TileInstance tile, EventParticipant participant) =>
        GetForwardedFunction(tile)?.OnPassTile(game, tile, participant);

    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant) =>
        GetForwardedFunction(tile)?.OnLandOnTile(game, tile, participant) ?? true;

    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) =>
        m_tiers.Select(tier => board.GameSession.Loader.LoadAsset<TileTemplate>(tier.m_newTileTID)?.Function).OfType<DeckTileFunction>();

    /// <summary>Changes the tile's look and content to those of the new tier. The tile keeps this function.</summary>
    public void UpdateHitCount(TileInstance tile, int hitCount, TileLocalDirection direction)
    {
        if (LoadTier(tile, hitCount) is not { } template)
            return;

        tile.Board.RaiseTierReached(tile, GetTierForHitCount(hitCount)!);
        tile.ReplaceTemplate(template, this);
        if (m_tierEventBehavior == TierEventBehavior.PropagateToNextTier)
            tile.GameSession.BoardGame?.QueueAction(new PropagateEventToNewTierAction(tile, direction));
    }

    private TileFunction? GetForwardedFunction(TileInstance tile) =>
        m_tierEventBehavior == TierEventBehavior.ActivateCurrentTier ? LoadTier(tile, tile.TieredTileHitCount)?.Function : null;

    private TileTemplate? LoadTier(TileInstance tile, int hitCount) =>
        tile.GameSession.Loader.LoadAsset<TileTemplate>(GetTierForHitCount(hitCount)?.m_newTileTID ?? 0);

    public sealed class TierDefinition : AutoPropertyBase
    {
        [TemplateIDField(typeof(TileTemplate), Required = true)] public int m_newTileTID;

        /// <summary>The number of hits at which the tier begins.</summary>
        public int m_hitCount;

        [TemplateIDField] public List<int> m_tierVFXTIDs = [];

        /// <summary>The board's dynamic states that move up one level when this tier is reached.</summary>
        [TemplateIDField] public List<int> m_statesToAdvance = [];

        /// <summary>The indexes of tiles that also count a hit when this tier is reached, if they are activated by notifications.</summary>
        public List<int> m_tilesToNotify = [];
    }
}
