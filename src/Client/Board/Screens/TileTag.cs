namespace MORV.Client;

/// <summary>
/// A paper tag over a tile: it names the one that the token is bound for, and explains the one under the pointer. Where a walk ends
/// early, it says why.
/// </summary>
public sealed class TileTag : AttachedToWorldObjectUI
{
    /// <summary>How high it hangs: right over the tile, over the arrow that marks it, or over the enemy who stands there.</summary>
    private const float OVER_TILE = 0.1f, OVER_ARROW = 0.8f, OVER_ENEMY = 1.3f;

    /// <summary>What the column of buttons takes up at the right.</summary>
    private const float BUTTONS = 100;

    private const float LEFT_MARGIN = 24;

    /// <summary>From the middle of a tile to its near edge.</summary>
    private const float NEAR_EDGE = 0.6f;

    /// <summary>Half of what the token takes up, and the space between it and a tag beside it.</summary>
    private const float TOKEN = 56, GAP = 10;

    /// <summary>How far it may hang from over its tile, in parts of its own width; the least first.</summary>
    private static readonly float[] sm_asides = [0, -0.15f, 0.15f, -0.3f, 0.3f, -0.45f, 0.45f];

    private readonly Label m_nameText = null!;
    private readonly Label m_descriptionText = null!;

    private BoardStepProcessor? m_processor;
    private (TileInstance?, TileTemplate?, bool, bool) m_shown;
    private BoardOcclusion? m_cover;

    /// <summary>1: it hangs to the right of where the token arrives; -1: to the left; 0: the token hasn't set out yet.</summary>
    private int m_side;

    /// <summary>There was no room beside the goal, so it hangs on the near side of that.</summary>
    private bool m_isUnder;

    /// <summary>Once there was no room at the goal, it stays away until the next walk: it would only flash up.</summary>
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
            m_cover = new();
            var description = Describe(tile, kind);
            m_nameText.SetText(kind.DisplayName);
            m_descriptionText.SetText(description);
            m_descriptionText.Owner.IsActive = (isExplaining || endsWalks) && description is not null;
            m_side = 0;
            m_isUnder = false;
            m_hasRoom = true;
            // Its place depends on its height.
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
        // Also the very first one, which isn't called a gate yet.
        if (tile.Tile.HasActiveBlockade)
            return tile.FaceOffOpponent is not null ? "TILE_GATE_DESC" : IsQuestTarget(tile.Tile) ? "TILE_MARKED_DESC" : "TILE_STOP_DESC";
        var asksNobody = tile.Tile.GetActiveTileFunction() is TeleportTileFunction
            && !tile.Tile.ShouldShowTeleportPrompt(TileLocalDirection.NextTile);
        return asksNobody ? "TILE_ROAD_END_DESC" : kind.Description;
    }

    /// <summary>Others wait on the way to what the quest asks for.</summary>
    private static bool IsQuestTarget(TileInstance tile) =>
        tile.Board.CurrentGoalInstance?.Quest.m_progressCounter?.TileTypeMatches(tile.Template.m_descriptorTIDs) == true;

    /// <summary>
    /// It moves aside for buttons and for the token, or hangs on the tile's near side. Only where that is taken too it hangs beside the
    /// token, where it could pass for the tag of another tile. Over a tile that lies behind the buttons there is no room for it.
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
        var (middle, away) = (CanvasPointOf(token.Owner.Position).X, DistanceFromToken(tag));
        var side = over.X < middle ? -1 : 1;
        return TryMoveTo(middle + side * away, tag) || TryMoveTo(middle - side * away, tag);
    }

    /// <summary>Beside it, or else under it. It stays where it was first, so that it doesn't jump about.</summary>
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

    /// <summary>On the side from which the token doesn't come, or on the other one where there is no room.</summary>
    private bool TryPlaceBeside(TileAppearanceVisual goal, Box tag, Vector2 over)
    {
        // Beside the arrow it may also hang lower than that: it finds room under the quests.
        var low = Math.Min(over.Y, CanvasPointOf(goal.Owner.Position + new Vector3(0, OVER_TILE, 0.35f)).Y);
        foreach (var side in (ReadOnlySpan<int>)[m_side, -m_side])
        {
            foreach (var height in (ReadOnlySpan<float>)[over.Y, low])
            {
                var place = new Vector2(over.X + side * DistanceFromToken(tag), height);
                tag.AnchoredPosition = place;
                // At the edge of the window it would be pushed back to where the token arrives.
                if (!TryMoveTo(place.X, tag) || tag.AnchoredPosition != place)
                    continue;
                m_side = side;
                return true;
            }
        }
        return false;
    }

    /// <summary>Hangs it there, or as near as the edges of the window allow.</summary>
    private bool TryMoveTo(float place, Box tag)
    {
        var room = (Owner.Box!.Area.Width - tag.Area.Width) / 2;
        tag.AnchoredPosition = new(Math.Clamp(place, LEFT_MARGIN - room, room - BUTTONS), tag.AnchoredPosition.Y);
        return !CoversToken(tag) && !m_cover!.Hides(BoardOcclusion.PlaceOf(tag));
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

    private float NearEdgeOf(TileAppearanceVisual tile) => CanvasPointOf(tile.Owner.Position - new Vector3(0, 0, NEAR_EDGE)).Y;

    private static float DistanceFromToken(Box tag) => TOKEN + GAP + tag.Area.Width / 2;
}
