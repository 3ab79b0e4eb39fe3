using Engine;

namespace Desktop.Rendering;

/// <summary>
/// Draws sprites, motion trails, particles and unlit models. Consecutive objects with the same texture are combined into one draw call.
/// </summary>
internal sealed unsafe class UnlitPainter
{
    private readonly ShaderProgram m_program = new("flat.vert", "flat.frag", "", "", "Print");
    private readonly ShaderProgram m_distort = new("flat.vert", "distort.frag", "", "Strength", "_ScreenTex");
    private readonly GpuMesh m_mesh = GpuMesh.Scratch();
    private readonly Texture m_white = Texture.FromPixels(1, 1, [255, 255, 255, 255]), m_dot = Dot(32);
    private readonly List<Vertex> m_points = [];
    private readonly List<int> m_triangles = [];
    private Texture? m_picture;
    private bool m_glows;

    /// <summary>How strongly the collected objects distort the picture behind them. Null if they don't.</summary>
    private float? m_bend;

    public void Add(RenderItem thing, Camera camera)
    {
        var opacity = MaterialReader.Opacity(thing.Renderer);
        if (opacity <= 0) return;
        if (thing.Renderer is WorldSprite worldSprite) Add(worldSprite, thing.Place, opacity);
        else if (thing.Renderer is Model model) Add(model.Mesh!, thing.Place, opacity);
        else if (thing.Renderer is MotionTrail trail) Add(trail, camera.Owner.Position, opacity);
        else if (thing.Renderer is Particles { File: { } file } effect) Add(effect, file, thing.Place, camera.Owner, opacity);
    }

    /// <summary>Draws the collected objects. Blending must be on, and writing depth must be off.</summary>
    /// <param name="isCover">Whether the target's alpha channel stores the coverage.</param>
    public void Flush(bool isCover)
    {
        if (m_points.Count > 0)
        {
            (m_bend == null ? m_program : m_distort).Use();
            if (m_bend is { } bend) m_distort.SetValues(bend);
            GpuTexture.Bind(0, m_picture!);
            // Glowing objects don't cover anything.
            var covers = isCover && !m_glows;
            Gl.BlendFuncSeparate(Gl.SrcAlpha, m_glows ? Gl.One : Gl.OneMinusSrcAlpha, covers ? Gl.One : Gl.Zero, covers ? Gl.OneMinusSrcAlpha : Gl.One);
            Gl.Disable(Gl.CullFace);
            m_mesh.Draw(m_points, m_triangles);
            Gl.Enable(Gl.CullFace);
        }
        m_points.Clear();
        m_triangles.Clear();
        m_picture = null;
    }

    /// <summary>Whether an object can be drawn together with those collected so far. Otherwise they must be drawn first.</summary>
    public bool TryBatch(Renderer renderer)
    {
        var (picture, glows) = renderer switch
        {
            WorldSprite worldSprite => (worldSprite.Sprite.OrNone()?.Texture, false),
            Particles { File: { } file } => (file.Texture ?? m_dot, file.Glows),
            _ => (MaterialReader.Picture(renderer, "_ScreenTex") ?? MaterialReader.Picture(renderer, "_Print"),
                MaterialReader.Has(renderer, "_GLOWS"))
        };
        float? bend = MaterialReader.Shader(renderer) != "distort" ? null : picture == null ? 0 : MaterialReader.Number(renderer, "_Strength");
        picture ??= m_white;
        if (m_picture != null && (m_picture != picture || m_glows != glows || m_bend != bend)) return false;
        m_picture = picture;
        m_glows = glows;
        m_bend = bend;
        return true;
    }

    private void Add(WorldSprite worldSprite, Matrix4x4 place, float opacity)
    {
        if (worldSprite.Sprite.OrNone() is not { } sprite) return;
        var size = sprite.Size / WorldSprite.PixelsPerUnit;
        var low = -size * sprite.Pivot;
        var high = size - size * sprite.Pivot;
        Quad(At(low.X, low.Y), At(low.X, high.Y), At(high.X, high.Y), At(high.X, low.Y),
            Mesh.Pack(worldSprite.Color with { A = worldSprite.Color.A * opacity }));

        Vector3 At(float x, float y) => Vector3.Transform(new Vector3(x, y, 0), place);
    }

    private void Add(Mesh mesh, Matrix4x4 place, float opacity)
    {
        foreach (var index in mesh.Triangles) m_triangles.Add(m_points.Count + index);
        foreach (var point in mesh.Points)
            m_points.Add(point with { At = Vector3.Transform(point.At, place), Paint = point.Paint & 0xFFFFFF | (uint)((point.Paint >> 24) * opacity) << 24 });
    }

    private void Add(MotionTrail trail, Vector3 eye, float opacity)
    {
        var spots = trail.Spots;
        for (var i = 0; i < spots.Count; i++)
        {
            var along = spots[Math.Min(i + 1, spots.Count - 1)].At - spots[Math.Max(i - 1, 0)].At;
            var side = Vector3.Cross(along, eye - spots[i].At);
            var left = 1 - spots[i].Age / trail.Seconds;
            side *= trail.Width * left / 2 / MathF.Max(side.Length(), 1e-6f);
            var paint = Mesh.Pack(trail.Color with { A = trail.Color.A * opacity * left });
            var at = m_points.Count;
            m_points.Add(new(spots[i].At - side, default, paint, new(left, 0)));
            m_points.Add(new(spots[i].At + side, default, paint, new(left, 1)));
            if (i > 0) Two(at - 2, at - 1, at + 1, at);
        }
    }

    private void Add(Particles effect, EffectFile file, Matrix4x4 place, SceneObject camera, float opacity)
    {
        var right = camera.Right;
        var up = camera.Up;
        foreach (ref readonly var one in effect.All)
        {
            var age = one.Age / one.Life;
            var at = file.Follows ? Vector3.Transform(one.At, place) : one.At;
            var (sin, cos) = MathF.SinCos(one.Turn * MathF.PI / 180);
            var half = one.Size * Along(file.Growth, age, float.Lerp) / 2;
            Vector3 x = (right * cos + up * sin) * half, y = (up * cos - right * sin) * half;
            var color = Along(file.Ramp, age, static (from, to, t) => from.Mix(to, t));
            Quad(at - x - y, at - x + y, at + x + y, at + x - y, Mesh.Pack(color with { A = color.A * opacity }));
        }
    }

    private void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint paint)
    {
        var at = m_points.Count;
        m_points.Add(new(a, default, paint, new(0, 0)));
        m_points.Add(new(b, default, paint, new(0, 1)));
        m_points.Add(new(c, default, paint, new(1, 1)));
        m_points.Add(new(d, default, paint, new(1, 0)));
        Two(at, at + 1, at + 2, at + 3);
    }

    /// <summary>Adds the two triangles between four consecutive corners.</summary>
    private void Two(int a, int b, int c, int d)
    {
        m_triangles.Add(a);
        m_triangles.Add(b);
        m_triangles.Add(c);
        m_triangles.Add(a);
        m_triangles.Add(c);
        m_triangles.Add(d);
    }

    /// <summary>Interpolates between evenly spaced values.</summary>
    private static T Along<T>(T[] values, float part, Func<T, T, float, T> mix)
    {
        var at = Math.Clamp(part, 0, 1) * (values.Length - 1);
        var first = Math.Min((int)at, Math.Max(values.Length - 2, 0));
        return mix(values[first], values[Math.Min(first + 1, values.Length - 1)], at - first);
    }

    private static Texture Dot(int size)
    {
        var pixels = new byte[size * size * 4];
        pixels.AsSpan().Fill(255);
        for (var i = 0; i < size * size; i++)
        {
            var from = new Vector2(i % size, i / size) + new Vector2(0.5f - size / 2f);
            pixels[i * 4 + 3] = (byte)(255 * Smooth.Step(1, 0, from.Length() / (size / 2f)));
        }
        return Texture.FromPixels(size, size, pixels);
    }
}
