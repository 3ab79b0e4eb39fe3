namespace MORV.Client;

// The scenery around the tiles, the marks between them, and how much of all this the camera shows.
public sealed partial class BoardAppearanceVisual
{
    private const float DESIGNED_ASPECT = 16 / 9f;

    /// <summary>The size of a board with its scenery for which the lamp is designed.</summary>
    private static readonly Vector2 sm_ordinarySize = new(9, 7);

    /// <summary>The part of the window that isn't covered by buttons and panels, from the lower left.</summary>
    private static readonly Rect sm_freeView = new(0.03f, 0.15f, 0.94f, 0.73f);

    /// <summary>The parts of the window that the buttons at the right and the roll button cover.</summary>
    private static readonly Rect sm_buttons = new(0.93f, 0, 0.07f, 0.63f), sm_rollButton = new(0.43f, 0, 0.14f, 0.32f);

    /// <summary>The offset from a tile's centre to the outer edge of the token's face, when the token makes room for an enemy.</summary>
    private static readonly Vector3 sm_face = new(-0.86f, 1, 0);

    private SceneObject? m_land;
    private Model? m_links;

    /// <summary>The visible area when the camera shows the whole board.</summary>
    private Rect m_wholeView;

    private BoardScenery Scenery => field ??= Owner.Get<BoardScenery>()!;

    private void LayLand()
    {
        var road = Board.Template.Tiles;
        m_land = new("Scenery", m_tileRoot);
        var (least, most) = Scenery.Lay(m_land, road, m_tileSize);
        m_links = m_land.AddModel("Way", null, SceneMaterials.Glowing(0.5f));

        // Put the centre of the scenery at the centre of the table.
        var middle = (least + most) / 2 * m_tileSize;
        m_tileRoot.LocalPosition = new(-middle.X, Tiles.HEIGHT, -middle.Y);
        m_land.LocalPosition = new(0, -Tiles.HEIGHT, 0);
        Frame((most - least + Vector2.One) * m_tileSize, road.Max(tile => tile.TileHeight));
    }

    private void ClearLand()
    {
        m_land?.All<Model>().ForEach(model => model.Mesh?.Destroy());
        m_land?.Destroy();
        m_land = null;
        m_links = null;
    }

    /// <summary>Places the camera so that the board fills the window. The player may zoom in from there, but can't lose sight of the board.</summary>
    /// <param name="size">The size of the land.</param>
    /// <param name="rise">How much higher the furthest row is than the nearest one.</param>
    private void Frame(Vector2 size, float rise)
    {
        var reach = MathF.Max(1, MathF.Max(size.X / sm_ordinarySize.X, size.Y / sm_ordinarySize.Y));
        m_table.Aim(Owner.Position, reach);
        var half = size / 2;
        var high = Tiles.HEIGHT + 0.5f + rise;
        // The token's outermost position is at the left of the nearest tiles.
        var outermost = PositionOf(Board.Template.Tiles.MinBy(tile => tile.TileCoord.X + tile.TileCoord.Y)!) + sm_face - Owner.Position;
        Vector3[] corners =
            [new(-half.X, 0, -half.Y), new(half.X, 0, -half.Y), new(-half.X, high, half.Y), new(half.X, high, half.Y), outermost];
        See(FindClearView());
        m_wholeView = m_camera.VisibleArea();
        PlaceDice(-size.Y / 2);

        // If tiles would be behind the buttons or the quests, shift the board away from them, in the direction that leaves it largest. Only
        // the roll button always needs a shift upwards.
        Rect FindClearView()
        {
            const float STEP = 0.01f, LEAST = 0.4f;

            var best = sm_freeView;
            var nearest = float.MaxValue;
            for (var view = sm_freeView; view.Height > LEAST; view.Height -= 2 * STEP)
            {
                var part = view;
                See(part);
                // Check both each time, because a board that moves away from the quests may get behind the buttons.
                for (; part.Width > LEAST; See(part))
                {
                    if (part.Height > LEAST && Board.Template.Tiles.Any(IsBehindRollButton))
                    {
                        part = part with { Y = part.Y + STEP, Height = part.Height - STEP };
                        continue;
                    }
                    var isBehindButtons = Board.Template.Tiles.Any(IsBehindButtons);
                    if (!isBehindButtons && !Board.Template.Tiles.Any(IsBehindQuests))
                        break;
                    part = part with { X = part.X + (isBehindButtons ? 0 : STEP), Width = part.Width - STEP };
                }
                // From the same height, a board that is lower in the window is nearer, and therefore larger.
                var distance = m_camera.WorldToScreen(Owner.Position).Z;
                if (distance < nearest)
                {
                    best = part;
                    nearest = distance;
                }
            }
            return best;
        }

        void See(Rect part) => m_camera.SetCameraMoveAnchorPosition(m_camera.PlaceToSee(Owner.Position, corners, part), resetPan: true);
    }

    /// <summary>Makes the dice land on the table in front of the board, where they are seen between the roll button and the heroes.</summary>
    /// <param name="edge">Where the land ends.</param>
    private void PlaceDice(float edge)
    {
        const float RIGHT_OF_CENTRE = 0.108f, HEIGHT = 0.08f, LEAST_DISTANCE = 0.4f;

        // If the window is wider than 16:9, the buttons are nearer to its centre. If it is narrower, they are smaller.
        var window = Device.ScreenSize;
        var relativeWidth = window.X / (window.Y * DESIGNED_ASPECT);
        var right = RIGHT_OF_CENTRE / Math.Max(1, relativeWidth);
        var ray = m_camera.ScreenPointToRay(new Vector2(0.5f + right, HEIGHT * Math.Min(1, relativeWidth)) * window);
        var seen = ray.Origin + ray.Direction * ((Owner.Position.Y - ray.Origin.Y) / ray.Direction.Y) - Owner.Position;
        m_diceNode.LocalPosition = new(seen.X, 0, Math.Min(seen.Z, edge - LEAST_DISTANCE));
    }

    private bool IsBehindButtons(TilePlacementData tile) => sm_buttons.Contains(WhereSeen(PositionOf(tile)));

    private bool IsBehindRollButton(TilePlacementData tile) => sm_rollButton.Contains(WhereSeen(PositionOf(tile)));

    /// <summary>Returns whether the quests cover the tile or a figure on it.</summary>
    private bool IsBehindQuests(TilePlacementData tile) => IsBehindQuests(PositionOf(tile)) || IsBehindQuests(PositionOf(tile) + sm_face);

    /// <summary>
    /// Returns whether the quests cover this point. They are in a square in the upper left corner, and in the lower left one. If the window
    /// is wider than 16:9, their size only depends on the height.
    /// </summary>
    private bool IsBehindQuests(Vector3 place)
    {
        const float PART_OF_WIDTH = 0.25f;

        var window = Device.ScreenSize;
        var seen = m_camera.WorldToScreen(place);
        var reach = PART_OF_WIDTH * Math.Min(window.X, window.Y * DESIGNED_ASPECT);
        return seen.X < reach && (window.Y - seen.Y < reach || seen.Y < reach * 0.45f);
    }

    private Vector2 WhereSeen(Vector3 place) => m_camera.ScreenToViewport(m_camera.WorldToScreen(place).AsVector2());

    /// <param name="own">Special boundaries, or null for the usual ones.</param>
    private void LimitCamera(CameraBoundaries? own) =>
        m_camera.OverrideCameraBoundaries((own ?? m_camera.ActiveCameraSettings.CameraBoundaries)?.Around(m_wholeView));

    /// <summary>Creates the marks between the tiles, which show the directions of the paths.</summary>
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
