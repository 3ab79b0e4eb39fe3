namespace MORV.Client;

// Finds the camera position when the token is standing at a gate.
public sealed partial class BoardAppearanceVisual
{
    /// <summary>Half the width of a gate, and of the two figures that face each other there.</summary>
    private const float HALF_GATE = 0.6f, HALF_PAIR = 0.8f;

    /// <summary>The position of the gate's top beam, relative to the centre of its tile.</summary>
    private static readonly Vector3 sm_beam = new(0, 1.45f, 0.4f);

    /// <summary>Possible positions of the gate relative to the centre of the picture, as fractions of the window, the nearest first.</summary>
    private static readonly List<Vector2> sm_asides =
    [
        .. from x in Enumerable.Range(-3, 7)
           from y in Enumerable.Range(-3, 7)
           let aside = new Vector2(x, y) * 0.07f
           orderby aside.Length()
           select aside,
    ];

    /// <summary>
    /// Finds the closest view in which no button or panel covers the gate and its figures. Other gates aren't covered either: they are
    /// either visible or outside the picture.
    /// </summary>
    /// <param name="nearest">The wanted zoom.</param>
    public (Vector3 Place, float Zoom) FindViewOfGate(TileAppearanceVisual gate, float nearest)
    {
        const float STEP = 2;

        var place = m_camera.GetCameraMoveAnchorPosition();
        var zoom = m_camera.CurrentFOVLevel;
        var others = m_tiles.Values.Where(tile => tile != gate && tile.Tile.HasActiveBlockade).ToList();
        var occlusion = new BoardOcclusion();

        // The widest view is always clear, because it shows the whole board beside the buttons and panels.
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
            return pair is { X: >= 0, Y: >= 0 } && pair.X + pair.Width <= 1 && pair.Y + pair.Height <= 1 && !occlusion.Hides(pair)
                && !others.Exists(other => occlusion.Hides(PlaceOfGate(other, HALF_GATE)));
        }
    }

    /// <param name="half">Half the gate's width.</param>
    private Rect PlaceOfGate(TileAppearanceVisual tile, float half)
    {
        var foot = tile.Owner.Position;
        var side = new Vector3(half, 0, 0);
        return BoardOcclusion.PlaceOf([foot - side, foot + side, foot + sm_beam - side, foot + sm_beam + side], m_camera.Camera);
    }
}
