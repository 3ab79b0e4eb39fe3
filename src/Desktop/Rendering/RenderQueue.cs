using Engine;

namespace Desktop.Rendering;

/// <summary>A renderer on a camera's layers.</summary>
/// <param name="Distance">Along the camera's forward axis, to its middle.</param>
internal readonly record struct RenderItem(Renderer Renderer, Matrix4x4 Place, int Layer, int Order, float Distance);

/// <summary>What a camera has to draw, sorted anew for each picture without leaving garbage.</summary>
internal sealed class RenderQueue
{
    /// <summary>Near things first: what they hide needs no light.</summary>
    private static readonly Comparison<RenderItem> sm_nearFirst = (a, b) => a.Distance.CompareTo(b.Distance);

    /// <summary>What lets light through lies over what was drawn before it.</summary>
    private static readonly Comparison<RenderItem> sm_farFirst = (a, b) =>
        a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Distance.CompareTo(a.Distance);

    /// <summary>All models, also those outside the picture: they may throw a shadow into it.</summary>
    public readonly List<RenderItem> Models = [];
    public readonly List<RenderItem> Opaque = [];
    public readonly List<RenderItem> Transparent = [];

    public void Gather(Camera camera, List<Renderer> renderers)
    {
        Models.Clear();
        Opaque.Clear();
        Transparent.Clear();
        var (at, forward) = (camera.Owner.Position, camera.Owner.Forward);
        foreach (var renderer in renderers)
        {
            if ((camera.Mask >> renderer.Owner.Layer & 1) == 0 || renderer is Model { Mesh: null or { IsDestroyed: true } }) continue;
            var box = renderer.Bounds;
            var distance = Vector3.Dot((box.Min + box.Max) / 2 - at, forward);
            var thing = new RenderItem(renderer, renderer.Owner.ToWorldMatrix, renderer.LayerNumber, renderer.SortingOrder, distance);
            var (isLit, fades) = (MaterialReader.IsLit(renderer), MaterialReader.Fades(renderer));
            // A shadow can't fade: it goes when half of the model is gone.
            if (isLit && (!fades || MaterialReader.Opacity(renderer) > 0.5f)) Models.Add(thing);
            if (camera.Sees(box)) (isLit && !fades ? Opaque : Transparent).Add(thing);
        }
        Opaque.Sort(sm_nearFirst);
        Transparent.Sort(sm_farFirst);
    }
}
