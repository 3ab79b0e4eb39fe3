using System.Runtime.InteropServices;
using Engine;

namespace Desktop.Rendering;

/// <summary>A mesh on the graphics card. It is uploaded once, and again whenever the mesh has changed.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint m_array, m_vertices, m_indices;
    private int m_version = -1, m_indexCount;

    private GpuMesh()
    {
        fixed (uint* id = &m_array) Gl.GenVertexArrays(1, id);
        fixed (uint* id = &m_vertices) Gl.GenBuffers(1, id);
        fixed (uint* id = &m_indices) Gl.GenBuffers(1, id);
        Gl.BindVertexArray(m_array);
        Gl.BindBuffer(Gl.ArrayBuffer, m_vertices);
        Gl.BindBuffer(Gl.ElementArrayBuffer, m_indices);
        ReadOnlySpan<(int Count, int Type, int At)> fields = [(3, Gl.Float, 0), (3, Gl.Float, 12), (4, Gl.UnsignedByte, 24), (2, Gl.Float, 28)];
        for (var i = 0; i < fields.Length; i++)
        {
            Gl.EnableVertexAttribute((uint)i);
            Gl.VertexAttribute((uint)i, fields[i].Count, fields[i].Type, 1, sizeof(Vertex), fields[i].At);
        }
    }

    ~GpuMesh() => DeleteLater();

    public static void Draw(Mesh mesh)
    {
        var copy = (GpuMesh)(mesh.GpuCopy ??= new GpuMesh());
        if (copy.m_version != mesh.Version) copy.Send(mesh.Points, mesh.Triangles, Gl.StaticDraw);
        copy.m_version = mesh.Version;
        copy.Draw();
    }

    /// <summary>Creates a mesh that isn't a copy of a <see cref="Mesh"/>. A painter fills it anew each time that it draws.</summary>
    public static GpuMesh Scratch() => new();

    public void Draw(List<Vertex> points, List<int> triangles)
    {
        Send(CollectionsMarshal.AsSpan(points), CollectionsMarshal.AsSpan(triangles), Gl.StreamDraw);
        Draw();
    }

    public void Dispose()
    {
        DeleteLater();
        GC.SuppressFinalize(this);
    }

    private void Draw()
    {
        Gl.BindVertexArray(m_array);
        DrawCalls.Count++;
        Gl.DrawElements(Gl.Triangles, m_indexCount, Gl.UnsignedInt, 0);
    }

    private void Send(ReadOnlySpan<Vertex> points, ReadOnlySpan<int> triangles, int use)
    {
        m_indexCount = triangles.Length;
        Gl.BindVertexArray(m_array);
        Gl.BindBuffer(Gl.ArrayBuffer, m_vertices);
        fixed (Vertex* data = points) Gl.BufferData(Gl.ArrayBuffer, points.Length * sizeof(Vertex), data, use);
        fixed (int* data = triangles) Gl.BufferData(Gl.ElementArrayBuffer, triangles.Length * sizeof(int), data, use);
    }

    private void DeleteLater()
    {
        var ids = (m_array, m_vertices, m_indices);
        GpuDeletionQueue.Add(() =>
        {
            var (array, vertices, indices) = ids;
            Gl.DeleteVertexArrays(1, &array);
            Gl.DeleteBuffers(1, &vertices);
            Gl.DeleteBuffers(1, &indices);
        });
    }
}
