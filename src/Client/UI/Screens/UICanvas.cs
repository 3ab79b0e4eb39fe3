namespace MORV.Client;

/// <summary>One of the sheets that screens lie on, known by its object's tag. Each covers the whole window.</summary>
public sealed class UICanvas : Component
{
    public Box CanvasRect => Owner.Box!;

    public static UICanvas? GetUICanvas(string tag) => UIManager.Instance.GetUICanvas(tag);

    /// <summary>As a point of the world, wherever its pivot is.</summary>
    public static Vector3 MiddleOf(Box box) =>
        box.Owner.ToWorld(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2, 0));

    /// <summary>From a fraction of the window to units counted from its middle.</summary>
    public Vector2 ViewportToCanvas(Vector2 viewport) =>
        (viewport - new Vector2(0.5f)) * new Vector2(CanvasRect.Area.Width, CanvasRect.Area.Height);

    /// <summary>Where a point of the 3D world is seen.</summary>
    public Vector2 WorldToCanvas(Vector3 world) =>
        Camera.Main is { } camera ? ViewportToCanvas(camera.ToViewport(world).AsVector2()) : Vector2.Zero;

    /// <summary>Where the middle of a widget is seen, or an object of the 3D world.</summary>
    public Vector2 PointOf(SceneObject it)
    {
        var isWidget = it.Box is not null && Canvas.Above(it) is not null;
        return isWidget ? Owner.ToLocal(MiddleOf(it.Box!)).AsVector2() : WorldToCanvas(it.Position);
    }
}
