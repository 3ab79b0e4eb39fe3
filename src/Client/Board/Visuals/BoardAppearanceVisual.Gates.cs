namespace MORV.Client;

// How the camera looks at a gate when the token stands there.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>Half the width of a gate, and of two who face each other there.</summary>
    private const float HALF_GATE = 0.6f, HALF_PAIR = 0.8f;

    /// <summary>From the middle of its tile.</summary>
    private static readonly Vector3 sm_beam = new(0, 1.45f, 0.4f);

    /// <summary>How far from the middle of the picture the gate may stand, as parts of the window; the least first.</summary>
    private static readonly List<Vector2> sm_asides =
    [
        .. from x in Enumerable.Range(-3, 7)
           from y in Enumerable.Range(-3, 7)
           let aside = new Vector2(x, y) * 0.07f
           orderby aside.Length()
           select aside,
    ];

    /// <summary>
    /// The nearest view in which no button or panel covers a gate and those who stand there. No other gate lies behind them
    /// either: it is in sight, or out of the picture.
    /// </summary>
    /// <param name="nearest">The zoom that is wanted.</param>
    public (Vector3 Place, float Zoom) FindViewOfGate(TileAppearanceVisual gate, float nearest)
    {
        const float STEP = 2;

        var (place, zoom) = (m_camera.GetCameraMoveAnchorPosition(), m_camera.CurrentFOVLevel);
        var others = m_tiles.Values.Where(tile => tile != gate && tile.Tile.HasActiveBlockade).ToList();
        var cover = new BoardOcclusion();

        // The widest shows the whole board, which lies clear of all that.
        m_camera.CurrentFOVLevel = nearest;
        while (!sm_asides.Exists(IsClear) && m_camera.CurrentFOVLevel < m_camera.FOVMax)
            m_camera.CurrentFOVLevel = Math.Min(m_camera.CurrentFOVLevel + STEP, m_camera.FOVMax);
        var found = (m_camera.GetCameraMoveAnchorPosition(), m_camera.CurrentFOVLevel);

        m_camera.SetCameraMoveAnchorPosition(place, resetPan: false);
        m_camera.CurrentFOVLevel = zoom;
        return found;

        bool IsClear(Vector2 aside)
        {
            var way = gate.Owner.Position - m_camera.ViewportPointToPanBoundsPoint(new Vector2(0.5f) + aside);
            var there = m_camera.GetCameraMoveAnchorPosition() + way with { Y = 0 };
            m_camera.ClampToBoundaries(ref there);
            m_camera.SetCameraMoveAnchorPosition(there, resetPan: false);
            var pair = PlaceOfGate(gate, HALF_PAIR);
            return pair is { X: >= 0, Y: >= 0 } && pair.X + pair.Width <= 1 && pair.Y + pair.Height <= 1 && !cover.Hides(pair)
                && !others.Exists(other => cover.Hides(PlaceOfGate(other, HALF_GATE)));
        }
    }

    /// <param name="half">Half of its width.</param>
    private Rect PlaceOfGate(TileAppearanceVisual tile, float half)
    {
        var (foot, side) = (tile.Owner.Position, new Vector3(half, 0, 0));
        return BoardOcclusion.PlaceOf([foot - side, foot + side, foot + sm_beam - side, foot + sm_beam + side], m_camera.Camera);
    }
}
