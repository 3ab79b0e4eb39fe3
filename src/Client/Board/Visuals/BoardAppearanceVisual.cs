namespace MORV.Client;

/// <summary>Shows a board on the table, with its scenery, its camera, all tiles and the token. It follows the events of the rules.</summary>
public sealed partial class BoardAppearanceVisual : AppearanceVisual
{
    [FromLayout] private readonly BaseCamera m_camera = null!;
    [FromLayout] private readonly LitTable m_table = null!;

    /// <summary>The parent of the tiles. Its coordinates are those of the board's grid, at the height of an ordinary tile's top.</summary>
    [FromLayout] private readonly SceneObject m_tileRoot = null!;

    /// <summary>The distance between two tiles.</summary>
    [FromLayout] private readonly Vector2 m_tileSize = Vector2.One;

    /// <summary>The camera's angles, or all 0 for the usual ones.</summary>
    [FromLayout] private readonly Vector3 m_viewAngles;

    [FromLayout] private readonly SceneObject m_diceNode = null!;
    [FromLayout] private readonly int m_tokenTID;
    [FromLayout] private readonly string m_music = "board";

    private readonly Dictionary<TileInstance, TileAppearanceVisual> m_tiles = [];
    private BoardGameInstance m_game = null!;

    public BaseCamera Camera => m_camera;

    /// <summary>Null until the tiles are in place.</summary>
    public BoardTokenAppearanceVisual? Token { get; private set; }

    /// <summary>The parts from which the token was created.</summary>
    public TokenLook TokenLook { get; private set; }

    /// <summary>The tile that is marked as the destination of the movement.</summary>
    public TileAppearanceVisual? Goal
    {
        get
        {
            // PERF: this is called in every frame, and a LINQ query would allocate memory.
            foreach (var tile in m_tiles.Values)
            {
                if (tile.IsGoal)
                    return tile;
            }
            return null;
        }
    }

    /// <summary>
    /// The place where dice land: on the table in front of the board, or on the board itself if the player has zoomed in so far that the table
    /// isn't visible.
    /// </summary>
    public Vector3 DicePosition => m_camera.IsPointVisible(m_diceNode.Position)
        ? m_diceNode.Position + m_game.GameSession.BoardSettings.MovementRollOffset
        : m_camera.GetCameraCenterPosition() + new Vector3(0, 0.2f, 0);

    public Quaternion DiceRotation => m_diceNode.Rotation;

    private BoardInstance Board => m_game.CurrentBoardInstance;

    /// <summary>Returns the playlist of a board, whether it is on the table or not.</summary>
    public static string MusicOf(int boardTID)
    {
        var visualTID = Session.Loader.LoadAsset<BoardTemplate>(boardTID)?.Appearance?.VisualTID ?? tid.NULL;
        return AssetCacher.Instance.CacheAsset<BoardAppearanceVisual>(visualTID)?.m_music ?? "board";
    }

    public TileAppearanceVisual? Of(TileInstance? tile) => tile is null ? null : m_tiles.GetValueOrDefault(tile);

    /// <summary>Returns the tile at a point on the screen, or the one whose enemy is visible there.</summary>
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

    /// <summary>Returns the centre of a tile's top, whether the tile exists yet or not.</summary>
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
        ApplyStoryStepIndexToStateManager(game.SaveData.StoryStepIndex, isTransition: false);
        UpdateDisplayForTeleportToTile(game.SaveData.LastTeleportDestination);
        ApplyDynamicStates(playSounds: false);

        // These don't have to be removed, because the board ends together with this visual.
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
        Token = null;
        TokenLook = default;
        ClearLand();
        EnvironmentRenderStateManager.Instance.PopState();
        base.Deinit();
    }

    public void AddTile(TileInstance tile)
    {
        var table = AssetCacher.Instance.CacheAsset<TileAppearanceTable>(tile.CurrentConnectionPolicy?.AppearanceTID ?? tid.NULL);
        var look = table?.SelectAppearanceForTile(tile, tile.CreateAppearanceRandom()) ?? tid.NULL;
        if (GameObjectPool.GetFromPool<TileAppearanceVisual>(look, m_tileRoot) is not { } visual)
            return;
        m_tiles[tile] = visual;
        SetTileDisplayPosition(tile);
        visual.Init(tile);

        // The tile has replaced another one on a finished board, so complete it now.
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

    /// <summary>
    /// Updates a tile's position. Tiles aren't rotated, because their pictures always face the player; marks between them show the
    /// directions.
    /// </summary>
    public void SetTileDisplayPosition(TileInstance tile) => Of(tile)?.Owner.LocalPosition = DisplayPosition(tile.PositionData);

    public bool IsTileVisible(TilePlacementData placement) => m_camera.IsPointVisible(PositionOf(placement));

    public void ClearTileHighlights()
    {
        foreach (var tile in m_tiles.Values)
            tile.SetHighlighted(false, false);
    }

    /// <summary>Moves the camera to the starting tile, as near as the boundaries allow.</summary>
    public void InitCameraPosition()
    {
        if (Board.Template.Tiles.ElementAtOrDefault(Board.StartingTileIndex) is { } start)
            m_camera.SetCameraMoveAnchorPosition(m_camera.CalculateCameraPositionCenteredOnScrollTarget(PositionOf(start)), resetPan: false);
    }

    /// <summary>Updates the token to the look that the player has selected, unless this part of the board has a special one.</summary>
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

        // A locked camera may still be following the old token.
        if (m_camera.State == BaseCamera.CameraState.Locked)
            m_camera.SetScrollFollowTarget(Token?.Owner, snapToIdealPosition: false);
    }

    /// <summary>Returns the next tile on the path, towards which the token looks.</summary>
    public TileAppearanceVisual? NextOf(TileInstance? tile) => Of(tile?.GetLinkedTile(TileLocalDirection.NextTile));

    private Vector3 DisplayPosition(TilePlacementData placement) =>
        new(placement.TileCoord.X * m_tileSize.X, placement.TileHeight, placement.TileCoord.Y * m_tileSize.Y);

    private void OnTileLanded(TileInstance tile)
    {
        ClearTileHighlights();
        Of(tile)?.LandOnTile();
    }

    /// <summary>Moves the token back to the tile's centre, because it had made room for the enemy.</summary>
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
            foreach (var mark in m_game.GameSession.BoardSettings.SideQuestTileFX.Where(mark => mark.FXPrefabTID != wanted))
                visual.RemoveEffectsByTID(mark.FXPrefabTID);
            visual.SpawnEffect(wanted);
        }
    }
}
