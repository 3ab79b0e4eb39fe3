using Engine;

namespace Desktop.Rendering;

/// <summary>A renderer that is on one of the camera's layers.</summary>
/// <param name="Distance">The distance of its centre along the camera's forward axis.</param>
internal readonly record struct RenderItem(Renderer Renderer, Matrix4x4 Place, int Layer, int Order, float Distance);

/// <summary>The objects that a camera draws. Sorted again for each picture, without allocating anything.</summary>
internal sealed class RenderQueue
{
    /// <summary>Sorts near objects first, because whatever they hide doesn't need to be shaded.</summary>
    private static readonly Comparison<RenderItem> sm_nearFirst = (a, b) => a.Distance.CompareTo(b.Distance);

    /// <summary>Sorts by layer and order, and then distant objects first, because transparent objects must be drawn over those behind them.</summary>
    private static readonly Comparison<RenderItem> sm_farFirst = (a, b) =>
        a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Distance.CompareTo(a.Distance);

    /// <summary>The models that cast shadows, including those outside the picture, because their shadows may be visible.</summary>
    public readonly List<RenderItem> Models = [];
    public readonly List<RenderItem> Opaque = [];
    public readonly List<RenderItem> Transparent = [];

    public void Gather(Camera camera, List<Renderer> renderers)
    {
        Models.Clear();
        Opaque.Clear();
        Transparent.Clear();
        var at = camera.Owner.Position;
        var forward = camera.Owner.Forward;
        foreach (var renderer in renderers)
        {
            if ((camera.Mask >> renderer.Owner.Layer & 1) == 0 || renderer is Model { Mesh: null or { IsDestroyed: true } }) continue;
            var box = renderer.Bounds;
            var distance = Vector3.Dot((box.Min + box.Max) / 2 - at, forward);
            var thing = new RenderItem(renderer, renderer.Owner.ToWorldMatrix, renderer.LayerNumber, renderer.SortingOrder, distance);
            var isLit = MaterialReader.IsLit(renderer);
            var fades = MaterialReader.Fades(renderer);
            // Shadows can't fade, so they disappear when the model is half transparent.
            if (isLit && (!fades || MaterialReader.Opacity(renderer) > 0.5f)) Models.Add(thing);
            if (camera.Sees(box)) (isLit && !fades ? Opaque : Transparent).Add(thing);
        }
        Opaque.Sort(sm_nearFirst);
        Transparent.Sort(sm_farFirst);
    }
}
