namespace MORV.Client;

/// <summary>A board on the table: scenery, camera, and a visual for each tile and for the token. It follows what the rules do.</summary>
public sealed partial class BoardAppearanceVisual : AppearanceVisual
{
    private readonly BaseCamera m_camera = null!;
    private readonly LitTable m_table = null!;

    /// <summary>Its space is that of the board's grid, at the height of an ordinary tile's upper side.</summary>
    private readonly SceneObject m_tileRoot = null!;

    /// <summary>From tile to tile.</summary>
    private readonly Vector2 m_tileSize = Vector2.One;

    /// <summary>From where the camera looks at it; all 0: from where it looks at most boards.</summary>
    private readonly Vector3 m_viewAngles;

    private readonly SceneObject m_diceNode = null!;
    private readonly int m_tokenTID;
    private readonly string m_music = "board";
    private readonly Dictionary<TileInstance, TileAppearanceVisual> m_tiles = [];

    private BoardGameInstance m_game = null!;

    public BaseCamera Camera => m_camera;

    /// <summary>Null until the tiles lie.</summary>
    public BoardTokenAppearanceVisual? Token { get; private set; }

    /// <summary>What the token is put together from.</summary>
    public TokenLook TokenLook { get; private set; }

    /// <summary>The tile that is marked as the end of the walk.</summary>
    public TileAppearanceVisual? Goal
    {
        get
        {
            // PERF: asked in every frame, and a query would allocate.
            foreach (var tile in m_tiles.Values)
            {
                if (tile.IsGoal)
                    return tile;
            }
            return null;
        }
    }

    /// <summary>There is room for dice on the table before the board. The player may have zoomed in past it.</summary>
    public bool IsDiceTableInSight => m_camera.IsPointVisible(m_diceNode.Position);

    /// <summary>On the table, or else on the board itself.</summary>
    public Vector3 DicePosition => IsDiceTableInSight
        ? m_diceNode.Position + m_game.GameSession.BoardSettings.m_movementRollOffset
        : m_camera.GetCameraCenterPosition() + new Vector3(0, 0.2f, 0);

    public Quaternion DiceRotation => m_diceNode.Rotation;

    private BoardInstance Board => m_game.CurrentBoardInstance;

    public TileAppearanceVisual? Of(TileInstance? tile) => tile is null ? null : m_tiles.GetValueOrDefault(tile);

    /// <summary>The tile under a pixel, or the one whose enemy is seen there.</summary>
    public TileAppearanceVisual? TileAt(Vector2 screenPoint)
    {
        var ray = m_camera.ScreenPointToRay(screenPoint);
        TileAppearanceVisual? ground = null;
        foreach (var tile in m_tiles.Values)
        {
            if (tile.ShowsEnemyAlong(ray))
                return tile;
            var off = Vector3.Abs(ray.Origin + ray.Direction * ((tile.Owner.Position.Y - ray.Origin.Y) / ray.Direction.Y) - tile.Owner.Position);
            if (off.X < m_tileSize.X / 2 && off.Z < m_tileSize.Y / 2)
                ground = tile;
        }

        return ground;
    }

    /// <summary>The middle of the upper side of the tile that lies, or would lie, there.</summary>
    public Vector3 PositionOf(TilePlacementData placement) => m_tileRoot.ToWorld(DisplayPosition(placement));

    public void Initialize(BoardGameInstance game)
    {
        m_game = game;
        Owner.IsActive = true;
        EnvironmentRenderStateManager.Instance.PushState(m_renderStateTID, this);
        AudioManager.StartMusic(m_music);
        m_camera.InitializeCamera(respondToDialogues: true);
        if (m_viewAngles != default)
            m_camera.CameraRotationAnchor.LocalAngles = m_viewAngles;
        LayLand();
        ApplyStoryStepIndexToStateManager(game.SaveData.m_storyStepIndex, isTransition: false);
        UpdateDisplayForTeleportToTile(game.SaveData.LastTeleportDestination);
        ApplyDynamicStates(playSounds: false);

        // The board ends with this visual, so nothing has to be taken off it again.
        Board.OnTileShown += AddTile;
        Board.OnTileCleared += RemoveTile;
        Board.OnTilePassed += tile => Of(tile)?.SetHighlighted(false, false);
        Board.OnTileLanded += OnTileLanded;
        Board.OnBlockadeResolved += OnBlockadeResolved;
        Board.OnTierReached += OnTierReached;
        Board.OnLayoutInitComplete += OnLayoutInitComplete;
        game.OnSideQuestCompleted += _ => ShowSideQuestMarks();
    }

    public override void Deinit()
    {
        m_tiles.Keys.ToList().ForEach(RemoveTile);
        Token?.Deinit();
        (Token, TokenLook) = (null, default);
        ClearLand();
        EnvironmentRenderStateManager.Instance.PopState();
        base.Deinit();
    }

    public void AddTile(TileInstance tile)
    {
        var table = AssetCacher.Instance.CacheAsset<TileAppearanceTable>(tile.CurrentConnectionPolicy?.m_appearanceTID ?? tid.NULL);
        var look = table?.SelectAppearanceForTile(tile, tile.CreateAppearanceRandom()) ?? tid.NULL;
        if (GameObjectPool.GetFromPool<TileAppearanceVisual>(look, m_tileRoot) is not { } visual)
            return;
        m_tiles[tile] = visual;
        SetTileDisplayPosition(tile);
        visual.Init(tile);

        // It has taken another's place on a road that lies already.
        if (!tile.HasAnyLinks)
            return;
        visual.OnLayoutInitComplete();
        visual.SpawnEffect(Board.GetSideQuestFX(tile));
    }

    public void RemoveTile(TileInstance tile)
    {
        if (m_tiles.Remove(tile, out var visual))
            visual.Deinit();
    }

    /// <summary>The pictures on the tiles always face the player; which way the road runs is told by the marks between them.</summary>
    public void SetTileDisplayPosition(TileInstance tile) => Of(tile)?.Owner.LocalPosition = DisplayPosition(tile.PositionData);

    public bool IsTileVisible(TilePlacementData placement) => m_camera.IsPointVisible(PositionOf(placement));

    public void ClearTileHighlights()
    {
        foreach (var tile in m_tiles.Values)
            tile.SetHighlighted(false, false);
    }

    /// <summary>Looks at the tile on which the board is entered, as near as the boundaries allow.</summary>
    public void InitCameraPosition()
    {
        if (Board.Template.m_tiles.ElementAtOrDefault(Board.StartingTileIndex) is { } start)
            m_camera.SetCameraMoveAnchorPosition(m_camera.CalculateCameraPositionCenteredOnScrollTarget(PositionOf(start)), resetPan: false);
    }

    /// <summary>Dresses the token as the player chose it, unless this stretch of the board has one of its own.</summary>
    public void UpdatePlayerTokenVisual()
    {
        var look = TokenLook.Of(Board, m_tokenTID);
        if (look == TokenLook || Of(m_game.PlayerToken.CurrentTile) is not { } tile)
            return;

        TokenLook = look;
        Token?.Deinit();
        Token = GameObjectPool.GetFromPool<BoardTokenAppearanceVisual>(look.TokenTID, m_tileRoot);
        Token?.Dress(look);
        Token?.SnapToTile(tile, NextOf(tile.Tile));
    }

    /// <summary>Where the token looks from a tile: the one that follows on the road.</summary>
    public TileAppearanceVisual? NextOf(TileInstance? tile) => Of(tile?.GetLinkedTile(TileLocalDirection.NextTile));

    private Vector3 DisplayPosition(TilePlacementData placement) =>
        new(placement.m_tileCoord.X * m_tileSize.X, placement.m_tileHeight, placement.m_tileCoord.Y * m_tileSize.Y);

    private void OnTileLanded(TileInstance tile)
    {
        ClearTileHighlights();
        Of(tile)?.LandOnTile();
    }

    /// <summary>The token had stood aside for the enemy.</summary>
    private void OnBlockadeResolved(TileInstance tile)
    {
        if (Of(tile) is not { } visual)
            return;
        visual.DisplayTileResolution();
        if (m_game.PlayerToken.CurrentTile == tile)
            Token?.MoveToTile(visual, NextOf(tile), TileLocalDirection.NextTile, BoardTokenInstance.MovementType.InPlace);
    }

    private void OnTierReached(TileInstance tile, TieredTileFunction.TierDefinition tier)
    {
        foreach (var effectTID in tier.m_tierVFXTIDs)
            EffectHelper.CreateEffect(effectTID, m_tileRoot)?.Owner.LocalPosition = DisplayPosition(tile.PositionData);
    }

    private void OnLayoutInitComplete()
    {
        ShowWay();
        ShowSideQuestMarks();
        foreach (var (tile, visual) in m_tiles)
            visual.TurnEnemyTowards(Of(tile.GetLinkedTile(TileLocalDirection.PreviousTile)));
        UpdatePlayerTokenVisual();
        if (Of(m_game.PlayerToken.CurrentTile) is { } here)
            Token?.SnapToTile(here, NextOf(here.Tile));
    }

    private void ShowSideQuestMarks()
    {
        foreach (var (tile, visual) in m_tiles)
        {
            var wanted = Board.GetSideQuestFX(tile);
            foreach (var mark in m_game.GameSession.BoardSettings.m_sideQuestTileFX.Where(mark => mark.m_fxPrefabTID != wanted))
                visual.RemoveEffectsByTID(mark.m_fxPrefabTID);
            visual.SpawnEffect(wanted);
        }
    }
}
