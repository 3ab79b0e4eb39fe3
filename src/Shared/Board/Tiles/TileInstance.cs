namespace MORV.Shared;

/// <summary>A tile of the current board. Its saved data is part of the board's state, and is found by the tile's index.</summary>
public sealed partial class TileInstance
{
    private readonly List<TileEventBehavior> m_onPassBehaviors = [];
    private readonly List<TileEventBehavior> m_onLandBehaviors = [];

    private TileInstance(BoardInstance board, TilePlacementData placement, TileTemplate template, int connectionIndex)
    {
        Board = board;
        PositionData = placement;
        Template = template;
        ConnectionIndex = connectionIndex;
        TileIndex = board.GetTileIndex(placement);
        CurrentConnectionPolicy = GetConnectionPolicy(connectionIndex);
    }

    public BoardInstance Board { get; }
    public TilePlacementData PositionData { get; }
    public int ConnectionIndex { get; }
    public int TileIndex { get; }
    public TileConnectionPolicy? CurrentConnectionPolicy { get; }

    /// <summary>The current template. For tiered, randomized and proxy tiles, this isn't the one listed in the story step.</summary>
    public TileTemplate Template { get; private set; }

    public TileFunction? Function { get; private set; }

    public GameSession GameSession => Board.GameSession;
    public IReadOnlyList<int> DescriptorTIDs => Template.DescriptorTIDs;
    public int DisplayDescriptorTID => Template.DisplayDescriptorTID;
    public bool IsHomeTile => ContainsDescriptor(GameSession.BoardSettings.HomeTileDescriptorTID);
    public int TieredTileHitCount => Board.SaveData.GetTieredTileHitCount(TileIndex) ?? 0;
    public bool HasActiveBlockade => Template.HasBlockade && Board.SaveData.TileHasActiveBlockade(TileIndex);

    /// <param name="throwExceptions">Whether to throw if only one of template and connection policy is set, instead of creating no tile.</param>
    /// <returns>Null if the story step has no tile there.</returns>
    public static TileInstance? Create(
        TilePlacementData placement, TileTemplate? template, int connectionIndex, BoardInstance board, bool throwExceptions)
    {
        if (connectionIndex < 0 || connectionIndex >= placement.ConnectionPolicies.Count)
            return null;

        var hasPolicy = placement.ConnectionPolicies[connectionIndex] != 0;
        if (hasPolicy && template is not null)
        {
            var tile = new TileInstance(board, placement, template, connectionIndex);
            tile.InitTile(template, template.Function);
            return tile;
        }

        if (!throwExceptions || (!hasPolicy && template is null))
            return null;

        var where = $"On board: {board.BoardTemplateTID} at tile index: {board.GetTileIndex(placement)}";
        throw new InvalidOperationException(hasPolicy
            ? $"TileInstance: TileTemplate is null but a connection policy exists. {where}. See connection index: {connectionIndex}"
            : $"TileInstance: Connection policy is null but a TileTemplate exists. {where} "
                + $"with invalid connection index: {connectionIndex}");
    }

    /// <summary>Initializes the tile. Its function decides which template is actually used.</summary>
    public void InitTile(TileTemplate template, TileFunction? function)
    {
        if (function is null)
            SetTemplate(template, null);
        else
            function.InitTile(this, template);
    }

    public void SetTemplate(TileTemplate template, TileFunction? function)
    {
        Template = template;
        Function = function;
        m_onPassBehaviors.Clear();
        m_onLandBehaviors.Clear();
        for (var index = 0; index < template.Behaviors.Count; index++)
            template.Behaviors[index]?.Init(this, index);
    }

    /// <summary>Changes a tile that already lies on the board.</summary>
    public void ReplaceTemplate(TileTemplate template, TileFunction? overrideFunction)
    {
        Clear();
        SetTemplate(template, overrideFunction ?? template.Function);
        Board.RaiseTileShown(this);
    }

    /// <summary>Takes the tile off the screen.</summary>
    public void Clear() => Board.RaiseTileCleared(this);

    /// <summary>Creates the generator for the tile's appearance. It depends only on the board and the index, not on other tiles.</summary>
    public SubtractiveRandom CreateAppearanceRandom()
    {
        var random = new SubtractiveRandom(Board.SaveData.TileAppearanceSeed);
        for (var index = 0; index < TileIndex; index++)
            random.Next();
        return random;
    }

    public TileConnectionPolicy? GetConnectionPolicy(int index) =>
        GameSession.Loader.LoadAsset<TileConnectionPolicy>(PositionData.ConnectionPolicies.ElementAtOrDefault(index));

    public bool ContainsDescriptor(int descriptorTID) => Template.DescriptorTIDs.Contains(descriptorTID);

    [PublicAPI]
    public int GetSpriteTID() => GameSession.Loader.LoadAsset<DescriptorTemplate>(DisplayDescriptorTID)?.UISpriteTID ?? 0;

    public T? GetTileSaveData<T>() where T : TileSaveData => Board.SaveData.GetTileSaveData<T>(TileIndex);

    public TileEventBehaviorSaveData? GetTileEventBehaviorSaveData(int behaviorIndex) =>
        Board.SaveData.GetTileEventBehaviorSaveData(TileIndex, behaviorIndex);

    public TileEventBehaviorSaveData? GetSaveDataForTileEvent(TileEventBehavior behavior) =>
        GetTileEventBehaviorSaveData(Template.Behaviors.IndexOf(behavior));

    public void RegisterOnPassBehavior(TileEventBehavior behavior) => AddOnce(m_onPassBehaviors, behavior);

    [PublicAPI]
    public void RegisterOnLandBehavior(TileEventBehavior behavior) => AddOnce(m_onLandBehaviors, behavior);

    /// <summary>Returns the function that currently acts. For a tiered tile, this is the function of its tier.</summary>
    public TileFunction? GetActiveTileFunction(int? hitCount = null)
    {
        if (Function is not TieredTileFunction tiered || tiered.TierBehavior == TieredTileFunction.TierEventBehavior.Ignore)
            return Function;

        var propagates = tiered.TierBehavior == TieredTileFunction.TierEventBehavior.PropagateToNextTier;
        var tier = tiered.GetTierForHitCount((hitCount ?? TieredTileHitCount) + (propagates ? 1 : 0));
        if (tier is null || GameSession.Loader.LoadAsset<TileTemplate>(tier.m_newTileTID) is not { } template)
            return tiered;

        return !propagates || template.TID != Template.TID || tiered.IsLastTier(tier) ? template.Function : tiered;
    }

    /// <summary>Whether to ask if the player wants to use a teleport. That is only necessary if the token could also move on.</summary>
    public bool ShouldShowTeleportPrompt(TileLocalDirection moveDir) =>
        GetActiveTileFunction() is TeleportTileFunction && !HasActiveBlockade && GetLinkedTile(moveDir) is not null;

    /// <summary>Called whenever the token enters the tile, even if it stops there, but not when it arrives by teleport.</summary>
    public void PassTile(EventParticipant participant, TileLocalDirection direction, TileFunction? overrideFunction = null)
    {
        Board.MoveInfo?.PassTile(TileIndex, direction);
        Board.RaiseTilePassed(this);

        if (!RunBehaviors(m_onPassBehaviors, participant))
            (overrideFunction ?? Function)?.OnPassTile(participant.GetBoardGame(), this, participant.Clone());
    }

    /// <returns>True if the move is over; false if the tile moves the token on, so that it will land again.</returns>
    public bool LandOnTile(EventParticipant participant, TileFunction? overrideFunction = null)
    {
        var forcedToFail = Board.GetCurrentTurnState<PerformMovementState>() is { FailForcedByCSR: true };
        Board.MoveInfo?.LandOnTile(forcedToFail ? -1 : TileIndex);
        Board.RaiseTileLanded(this);

        return RunBehaviors(m_onLandBehaviors, participant)
            || ((overrideFunction ?? Function)?.OnLandOnTile(participant.GetBoardGame(), this, participant.Clone()) ?? true);
    }

    /// <summary>Marks what the tile required as done. This also ends a blockade.</summary>
    public void Resolve(BoardGameInstance game)
    {
        var wasBlocked = HasActiveBlockade;
        for (var index = 0; index < Template.Behaviors.Count; index++)
        {
            if (GetTileEventBehaviorSaveData(index) is { } record)
                Template.Behaviors[index]?.OnTileResolved(record);
        }

        if (wasBlocked)
            Board.RaiseBlockadeResolved(this);
        Function?.OnTileResolved(game, this, new EventParticipant(new TileChangeEventData()));
    }

    private static void AddOnce(List<TileEventBehavior> behaviors, TileEventBehavior behavior)
    {
        if (!behaviors.Contains(behavior))
            behaviors.Add(behavior);
    }

    /// <returns>Whether there were any behaviours. They replace the tile's function.</returns>
    private bool RunBehaviors(List<TileEventBehavior> behaviors, EventParticipant participant)
    {
        foreach (var behavior in behaviors)
            behavior.OnTileEvent(participant, this);
        return behaviors.Count > 0;
    }
}
