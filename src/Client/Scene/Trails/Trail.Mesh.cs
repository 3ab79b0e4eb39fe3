using System.Runtime.InteropServices;

namespace Platform.Trails;

// Builds a mesh from the points in every frame, piece by piece, each from its head to its tail.
public sealed partial class Trail
{
    private const float EPSILON = 0.00001f;

    [FromLayout] public TrailType m_trailType;

    /// <summary>The id of a <see cref="TrailSection"/>, or none for a flat strip.</summary>
    [FromLayout] public int m_section;

    [FromLayout, LayerField] public string m_sortingLayer = "Default";
    [FromLayout] public int m_sortingOrder;

    /// <summary>Null for a plain colour.</summary>
    [FromLayout] public Texture? m_texture;

    /// <summary>Whether its light is added to what lies behind it.</summary>
    [FromLayout] public bool m_glows;

    /// <summary>The distance from its centre to its edge, in units.</summary>
    [FromLayout] public float m_thickness = 0.1f;

    /// <summary>How many samples there are between two points. With 2 or more, the trail curves smoothly.</summary>
    [FromLayout] public int m_smoothness = 1;

    /// <summary>Whether a strip keeps its width around corners. Corners and ends are then rounded in <see cref="m_cornerRoundness"/> steps.</summary>
    [FromLayout] public bool m_highQualityCorners;
    [FromLayout] public int m_cornerRoundness = 5;

    /// <summary>Factors along the trail, from head (0) to tail (1), and over a point's life. Null for 1.</summary>
    [FromLayout] public Curve? m_thicknessOverLength, m_thicknessOverTime;
    [FromLayout] public ColorRamp? m_colorOverLength, m_colorOverTime;

    [FromLayout] public TextureMode m_textureMode;

    /// <summary>How many times the texture repeats along the trail.</summary>
    [FromLayout] public float m_uvFactor = 1;

    /// <summary>How many times the texture repeats across the trail.</summary>
    [FromLayout] public float m_uvWidthFactor = 1;

    /// <summary>Where tiles begin: 0 at the head, 1 at the tail.</summary>
    [FromLayout] public float m_tileAnchor = 1;

    [FromLayout] public bool m_flipUV;

    private readonly List<Vector3> m_vertices = [], m_normals = [];
    private readonly List<Vector2> m_uvs = [];
    private readonly List<Color> m_vertColors = [];
    private readonly List<int> m_tris = [];
    private readonly List<TrailPoint> m_renderablePoints = [];
    private readonly Mesh m_mesh = new();

    /// <summary>The last two vertices of a strip, to which the next pair is joined.</summary>
    private (int First, int Second) m_openEnd;

    /// <summary>Whether the strip is oriented like the emitter, or faces the camera.</summary>
    public enum TrailType { Normal, Billboard }

    public enum TextureMode { Stretch, Tile }

    /// <summary>In the space of its object.</summary>
    public IReadOnlyList<Vector3> Vertices => m_vertices;

    public IReadOnlyList<int> Triangles => m_tris;

    public TrailSection? Section { get => field ??= AssetCacher.Instance.CacheAsset<TrailSection>(m_section); set; }

    public static float GetLength(List<TrailPoint> points)
    {
        var length = 0f;
        for (var i = 1; i < points.Count; i++)
            length += Vector3.Distance(points[i - 1].Position, points[i].Position);
        return length;
    }

    public void UpdateMesh(Vector3 cameraPosition)
    {
        if (Points.Count < 2 && m_vertices.Count == 0)
            return;
        ClearMeshData();
        for (int start = 0, end = 0; end < Points.Count; end++)
        {
            if (!Points[end].Discontinuous && end < Points.Count - 1)
                continue;
            UpdateSegmentMesh(start, end, cameraPosition);
            start = end + 1;
        }

        CommitMeshData();
    }

    public void ClearMeshData()
    {
        m_vertices.Clear();
        m_normals.Clear();
        m_uvs.Clear();
        m_vertColors.Clear();
        m_tris.Clear();
    }

    public void CommitMeshData() => m_mesh.Set(
        CollectionsMarshal.AsSpan(m_vertices), CollectionsMarshal.AsSpan(m_normals), CollectionsMarshal.AsSpan(m_vertColors),
        CollectionsMarshal.AsSpan(m_uvs), CollectionsMarshal.AsSpan(m_tris));

    public void FillRenderablePoints(int start, int end)
    {
        m_renderablePoints.Clear();
        if (m_smoothness <= 1)
        {
            m_renderablePoints.AddRange(CollectionsMarshal.AsSpan(Points)[start..(end + 1)]);
            return;
        }

        for (var i = start; i < end; i++)
        {
            // At both ends, the piece is continued in a straight line.
            var before = i == start ? Points[i] + (Points[i] - Points[i + 1]) : Points[i - 1];
            var after = i == end - 1 ? Points[end] + (Points[end] - Points[i]) : Points[i + 2];
            for (var sample = 0; sample < m_smoothness; sample++)
                AddIfAlive(TrailPoint.Interpolate(before, Points[i], Points[i + 1], after, sample / (float)m_smoothness));
        }

        AddIfAlive(Points[end]);

        void AddIfAlive(TrailPoint point)
        {
            if (point.Life > 0)
                m_renderablePoints.Add(point);
        }
    }

    public void UpdateSegmentMesh(int start, int end, Vector3 cameraPosition)
    {
        FillRenderablePoints(start, end);
        var points = m_renderablePoints;
        var head = m_renderablePoints.Count - 1;
        if (head < 1)
            return;

        var length = MathF.Max(GetLength(points), EPSILON);
        var walked = 0f;
        for (var k = head; k >= 0; k--)
        {
            var point = points[k];
            var toPrevious = points[Math.Max(k - 1, 0)].Position - point.Position;
            var fromNext = point.Position - points[Math.Min(k + 1, head)].Position;
            var (direction, facing) = m_trailType == TrailType.Billboard
                ? ((toPrevious + fromNext) / 2, Unit(cameraPosition - point.Position))
                : (Unit(point.Tangent), Unit(point.Normal));

            // Corners are calculated for a strip that runs towards its tail, however the emitter was turned.
            if (m_highQualityCorners && Section is null && Vector3.Dot(direction, toPrevious + fromNext) < 0)
                direction = -direction;
            var age = Math.Clamp(1 - point.Life / m_duration, 0, 1);
            var along = walked / length;
            var slice = new Slice(
                point.Position, toPrevious, fromNext, direction, facing, Unit(Vector3.Cross(direction, facing)),
                Tinted(Tinted(point.Color, m_colorOverTime?.At(age)), m_colorOverLength?.At(along)),
                point.Thickness * m_thickness * (m_thicknessOverTime?.At(age) ?? 1) * (m_thicknessOverLength?.At(along) ?? 1),
                m_uvFactor * (m_textureMode == TextureMode.Tile ? walked - length * m_tileAnchor : along), k == head, k == 0);
            if (Section is { } section)
                AddRing(slice, section);
            else
                AddPair(slice);
            walked += toPrevious.Length();
        }
    }

    protected override void OnCreated()
    {
        var material = new Material("particle");
        material.SetTexture("_Print", m_texture);
        material.SetKeyword("_GLOWS", m_glows);
        var model = Owner.Add<Model>();
        model.Mesh = m_mesh;
        model.SortingLayer = m_sortingLayer;
        model.SortingOrder = m_sortingOrder;
        model.Materials.Add(material);
    }

    protected override void OnDestroyed() => m_mesh.Destroy();

    /// <summary>Returns zero for zero, because an emitter that stands still has no direction.</summary>
    private static Vector3 Unit(Vector3 vector) => vector.Length() > EPSILON ? Vector3.Normalize(vector) : Vector3.Zero;

    private static Color Tinted(Color color, Color? by) =>
        by is { } it ? new(color.R * it.R, color.G * it.G, color.B * it.B, color.A * it.A) : color;

    private void AddRing(in Slice slice, TrailSection section)
    {
        var ring = m_vertices.Count;
        var count = section.Vertices.Count;
        for (var i = 0; i < count; i++)
        {
            var corner = section.Vertices[i];
            var at = slice.Position + slice.Width * (slice.Side * corner.X + slice.Direction * corner.Y);
            var across = i * m_uvWidthFactor / Math.Max(1, section.Segments);
            var normal = Owner.ToLocal(at) - Owner.ToLocal(slice.Position);
            AddVertex(at, normal, slice.Color, m_flipUV ? new(slice.U, across) : new(across, slice.U));
        }

        for (var b = ring; !slice.IsHead && b < ring + section.Segments; b++)
        {
            var a = b - count;
            m_tris.AddRange([a, a + 1, b, a + 1, b + 1, b]);
        }
    }

    private void AddPair(in Slice slice)
    {
        if (!m_highQualityCorners || m_cornerRoundness < 1)
        {
            Join(slice, slice.Width * slice.Side, -slice.Width * slice.Side);
            return;
        }

        // The inner side of a corner is mitred, and the outer side is filled with a fan. At both ends, the fan is a half disc.
        var up = Vector3.Cross(slice.Side, slice.Direction);
        var corner = slice.IsTail ? slice.Side : Unit(Vector3.Cross(slice.ToPrevious, up));
        var outer = slice.IsHead ? -slice.Side : Unit(Vector3.Cross(slice.FromNext, up));
        var isEnd = slice.IsHead || slice.IsTail;
        var sign = isEnd || Vector3.Dot(slice.ToPrevious, outer) <= 0 ? 1 : -1;
        var angle = isEnd ? MathF.PI : MathF.Acos(Math.Clamp(Vector3.Dot(outer, corner), -1, 1));
        var mitre = corner.LengthSquared() > 0.1f ? slice.Width / MathF.Max(Vector3.Dot(slice.Side, corner), 0.15f) : slice.Width;
        if (sign > 0)
            Join(slice, slice.Width * outer, -mitre * slice.Side);
        else
            Join(slice, mitre * slice.Side, -slice.Width * outer);
        AddFan(slice, slice.Width * sign * outer, sign, angle);
    }

    private void Join(in Slice slice, Vector3 toFirst, Vector3 toSecond)
    {
        var first = AddStripVertex(slice, toFirst, across: 0);
        var second = AddStripVertex(slice, toSecond, m_uvWidthFactor);
        if (!slice.IsHead)
            m_tris.AddRange([second, m_openEnd.Second, m_openEnd.First, m_openEnd.First, first, second]);
        m_openEnd = (first, second);
    }

    private void AddFan(in Slice slice, Vector3 radius, int sign, float angle)
    {
        var turn = Quaternion.CreateFromAxisAngle(sign * slice.Facing, angle / m_cornerRoundness);
        for (var step = 0; step <= m_cornerRoundness; step++)
        {
            var vertex = AddStripVertex(slice, radius, across: sign > 0 ? 0 : m_uvWidthFactor);
            m_tris.AddRange([vertex, m_openEnd.Second, m_openEnd.First]);
            m_openEnd = sign > 0 ? (vertex, m_openEnd.Second) : (m_openEnd.First, vertex);
            radius = Vector3.Transform(radius, turn);
        }
    }

    private int AddStripVertex(in Slice slice, Vector3 offset, float across) =>
        AddVertex(slice.Position + offset, -slice.Facing, slice.Color, m_flipUV ? new(across, slice.U) : new(slice.U, across));

    private int AddVertex(Vector3 world, Vector3 normal, Color color, Vector2 uv)
    {
        m_vertices.Add(Owner.ToLocal(world));
        m_normals.Add(normal);
        m_vertColors.Add(color);
        m_uvs.Add(uv);
        return m_vertices.Count - 1;
    }

    /// <summary>The cross-section of a trail at one point.</summary>
    /// <param name="U">The texture's coordinate along the trail.</param>
    private readonly record struct Slice(
        Vector3 Position, Vector3 ToPrevious, Vector3 FromNext, Vector3 Direction, Vector3 Facing, Vector3 Side, Color Color, float Width,
        float U, bool IsHead, bool IsTail);
}
