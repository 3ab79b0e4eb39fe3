namespace MORV.Client;

/// <summary>Converts points in a camera's view to positions on a canvas, relative to its pivot.</summary>
public static class CameraHelpers
{
    /// <summary>Returns the camera that shows an object: the one of its canvas, or else the one of the table.</summary>
    public static Camera? CameraOf(SceneObject? it) => (it is null ? null : Canvas.Above(it, root: true)?.Camera) ?? Camera.Main;

    public static Vector2 WorldToCanvas(Camera? camera, Vector3 world, Box? canvasRect) =>
        camera is null || canvasRect is null ? world.AsVector2() : ViewportToCanvas(camera.ToViewport(world).AsVector2(), canvasRect);

    public static Vector2 ViewportToCanvas(Vector2 viewportPoint, Box? canvasRect) =>
        canvasRect is { Area: var area } ? (viewportPoint - canvasRect.Pivot) * new Vector2(area.Width, area.Height) : viewportPoint;
}
