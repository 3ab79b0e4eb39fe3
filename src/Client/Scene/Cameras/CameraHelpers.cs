namespace MORV.Client;

/// <summary>From what a camera sees to places on a canvas, counted from its middle.</summary>
public static class CameraHelpers
{
    /// <summary>The one that shows an object: that of its canvas, or that of the table.</summary>
    public static Camera? CameraOf(SceneObject? it) => (it is null ? null : Canvas.Above(it, root: true)?.Camera) ?? Camera.Main;

    public static Vector2 WorldToCanvas(Camera? camera, Vector3 world, Box? canvasRect) =>
        camera is null || canvasRect is null ? world.AsVector2() : ViewportToCanvas(camera.ToViewport(world).AsVector2(), canvasRect);

    public static Vector2 ViewportToCanvas(Vector2 viewportPoint, Box? canvasRect) =>
        canvasRect is { Area: var area } ? (viewportPoint - canvasRect.Pivot) * new Vector2(area.Width, area.Height) : viewportPoint;
}
