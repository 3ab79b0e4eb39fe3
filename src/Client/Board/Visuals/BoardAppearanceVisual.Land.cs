namespace MORV.Client;

// The land around the road, the marks that show its way, and how much of it all the camera sees.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>The extent, scenery included, that the lamp is made for.</summary>
    private static readonly Vector2 sm_ordinarySize = new(9, 7);

    /// <summary>The part of the window, from the lower left, that buttons and panels leave free.</summary>
    private static readonly Rect sm_freeView = new(0.03f, 0.15f, 0.94f, 0.73f);

    /// <summary>What the buttons at the right and the one for throws cover of it.</summary>
    private static readonly Rect[] sm_buttons = [new(0.9f, 0.32f, 0.1f, 0.36f), new(0.81f, 0, 0.19f, 0.31f)];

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
        m_links = m_land.AddModel("Way", null, SceneMaterials.Glowing(0.5f));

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
        // Nowhere does the token lean further out than on the left of the nearest tiles.
        var outermost = PositionOf(Board.Template.m_tiles.MinBy(tile => tile.m_tileCoord.X + tile.m_tileCoord.Y)!) + sm_face - Owner.Position;
        Vector3[] corners =
            [new(-half.X, 0, -half.Y), new(half.X, 0, -half.Y), new(-half.X, high, half.Y), new(half.X, high, half.Y), outermost];
        See(FindClearView());
        m_wholeView = m_camera.VisibleArea();

        // A road that would run below the buttons or the quests moves away from them: down or aside, whatever leaves it larger.
        Rect FindClearView()
        {
            const float STEP = 0.01f, LEAST = 0.4f;

            var (best, nearest) = (sm_freeView, float.MaxValue);
            for (var view = sm_freeView; view.Height > LEAST; view.Height -= 2 * STEP)
            {
                var part = view;
                See(part);
                // Each time anew: what moves away from the quests may get behind the buttons.
                for (; part.Width > LEAST; See(part))
                {
                    var isBehindButtons = Board.Template.m_tiles.Any(IsBehindButtons);
                    if (!isBehindButtons && !Board.Template.m_tiles.Any(IsBehindQuests))
                        break;
                    part = part with { X = part.X + (isBehindButtons ? 0 : STEP), Width = part.Width - STEP };
                }
                // Seen from the same height, a board that lies lower in the window is nearer, and so larger.
                var distance = m_camera.WorldToScreen(Owner.Position).Z;
                if (distance < nearest)
                    (best, nearest) = (part, distance);
            }
            return best;
        }

        void See(Rect part) => m_camera.SetCameraMoveAnchorPosition(m_camera.PlaceToSee(Owner.Position, corners, part), resetPan: true);
    }

    private bool IsBehindButtons(TilePlacementData tile)
    {
        var seen = WhereSeen(PositionOf(tile));
        return sm_buttons.Any(part => part.Contains(seen));
    }

    /// <summary>The tile, or a figure on it.</summary>
    private bool IsBehindQuests(TilePlacementData tile) => IsBehindQuests(PositionOf(tile)) || IsBehindQuests(PositionOf(tile) + sm_face);

    /// <summary>Two quests are as wide as high. In a window that is wider than the screens were designed for, they grow with its height alone.</summary>
    private bool IsBehindQuests(Vector3 place)
    {
        const float PART_OF_WIDTH = 0.25f, DESIGNED_ASPECT = 16 / 9f;

        var (window, seen) = (Device.ScreenSize, m_camera.WorldToScreen(place));
        var reach = PART_OF_WIDTH * Math.Min(window.X, window.Y * DESIGNED_ASPECT);
        return seen.X < reach && window.Y - seen.Y < reach;
    }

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
