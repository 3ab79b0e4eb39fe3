namespace MORV.Client;

// The land around the road, the marks that show its way, and how much of it all the camera sees.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>The extent, scenery included, that the lamp is made for.</summary>
    private static readonly Vector2 sm_ordinarySize = new(9, 7);

    /// <summary>The part of the window, from the lower left, that buttons and panels leave free.</summary>
    private static readonly Rect sm_freeView = new(0.03f, 0.15f, 0.94f, 0.73f);

    /// <summary>Of that, what the goal at the upper left and the buttons at the right cover when the land is large.</summary>
    private static readonly Rect[] sm_coveredView = [new(0, 0.7f, 0.25f, 0.3f), new(0.9f, 0.32f, 0.1f, 0.36f)];

    /// <summary>For land whose road would run below them.</summary>
    private static readonly Rect sm_clearView = new(0.03f, 0.15f, 0.89f, 0.66f);

    /// <summary>For land on which a figure would stand behind the quests, though its tile is free.</summary>
    private static readonly Rect sm_viewBesideQuests = new(0.14f, 0.15f, 0.8f, 0.73f);

    /// <summary>What two quests cover.</summary>
    private static readonly Rect sm_quests = new(0, 0.57f, 0.24f, 0.43f);

    /// <summary>From a tile's middle to the outer edge of a face there: of the token, when it stands aside for an enemy.</summary>
    private static readonly Vector3 sm_face = new(-0.86f, 1, 0);

    private SceneObject? m_land;
    private Model? m_links;

    /// <summary>What the camera sees while the whole board is in view.</summary>
    private Rect m_wholeView;

    private BoardScenery Scenery => field ??= Owner.Get<BoardScenery>()!;

    private void LayLand()
    {
        var road = Board.Template.m_tiles;
        m_land = new("Scenery", m_tileRoot);
        var (least, most) = Scenery.Lay(m_land, road, m_tileSize);
        m_links = m_land.AddModel("Way", null, Finishes.Glowing(0.5f));

        // The middle of the land is the middle of the table.
        var middle = (least + most) / 2 * m_tileSize;
        m_tileRoot.LocalPosition = new(-middle.X, Tiles.HEIGHT, -middle.Y);
        m_land.LocalPosition = new(0, -Tiles.HEIGHT, 0);
        Frame((most - least + Vector2.One) * m_tileSize, road.Max(tile => tile.m_tileHeight));
    }

    private void ClearLand()
    {
        m_land?.All<Model>().ForEach(model => model.Mesh?.Destroy());
        m_land?.Destroy();
        (m_land, m_links) = (null, null);
    }

    /// <summary>Fills the window with the board. The player may zoom in from there, but never lose it.</summary>
    /// <param name="size">Of the land.</param>
    /// <param name="rise">From its nearest row to its furthest.</param>
    private void Frame(Vector2 size, float rise)
    {
        var reach = MathF.Max(1, MathF.Max(size.X / sm_ordinarySize.X, size.Y / sm_ordinarySize.Y));
        m_table.Aim(Owner.Position, reach);
        m_diceNode.LocalPosition = new(1.5f * reach, 0, -size.Y / 2 - 0.4f);
        var (half, high) = (size / 2, Tiles.HEIGHT + 0.5f + rise);
        See(sm_freeView);
        if (Board.Template.m_tiles.Any(IsCovered))
            See(sm_clearView);
        else if (Board.Template.m_tiles.Any(HidesFigure))
            See(sm_viewBesideQuests);
        m_wholeView = m_camera.VisibleArea();

        void See(Rect part) => m_camera.SetCameraMoveAnchorPosition(m_camera.PlaceToSee(Owner.Position,
            [new(-half.X, 0, -half.Y), new(half.X, 0, -half.Y), new(-half.X, high, half.Y), new(half.X, high, half.Y)], part), resetPan: true);
    }

    private bool IsCovered(TilePlacementData tile)
    {
        var seen = WhereSeen(PositionOf(tile));
        return sm_coveredView.Any(part => part.Contains(seen));
    }

    private bool HidesFigure(TilePlacementData tile) => sm_quests.Contains(WhereSeen(PositionOf(tile) + sm_face));

    private Vector2 WhereSeen(Vector3 place) => m_camera.ScreenToViewport(m_camera.WorldToScreen(place).AsVector2());

    /// <param name="own">Null: as everywhere.</param>
    private void LimitCamera(CameraBoundaries? own) =>
        m_camera.OverrideCameraBoundaries((own ?? m_camera.ActiveCameraSettings.CameraBoundaries)?.Around(m_wholeView));

    /// <summary>Marks between the tiles that show which way the road runs.</summary>
    private void ShowWay()
    {
        var links = new MeshBuilder();
        foreach (var (tile, visual) in m_tiles)
        {
            foreach (var next in BoardInstance.ExpandNeighbors(tile).Select(Of).OfType<TileAppearanceVisual>())
                links.Link(visual.Owner.LocalPosition, next.Owner.LocalPosition, Scenery.Arrow);
        }

        m_links!.Owner.LocalPosition = new(0, Tiles.HEIGHT, 0);
        m_links.Mesh?.Destroy();
        m_links.Mesh = links.ToMesh();
    }
}
