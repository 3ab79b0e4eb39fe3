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

    /// <summary>Half of what the token takes up where it arrives.</summary>
    private const float TOKEN = 56;

    /// <summary>How far it may hang from over its tile, in parts of its own width; the least first.</summary>
    private static readonly float[] sm_asides = [0, -0.15f, 0.15f, -0.3f, 0.3f, -0.45f, 0.45f];

    private readonly Label m_nameText = null!;
    private readonly Label m_descriptionText = null!;

    private BoardStepProcessor? m_processor;
    private (TileInstance?, TileTemplate?, bool, bool) m_shown;
    private BoardCover? m_cover;

    /// <summary>1: the token comes from the left, so the tag hangs to the right of where it arrives; -1: the other way round.</summary>
    private int m_side;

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
            return;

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
            // Its place depends on its height.
            Ui.LayoutNow();
        }

        var above = new Vector3(0, tile.FaceOffOpponent is not null ? OVER_ENEMY : tile.IsGoal ? OVER_ARROW : OVER_TILE, 0.35f);
        Init(tile, above, m_processor!.Visual!.Camera);
        if (!isExplaining)
            LeaveWayFree(m_attached);
        KeepUnderCounters();
        m_attached.Alpha = LeavesButtonsFree(m_attached) ? 1 : 0;
    }

    private static LocalizationText? Describe(TileAppearanceVisual tile, DescriptorTemplate kind)
    {
        // A gate's own words tell that walks end there.
        if (tile.Tile.HasActiveBlockade)
            return tile.FaceOffOpponent is null ? "TILE_MARKED_DESC" : kind.Description;
        var asksNobody = tile.Tile.GetActiveTileFunction() is TeleportTileFunction
            && !tile.Tile.ShouldShowTeleportPrompt(TileLocalDirection.NextTile);
        return asksNobody ? "TILE_ROAD_END_DESC" : kind.Description;
    }

    /// <summary>It keeps to the side that it took when the token set out.</summary>
    private void LeaveWayFree(Box tag)
    {
        if (m_processor!.Visual!.Token is not { } token)
            return;
        if (m_side == 0)
            m_side = CanvasPointOf(token.Owner.Position).X <= tag.AnchoredPosition.X ? 1 : -1;
        tag.AnchoredPosition += new Vector2(m_side * (TOKEN + tag.Area.Width / 2), 0);
    }

    /// <summary>It moves aside for them. Over a tile that lies behind them there is no room for it.</summary>
    private bool LeavesButtonsFree(Box tag)
    {
        var over = tag.AnchoredPosition;
        foreach (var aside in sm_asides)
        {
            tag.AnchoredPosition = over + new Vector2(aside * tag.Area.Width, 0);
            KeepBesideButtons(tag);
            if (!m_cover!.Hides(BoardCover.PlaceOf(tag)))
                return true;
        }
        return false;
    }

    private void KeepBesideButtons(Box tag)
    {
        var room = (Owner.Box!.Area.Width - tag.Area.Width) / 2;
        tag.AnchoredPosition = new(Math.Clamp(tag.AnchoredPosition.X, LEFT_MARGIN - room, room - BUTTONS), tag.AnchoredPosition.Y);
    }
}
