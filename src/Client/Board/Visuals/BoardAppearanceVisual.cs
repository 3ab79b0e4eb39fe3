namespace MORV.Client;

/// <summary>A board on the table: scenery, camera, and a visual for each tile and for the token. It follows what the rules do.</summary>
public sealed class BoardAppearanceVisual : AppearanceVisual
{
    /// <summary>How much higher each row lies than the one before it.</summary>
    private const float RISE = 0.035f;

    /// <summary>Of bare table, left and right of a board together.</summary>
    private const float SIDE_ROOM = 3;

    /// <summary>The extent, scenery included, that the camera's first place and the lamp are made for.</summary>
    private static readonly Vector2 sm_ordinarySize = new(10, 7);

    private readonly BaseCamera m_camera = null!;
    private readonly LitTable m_table = null!;
    private readonly SceneObject m_tileRoot = null!;
    private readonly SceneObject m_diceNode = null!;
    private readonly int m_tokenTID, m_renderStateTID, m_combatRenderStateTID;
    private readonly string m_music = "board";
    private readonly Dictionary<TileInstance, TileAppearanceVisual> m_tiles = [];

    private BoardGameInstance m_game = null!;
    private SceneObject? m_land;
    private Model? m_links;
    private Vector2 m_middle;
    private float m_nearRow;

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

    /// <summary>On the table before the board; on the board itself when the player has zoomed in.</summary>
    public Vector3 DicePosition => m_camera.IsPointVisible(m_diceNode.Position)
        ? m_diceNode.Position + m_game.GameSession.BoardSettings.m_movementRollOffset
        : m_camera.GetCameraCenterPosition() + new Vector3(0, 0.2f, 0);

    private BoardInstance Board => m_game.CurrentBoardInstance;

    public int GetCombatRenderStateTID() => m_combatRenderStateTID;

    public TileAppearanceVisual? Of(TileInstance? tile) => tile is null ? null : m_tiles.GetValueOrDefault(tile);

    /// <summary>The tile under a pixel.</summary>
    public TileAppearanceVisual? TileAt(Vector2 screenPoint)
    {
        var (origin, direction) = m_camera.ScreenPointToRay(screenPoint);
        foreach (var tile in m_tiles.Values)
        {
            var off = Vector3.Abs(origin + direction * ((tile.Owner.Position.Y - origin.Y) / direction.Y) - tile.Owner.Position);
            if (off.X < 0.5f && off.Z < 0.5f)
                return tile;
        }

        return null;
    }

    /// <summary>The middle of the upper side of the tile that lies, or would lie, there.</summary>
    public Vector3 PositionOf(IntVector2 place, float height = 0) =>
        new(place.X - m_middle.X, Tiles.HEIGHT + (place.Y - m_nearRow) * RISE + height, place.Y - m_middle.Y);

    public void Initialize(BoardGameInstance game)
    {
        m_game = game;
        Owner.IsActive = true;
        m_camera.InitializeCamera(respondToDialogues: true);
        EnvironmentRenderStateManager.Instance.PushState(m_renderStateTID, this);
        AudioManager.StartMusic(m_music);

        var road = Board.Template.m_tiles.Select(placement => placement.m_tileCoord).ToHashSet();
        var least = new Vector2(road.Min(place => place.X), road.Min(place => place.Y)) - Vector2.One;
        var most = new Vector2(road.Max(place => place.X), road.Max(place => place.Y)) + Vector2.One;
        (m_middle, m_nearRow) = ((least + most) / 2, least.Y);
        LayLand(road);
        Frame(most - least + Vector2.One);
        ApplyStoryStepIndexToStateManager(game.SaveData.m_storyStepIndex);
        ApplyDynamicStates(playSounds: false);

        // The board ends with this visual, so nothing has to be taken off it again.
        Board.OnTileShown += AddTile;
        Board.OnTileCleared += RemoveTile;
        Board.OnTilePassed += tile => Of(tile)?.SetHighlighted(false, false);
        Board.OnTileLanded += OnTileLanded;
        Board.OnBlockadeResolved += tile => Of(tile)?.DisplayTileResolution();
        Board.OnTierReached += OnTierReached;
        Board.OnTokenPlaced += OnTokenPlaced;
        game.OnSideQuestCompleted += _ => ShowSideQuestMarks();
    }

    public override void Deinit()
    {
        m_tiles.Keys.ToList().ForEach(RemoveTile);
        Token?.Deinit();
        m_land?.All<Model>().ForEach(model => model.Mesh?.Destroy());
        m_land?.Destroy();
        (Token, m_land, m_links, TokenLook) = (null, null, null, default);
        EnvironmentRenderStateManager.Instance.PopState();
        base.Deinit();
    }

    /// <summary>Scenery and light as the story step has them.</summary>
    public void ApplyStoryStepIndexToStateManager(int storyStepIndex)
    {
        var light = StoryState.Apply(Owner, storyStepIndex)?.m_renderStateTID ?? tid.NULL;
        EnvironmentRenderStateManager.Instance.PopState();
        EnvironmentRenderStateManager.Instance.PushState(light != tid.NULL ? light : m_renderStateTID, this);
    }

    public void ApplyDynamicStates(bool playSounds) => DynamicState.Apply(Owner, m_game.SaveData.GetDynamicStateInitInfo(), playSounds);

    public void ClearTileHighlights()
    {
        foreach (var tile in m_tiles.Values)
            tile.SetHighlighted(false, false);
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
        Token?.SnapToTile(tile);
    }

    private void LayLand(HashSet<IntVector2> road)
    {
        var landscape = new Landscape();
        foreach (var (place, plot) in Owner.Get<BoardScenery>()!.Plan(road))
            landscape.Lay(plot, PositionOf(place, -0.06f));

        // A bed for each tile to drop into.
        foreach (var placement in Board.Template.m_tiles)
            landscape.Lay('m', PositionOf(placement.m_tileCoord, placement.m_tileHeight - 0.3f));
        m_land = new("Scenery", Owner);
        landscape.Show(m_land);
        m_links = m_land.AddModel("Links", null, Tiles.Material);
    }

    /// <summary>Steps back until the whole board is in view. The player may zoom in from there, but never lose it.</summary>
    private void Frame(Vector2 size)
    {
        var reach = MathF.Max(1, MathF.Max((size.X + SIDE_ROOM) / (sm_ordinarySize.X + SIDE_ROOM), size.Y / sm_ordinarySize.Y));
        m_camera.SetCameraMoveAnchorPosition(m_camera.GetCameraMoveAnchorPosition() * reach, resetPan: true);
        m_table.Aim(Owner.Position, reach);
        m_diceNode.LocalPosition = new(1.5f * reach, 0, -size.Y / 2 - 0.65f);
        m_camera.LimitToPresentView();
    }

    private void AddTile(TileInstance tile)
    {
        var table = AssetCacher.Instance.CacheAsset<TileAppearanceTable>(tile.CurrentConnectionPolicy?.m_appearanceTID ?? tid.NULL);
        var look = table?.SelectAppearanceForTile(tile, tile.CreateAppearanceRandom()) ?? tid.NULL;
        if (GameObjectPool.GetFromPool<TileAppearanceVisual>(look, m_tileRoot) is not { } visual)
            return;
        visual.Owner.LocalPosition = PositionOf(tile.PositionData.m_tileCoord, tile.PositionData.m_tileHeight);
        visual.Init(tile);
        m_tiles[tile] = visual;
    }

    private void RemoveTile(TileInstance tile)
    {
        if (m_tiles.Remove(tile, out var visual))
            visual.Deinit();
    }

    private void OnTileLanded(TileInstance tile)
    {
        ClearTileHighlights();
        Of(tile)?.LandOnTile();
    }

    private void OnTierReached(TileInstance tile, TieredTileFunction.TierDefinition tier)
    {
        foreach (var effectTID in tier.m_tierVFXTIDs)
            EffectHelper.CreateEffect(effectTID, m_tileRoot)?.Owner.LocalPosition = PositionOf(tile.PositionData.m_tileCoord);
    }

    private void OnTokenPlaced()
    {
        var links = new MeshBuilder();
        foreach (var (tile, visual) in m_tiles)
        {
            foreach (var next in BoardInstance.ExpandNeighbors(tile).Select(Of).OfType<TileAppearanceVisual>())
                links.Link(visual.Owner.Position, next.Owner.Position);
        }

        m_links!.Mesh?.Destroy();
        m_links.Mesh = links.ToMesh();
        ShowSideQuestMarks();
        UpdatePlayerTokenVisual();
        if (Of(m_game.PlayerToken.CurrentTile) is { } here)
            Token?.SnapToTile(here);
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
