namespace MORV.Client;

/// <summary>One of the sheets that screens lie on, known by its object's tag. Each covers the whole window.</summary>
public sealed class UICanvas : Component
{
    public Box CanvasRect => Owner.Box!;

    public static UICanvas? GetUICanvas(string tag) => UIManager.Instance.GetUICanvas(tag);

    /// <summary>From a fraction of the window to units counted from its middle.</summary>
    public Vector2 ViewportToCanvas(Vector2 viewport) => (viewport - new Vector2(0.5f)) * new Vector2(CanvasRect.Area.Width, CanvasRect.Area.Height);

    /// <summary>Where a point of the 3D world is seen.</summary>
    public Vector2 WorldToCanvas(Vector3 world) =>
        Camera.Main is { } camera ? ViewportToCanvas(camera.ToViewport(world).AsVector2()) : Vector2.Zero;

    /// <summary>Where the middle of a widget is seen, or an object of the 3D world.</summary>
    public Vector2 PointOf(SceneObject it)
    {
        if (it.Box is not { Area: var area } || Canvas.Above(it) is null)
            return WorldToCanvas(it.Position);
        return Owner.ToLocal(it.ToWorld(new(area.X + area.Width / 2, area.Y + area.Height / 2, 0))).AsVector2();
    }
}
