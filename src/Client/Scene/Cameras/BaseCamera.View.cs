namespace MORV.Client;

// The camera's position, what it sees, and the boundaries for both.
public partial class BaseCamera
{
    private const string HEIGHT_TIER_LAYER = "CameraHeightTier";
    private const float HEIGHT_TIER_REACH = 50;

    /// <summary>Its position and its up direction define the plane that the camera pans over. Null if there is no such plane.</summary>
    [FromLayout] private readonly SceneObject? m_panFocalPoint;

    private int m_heightLayerMask;
    private float m_cameraHeightTier;

    /// <summary>The height of the move anchor above ground without raised tiers.</summary>
    private float m_baseHeight;

    private int HorizontalAxis => (int)ActiveCameraSettings.HorizontalPanAxis;

    private int VerticalAxis => (int)ActiveCameraSettings.VerticalPanAxis;

    private Ray LineOfSight => new(m_camera.Owner.Position, m_camera.Owner.Forward);

    public Vector3 GetCameraMoveAnchorPosition() => m_cameraMoveAnchor.Position;

    /// <param name="resetPan">Whether to end all movements, so that the camera stays there.</param>
    public void SetCameraMoveAnchorPosition(Vector3 position, bool resetPan)
    {
        m_cameraMoveAnchor.Position = position;
        if (!resetPan)
            return;
        m_isPanning = false;
        m_panEndPosition = position;
        m_baseHeight = position.Y - m_cameraHeightTier;
        ResetPanCameraState();
    }

    [PublicAPI]
    public Vector3 GetCameraPosition() => m_camera.Owner.Position;

    [PublicAPI]
    public void SetCameraPosition(Vector3 position) => m_camera.Owner.Position = position;

    [PublicAPI]
    public void SetCameraLocalPosition(Vector3 position) => m_camera.Owner.LocalPosition = position;

    [PublicAPI]
    public Quaternion GetCameraRotation() => m_camera.Owner.Rotation;

    [PublicAPI]
    public void SetCameraRotation(Quaternion rotation) => m_camera.Owner.Rotation = rotation;

    public Vector3 WorldToScreen(Vector3 world) => m_camera.ToScreen(world);

    public Vector2 WorldToCanvas(Vector3 world, Box? canvasRect) => CameraHelpers.WorldToCanvas(m_camera, world, canvasRect);

    public Vector2 ScreenToViewport(Vector2 screenPoint) => screenPoint / Device.ScreenSize;

    /// <param name="position">A pixel as x and y, and the distance from the camera as z.</param>
    [PublicAPI]
    public Vector3 ScreenToWorldPoint(Vector3 position) => m_camera.FromScreen(position);

    public Ray ScreenPointToRay(Vector2 screenPoint) => m_camera.RayThrough(screenPoint);

    /// <summary>Returns the point where a ray meets the pan plane, or zero if it doesn't.</summary>
    public Vector3 RayToPanBoundsPoint(Ray ray)
    {
        if (m_panFocalPoint is not { Up: var normal, Position: var point })
            return Vector3.Zero;
        var enter = Vector3.Dot(point - ray.Origin, normal) / Vector3.Dot(ray.Direction, normal);
        return float.IsFinite(enter) && enter >= 0 ? ray.Origin + ray.Direction * enter : Vector3.Zero;
    }

    public Vector3 ScreenPointToPanBoundsPoint(Vector2 screenPoint) => RayToPanBoundsPoint(ScreenPointToRay(screenPoint));

    public Vector3 ViewportPointToPanBoundsPoint(Vector2 viewportPoint) => ScreenPointToPanBoundsPoint(viewportPoint * Device.ScreenSize);

    public Vector3 GetCameraCenterPosition() => ViewportPointToPanBoundsPoint(new(0.5f));

    public bool IsPointVisible(Vector3 world) =>
        m_camera.ToViewport(world) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: var depth } && depth >= m_camera.Near
            && depth <= m_camera.Far;

    [PublicAPI]
    public bool IsObjectInView(Bounds bounds) => m_camera.Sees(bounds);

    /// <param name="pickFunc">Called for each collider under the pixel.</param>
    public void PickObjectsAtPoint(Vector2 screenPos, Action<RayHit> pickFunc, int layerMask, bool rejectIfPanning)
    {
        if (!rejectIfPanning || !m_isPanning)
            InputSystem.PickObjectsAtPoint(screenPos, m_camera, pickFunc, layerMask);
    }

    /// <summary>Returns the visible part of the pan plane along the two pan axes: the bounding box of the view's four corners.</summary>
    public Rect VisibleArea() => AreaSeenFrom(m_cameraMoveAnchor.Position, raiseTop: 0);

    /// <summary>Returns the nearest position of the anchor from which all points lie within a part of the window.</summary>
    /// <param name="origin">What the points are relative to.</param>
    /// <param name="part">In fractions of the window, from the lower left.</param>
    public Vector3 PlaceToSee(Vector3 origin, ReadOnlySpan<Vector3> points, Rect part)
    {
        var wide = MathF.Tan(float.DegreesToRadians(m_camera.FieldOfView) / 2) * Math.Min(m_camera.Aspect, DESIGNED_ASPECT);
        var high = MathF.Tan(float.DegreesToRadians(m_camera.FieldOfView) / 2);
        var across = new ViewAxis(wide * (2 * part.X - 1), wide * (2 * (part.X + part.Width) - 1));
        var along = new ViewAxis(high * (2 * part.Y - 1), high * (2 * (part.Y + part.Height) - 1));
        var turn = m_cameraRotationAnchor.Rotation;
        foreach (var point in points)
        {
            var seen = Vector3.Transform(point, Quaternion.Inverse(turn));
            across.Take(seen.X, seen.Z);
            along.Take(seen.Y, seen.Z);
        }

        var back = Math.Min(across.Back, along.Back);
        return origin + Vector3.Transform(new(across.Middle(back), along.Middle(back), back), turn);
    }

    /// <summary>Makes the settings' bounds relative to the edges of the present view, so that the player can never lose sight of it.</summary>
    public void LimitToPresentView() => OverrideCameraBoundaries(BaseSettings.CameraBoundaries?.Around(VisibleArea()));

    /// <summary>Moves a position of the anchor to the nearest one from which the view lies within the inner bounds.</summary>
    /// <returns>Whether it was moved.</returns>
    public bool ClampToBoundaries(ref Vector3 point) =>
        CurrentCameraBoundaries is { } limits && Clamp(ref point, limits.HorizontalBounds, limits.VerticalBounds, m_cameraHeightTier);

    public bool ClampToMaxBoundaries(ref Vector3 point) =>
        CurrentCameraBoundaries is { } limits && Clamp(ref point, limits.HorizontalMaxBounds, limits.VerticalMaxBounds, raiseTop: 0);

    public bool IsBeyondBoundary(Vector3 point) =>
        CurrentCameraBoundaries is { } limits && Clamp(ref point, limits.HorizontalBounds, limits.VerticalBounds, raiseTop: 0);

    private bool Clamp(ref Vector3 point, Vector2 horizontal, Vector2 vertical, float raiseTop)
    {
        // Smaller corrections are only rounding errors. If they counted, a pan would never end.
        const float NOTHING = 0.001f;

        var view = AreaSeenFrom(point, raiseTop);
        var by = new Vector2(Correction(view.X, view.Width, horizontal), Correction(view.Y, view.Height, vertical));
        if (by.Length() < NOTHING)
            return false;
        point[HorizontalAxis] += by.X;
        point[VerticalAxis] += by.Y;
        return true;

        // A view that is larger than its bounds is centred in them.
        static float Correction(float start, float length, Vector2 room) =>
            (length >= room.Y - room.X ? (room.X + room.Y - length) / 2 : Math.Min(Math.Max(start, room.X), room.Y - length)) - start;
    }

    private Rect AreaSeenFrom(Vector3 anchor, float raiseTop)
    {
        var least = new Vector3(float.MaxValue);
        var most = new Vector3(float.MinValue);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 1), new(1, 1), new(1, 0), new(0, 0)])
        {
            var point = ViewportPointToPanBoundsPoint(corner) + Vector3.UnitY * (raiseTop * corner.Y);
            least = Vector3.Min(least, point);
            most = Vector3.Max(most, point);
        }

        var start = least + anchor - m_cameraMoveAnchor.Position;
        var size = most - least;
        return new(start[HorizontalAxis], start[VerticalAxis], size[HorizontalAxis], size[VerticalAxis]);
    }

    /// <summary>Stores and returns how high the raised ground in the centre of the view is, relative to what it stands on.</summary>
    private float MeasureHeightTier() => m_cameraHeightTier =
        Raycast.Nearest(LineOfSight, out var hit, m_heightLayerMask, HEIGHT_TIER_REACH)
            ? (hit.Collider.Owner.Parent?.ToLocal(hit.Point) ?? hit.Point).Y
            : 0;

    private void CheckHeightTier()
    {
        var before = m_cameraHeightTier;
        if (MathF.Abs(MeasureHeightTier() - before) < 0.001f)
            return;
        m_panEndPosition.Y = m_baseHeight + m_cameraHeightTier;
        m_cameraMoveAnchor.Position = m_cameraMoveAnchor.Position with { Y = m_panEndPosition.Y };
    }

    private void MoveAnchorTo(Vector3 position)
    {
        if (BaseSettings.CheckForHeightTiers)
            position.Y = m_baseHeight + MeasureHeightTier();

        // PERF: setting the same position again would update the placement of everything beneath the anchor.
        if (position != m_cameraMoveAnchor.Position)
            m_cameraMoveAnchor.Position = position;
    }

    /// <summary>The view along one axis: the slopes of its two edges, and the points that must lie between them.</summary>
    private record struct ViewAxis(float Low, float High)
    {
        private float m_least = float.MaxValue, m_most = float.MinValue;

        /// <summary>The furthest forward position from which all points are still visible.</summary>
        public readonly float Back => (m_least - m_most) / (High - Low);

        public void Take(float at, float depth)
        {
            m_least = Math.Min(m_least, at - Low * depth);
            m_most = Math.Max(m_most, at - High * depth);
        }

        public readonly float Middle(float depth) => (m_most + High * depth + m_least + Low * depth) / 2;
    }
}
