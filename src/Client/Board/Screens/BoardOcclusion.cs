namespace MORV.Client;

/// <summary>Knows which parts of the board are covered by buttons and panels, as fractions of the window from the lower left.</summary>
internal sealed class BoardOcclusion
{
    private readonly List<Rect> m_parts = [];

    public BoardOcclusion()
    {
        foreach (var screen in (ReadOnlySpan<SceneObject?>)[BoardHUDUI.Current?.Owner, UIManager.Instance.GetUI<ResourcesUI>()?.Owner])
        {
            // Ignore graphics that don't react to the mouse, because they are only a glow or a tile's tag.
            foreach (var part in screen?.All<Graphic>().Where(part => part is { IsLive: true, CatchesPointer: true }) ?? [])
                m_parts.Add(PlaceOf(part.Owner.Box!));
        }
    }

    public bool Hides(Rect place) => m_parts.Exists(part =>
        part.X < place.X + place.Width && place.X < part.X + part.Width && part.Y < place.Y + place.Height && place.Y < part.Y + part.Height);

    public static Rect PlaceOf(Box widget)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        widget.WorldCorners(corners);
        return PlaceOf(corners, CameraHelpers.CameraOf(widget.Owner)!);
    }

    /// <summary>Returns the rectangle around all points, as seen by the camera.</summary>
    public static Rect PlaceOf(ReadOnlySpan<Vector3> points, Camera camera)
    {
        var least = new Vector2(float.MaxValue);
        var most = new Vector2(float.MinValue);
        foreach (var point in points)
        {
            var seen = camera.ToViewport(point).AsVector2();
            least = Vector2.Min(least, seen);
            most = Vector2.Max(most, seen);
        }
        return new(least.X, least.Y, most.X - least.X, most.Y - least.Y);
    }
}
