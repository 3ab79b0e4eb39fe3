namespace MORV.Client;

/// <summary>What a surface shows: a colour, times a part of the material's picture. An empty part is plain white.</summary>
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
    private readonly List<Vector3> m_points = [], m_normals = [];
    private readonly List<Color> m_colors = [];
    private readonly List<Vector2> m_uvs = [];
    private readonly List<int> m_triangles = [];

    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>A paint that everything is tinted with, as far as it covers.</summary>
    public Color Wash { get; set; } = new(1, 1, 1, 0);

    /// <summary>Stands the next shapes at a point, turned to the right by an angle in degrees.</summary>
    public MeshBuilder At(Vector3 point, float turn = 0)
    {
        Place = Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(point);
        return this;
    }

    public int Point(Vector3 point, Vector3 normal, Color paint, Vector2 uv = default)
    {
        m_points.Add(Vector3.Transform(point, Place));
        m_normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, Place)));
        m_colors.Add(Wash.A == 0 ? paint : paint.Mix(Wash with { A = paint.A }, Wash.A));
        m_uvs.Add(uv);
        return m_points.Count - 1;
    }

    /// <summary>Corners in any order: the normals say which side is the outer one.</summary>
    public void Triangle(int a, int b, int c)
    {
        var face = Vector3.Cross(m_points[b] - m_points[a], m_points[c] - m_points[a]);
        if (face.LengthSquared() < 1e-14f) return;
        if (Vector3.Dot(face, m_normals[a] + m_normals[b] + m_normals[c]) < 0) (b, c) = (c, b);
        m_triangles.AddRange(a, b, c);
    }

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>A flat face; u runs from the first corner to the second.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Skin skin)
    {
        var (x, y, w, h) = (skin.Print.X, skin.Print.Y, skin.Print.Width, skin.Print.Height);
        Quad(Point(a, normal, skin.Paint, new(x, y)), Point(b, normal, skin.Paint, new(x + w, y)),
            Point(c, normal, skin.Paint, new(x + w, y + h)), Point(d, normal, skin.Paint, new(x, y + h)));
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.Set([.. m_points], [.. m_normals], [.. m_colors], [.. m_uvs], [.. m_triangles]);
        return mesh;
    }
}
