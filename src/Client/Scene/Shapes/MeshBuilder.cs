using System.Runtime.InteropServices;

namespace MORV.Client;

/// <summary>The look of a surface: a colour, multiplied by a part of the material's picture. An empty part is plain white.</summary>
public readonly record struct Skin(Color Paint, Rect Print = default)
{
    public static Color White => new(1, 1, 1);
}

/// <summary>
/// Collects wooden shapes into one mesh, so that a whole board is drawn at once.
/// Shapes are described around the origin; <see cref="Place"/> puts them where they belong.
/// </summary>
public sealed class MeshBuilder
{
    private const int MAX_SPARE = 4;

    // PERF: a landscape takes megabytes. Reusing the lists saves growing them, which would delay every screen with a landscape.
    [ThreadStatic] private static Stack<Parts>? sm_spare;

    private Parts m_parts = sm_spare is { Count: > 0 } spare ? spare.Pop() : new();

    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>The tint of everything that is added. Its alpha says how strong it is.</summary>
    public Color Tint { get; set; } = new(1, 1, 1, 0);

    /// <summary>Places the next shapes at a point, turned to the right by an angle in degrees.</summary>
    public MeshBuilder At(Vector3 point, float turn = 0)
    {
        Place = Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(point);
        return this;
    }

    public int Point(Vector3 point, Vector3 normal, Color paint, Vector2 uv = default)
    {
        m_parts.Points.Add(Vector3.Transform(point, Place));
        m_parts.Normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, Place)));
        m_parts.Colors.Add(Tint.A == 0 ? paint : paint.Mix(Tint with { A = paint.A }, Tint.A));
        m_parts.Uvs.Add(uv);
        return m_parts.Points.Count - 1;
    }

    /// <summary>The corners may be in any order, because their normals say which side is the outer one.</summary>
    public void Triangle(int a, int b, int c)
    {
        var points = m_parts.Points;
        var normals = m_parts.Normals;
        var face = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
        if (face.LengthSquared() < 1e-14f) return;
        if (Vector3.Dot(face, normals[a] + normals[b] + normals[c]) < 0) (b, c) = (c, b);
        m_parts.Triangles.AddRange(a, b, c);
    }

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Adds a flat face. The u coordinate of its texture runs from the first corner to the second.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Skin skin)
    {
        var x = skin.Print.X;
        var y = skin.Print.Y;
        var w = skin.Print.Width;
        var h = skin.Print.Height;
        Quad(Point(a, normal, skin.Paint, new(x, y)), Point(b, normal, skin.Paint, new(x + w, y)),
            Point(c, normal, skin.Paint, new(x + w, y + h)), Point(d, normal, skin.Paint, new(x, y + h)));
    }

    /// <summary>Returns the mesh and empties the builder.</summary>
    public Mesh ToMesh()
    {
        var mesh = new Mesh();
        var full = m_parts;
        mesh.Set(Span(full.Points), Span(full.Normals), Span(full.Colors), Span(full.Uvs), Span(full.Triangles));
        m_parts = new();
        if ((sm_spare ??= []).Count < MAX_SPARE)
            sm_spare.Push(full.Emptied());
        return mesh;

        static ReadOnlySpan<T> Span<T>(List<T> list) => CollectionsMarshal.AsSpan(list);
    }

    private sealed class Parts
    {
        public List<Vector3> Points { get; } = [];
        public List<Vector3> Normals { get; } = [];
        public List<Color> Colors { get; } = [];
        public List<Vector2> Uvs { get; } = [];
        public List<int> Triangles { get; } = [];

        public Parts Emptied()
        {
            Points.Clear();
            Normals.Clear();
            Colors.Clear();
            Uvs.Clear();
            Triangles.Clear();
            return this;
        }
    }
}
