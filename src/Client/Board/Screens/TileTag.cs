namespace MORV.Client;

/// <summary>
/// A paper tag above a tile. It names the tile to which the token is moving, or explains the one under the mouse. If a movement ends early,
/// it says why.
/// </summary>
public sealed class TileTag : AttachedToWorldObjectUI
{
    /// <summary>The tag's height: directly above the tile, above the arrow that marks it, or above the enemy on it.</summary>
    private const float OVER_TILE = 0.1f, OVER_ARROW = 0.8f, OVER_ENEMY = 1.3f;

    /// <summary>The width of the column of buttons at the right.</summary>
    private const float BUTTONS = 100;

    private const float LEFT_MARGIN = 24;

    /// <summary>The distance from the centre of a tile to its near edge.</summary>
    private const float NEAR_EDGE = 0.6f;

    /// <summary>Half the token's width, and the gap between the token and a tag beside it.</summary>
    private const float TOKEN = 56, GAP = 10;

    /// <summary>How far a throw's total rises above the die, and half its width.</summary>
    private const float TOTAL_HEIGHT = 150, TOTAL = 30;

    /// <summary>The space that a resting die may take.</summary>
    private static readonly Vector3 sm_dieSpace = new(0.9f, 0.66f, 0.9f);

    /// <summary>How far the tag may be moved sideways from its tile, as fractions of its own width, in the order in which they are tried.</summary>
    private static readonly float[] sm_asides = [0, -0.15f, 0.15f, -0.3f, 0.3f, -0.45f, 0.45f];

    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly Label m_descriptionText = null!;

    private BoardStepProcessor? m_processor;
    private (TileInstance?, TileTemplate?, bool, bool) m_shown;
    private BoardOcclusion? m_occlusion;

    /// <summary>The far edge of the die that decided the movement. Kept after the die has gone, so that the tag doesn't jump.</summary>
    private Vector3? m_dieEdge;

    /// <summary>The side of the destination on which the tag hangs: 1 for right, -1 for left, 0 if not decided yet.</summary>
    private int m_side;

    /// <summary>Whether the tag is below the destination, because there is no room beside it.</summary>
    private bool m_isUnder;

    /// <summary>Whether there is room at the destination. If not, the tag stays hidden until the next movement, so that it doesn't flash.</summary>
    private bool m_hasRoom;

    public void Initialize(BoardStepProcessor processor) => m_processor = processor;

    protected override void OnDeactivated() => m_processor = null;

    protected override void OnFrame()
    {
        var isExplaining = m_processor is { IsProcessing: false };
        var tile = m_processor?.Visual is not { IsLive: true } board ? null
            : !isExplaining ? board.Goal
            : Ui.IsOverWidget(InputSystem.STANDARD_TOUCH_ID) ? null
            : board.TileAt(Input.MousePosition);
        var kind = AssetCacher.Instance.CacheAsset<DescriptorTemplate>(tile?.Tile.DisplayDescriptorTID ?? tid.NULL);
        m_attached!.Owner.IsActive = kind is not null;
        if (tile is null || kind is null)
        {
            m_shown = default;
            return;
        }

        var endsWalks = tile.Tile.HasActiveBlockade;
        if (m_shown != (tile.Tile, tile.Tile.Template, isExplaining, endsWalks))
        {
            m_shown = (tile.Tile, tile.Tile.Template, isExplaining, endsWalks);
            m_occlusion = new();
            m_dieEdge = isExplaining ? null : DiceVisualizationManager.Instance.PrimaryVisualization?.FarEdge?.Position;
            var description = Describe(tile, kind);
            m_nameText.SetText(kind.DisplayName);
            m_descriptionText.SetText(description);
            m_descriptionText.Owner.IsActive = (isExplaining || endsWalks) && description is not null;
            m_side = 0;
            m_isUnder = false;
            m_hasRoom = true;
            // The tag's position depends on its height.
            Ui.LayoutNow();
        }

        var above = new Vector3(0, tile.FaceOffOpponent is not null ? OVER_ENEMY : tile.IsGoal ? OVER_ARROW : OVER_TILE, 0.35f);
        Init(tile, above, m_processor!.Visual!.Camera);
        KeepUnderCounters();
        m_hasRoom = isExplaining ? TryPlaceOver(tile, m_attached) : m_hasRoom && TryPlaceAt(tile, m_attached);
        m_attached.Alpha = m_hasRoom ? 1 : 0;
    }

    private static LocalizationText? Describe(TileAppearanceVisual tile, DescriptorTemplate kind)
    {
        // The tile's own description may not mention the blockade: the very first one isn't called a gate yet.
        if (tile.Tile.HasActiveBlockade)
            return tile.FaceOffOpponent is not null ? "TILE_GATE_DESC" : IsQuestTarget(tile.Tile) ? "TILE_MARKED_DESC" : "TILE_STOP_DESC";
        var asksNobody = tile.Tile.GetActiveTileFunction() is TeleportTileFunction
            && !tile.Tile.ShouldShowTeleportPrompt(TileLocalDirection.NextTile);
        return asksNobody ? "TILE_ROAD_END_DESC" : kind.Description;
    }

    /// <summary>Returns whether the current quest is about this tile. Other tiles may stop the token on the way there.</summary>
    private static bool IsQuestTarget(TileInstance tile) =>
        tile.Board.CurrentGoalInstance?.Quest.m_progressCounter?.TileTypeMatches(tile.Template.DescriptorTIDs) == true;

    /// <summary>
    /// Finds a place for the tag above its tile or at the tile's near edge, where it may move aside for buttons and the token. The last
    /// choice is beside the token, where it could be mistaken for another tile's tag. Returns false if there is no room, for example if the
    /// tile is behind the buttons.
    /// </summary>
    private bool TryPlaceOver(TileAppearanceVisual tile, Box tag)
    {
        var over = tag.AnchoredPosition;
        foreach (var height in (ReadOnlySpan<float>)[over.Y, NearEdgeOf(tile) - tag.Area.Height])
        {
            foreach (var aside in sm_asides)
            {
                tag.AnchoredPosition = new(over.X, height);
                if (TryMoveTo(over.X + aside * tag.Area.Width, tag))
                    return true;
            }
        }
        if (m_processor!.Visual!.Token is not { } token)
            return false;
        tag.AnchoredPosition = over;
        var middle = CanvasPointOf(token.Owner.Position).X;
        var away = DistanceFromToken(tag);
        var side = over.X < middle ? -1 : 1;
        return TryMoveTo(middle + side * away, tag) || TryMoveTo(middle - side * away, tag);
    }

    /// <summary>Finds a place for the tag beside the destination, or else below it, and keeps it so that the tag doesn't jump around.</summary>
    private bool TryPlaceAt(TileAppearanceVisual goal, Box tag)
    {
        var over = tag.AnchoredPosition;
        var isNew = m_side == 0;
        if (isNew)
            m_side = m_processor!.Visual!.Token is { } token && CanvasPointOf(token.Owner.Position).X > over.X ? -1 : 1;
        if (!m_isUnder && TryPlaceBeside(goal, tag, over))
            return true;

        m_isUnder |= isNew;
        tag.AnchoredPosition = new(over.X, NearEdgeOf(goal) - tag.Area.Height);
        return m_isUnder && TryMoveTo(over.X, tag);
    }

    /// <summary>Tries the side from which the token doesn't come, then the other one.</summary>
    private bool TryPlaceBeside(TileAppearanceVisual goal, Box tag, Vector2 over)
    {
        // The tag may also hang lower, next to the arrow, where there is room below the quests.
        var low = Math.Min(over.Y, CanvasPointOf(goal.Owner.Position + new Vector3(0, OVER_TILE, 0.35f)).Y);
        foreach (var side in (ReadOnlySpan<int>)[m_side, -m_side])
        {
            foreach (var height in (ReadOnlySpan<float>)[over.Y, low])
            {
                var place = new Vector2(over.X + side * DistanceFromToken(tag), height);
                tag.AnchoredPosition = place;
                // At the edge of the window, the tag would be pushed back to where the token arrives.
                if (!TryMoveTo(place.X, tag) || tag.AnchoredPosition != place)
                    continue;
                m_side = side;
                return true;
            }
        }
        return false;
    }

    /// <summary>Moves the tag there, or as near as the edges of the window allow, and returns whether it covers nothing.</summary>
    private bool TryMoveTo(float place, Box tag)
    {
        var room = (Owner.Box!.Area.Width - tag.Area.Width) / 2;
        tag.AnchoredPosition = new(Math.Clamp(place, LEFT_MARGIN - room, room - BUTTONS), tag.AnchoredPosition.Y);
        return !CoversToken(tag) && !CoversThrow(tag) && !m_occlusion!.Hides(BoardOcclusion.PlaceOf(tag));
    }

    private bool CoversToken(Box tag)
    {
        if (m_processor!.Visual!.Token is not { } token)
            return false;
        var foot = CanvasPointOf(token.Owner.Position);
        var top = CanvasPointOf(token.Top.Position);
        var place = tag.AnchoredPosition;
        return MathF.Abs(place.X - foot.X) < TOKEN + tag.Area.Width / 2 && place.Y < top.Y && place.Y + tag.Area.Height > foot.Y;
    }

    /// <summary>Returns whether the tag would hide the die, or the total that floats up from it.</summary>
    private bool CoversThrow(Box tag)
    {
        if (m_dieEdge is not { } edge)
            return false;
        var top = CanvasPointOf(edge);
        var halfWidth = Math.Max(TOTAL, CanvasPointOf(edge + sm_dieSpace / 2 * Vector3.UnitX).X - top.X);
        var bottom = CanvasPointOf(edge - sm_dieSpace * new Vector3(0, 1, 1)).Y;
        var place = tag.AnchoredPosition;
        return MathF.Abs(place.X - top.X) < halfWidth + tag.Area.Width / 2 && place.Y < top.Y + TOTAL_HEIGHT && place.Y + tag.Area.Height > bottom;
    }

    private float NearEdgeOf(TileAppearanceVisual tile) => CanvasPointOf(tile.Owner.Position - new Vector3(0, 0, NEAR_EDGE)).Y;

    private static float DistanceFromToken(Box tag) => TOKEN + GAP + tag.Area.Width / 2;
}
