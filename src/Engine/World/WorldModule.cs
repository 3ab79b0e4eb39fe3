namespace Engine;

/// <summary>All live objects of the 3D world by kind, for the cameras and the desktop.</summary>
internal sealed class WorldModule : AppModule
{
    static WorldModule()
    {
        foreach (var extension in (ReadOnlySpan<string>)["png", "jpg", "jpeg", "svg"])
        {
            Content.AddReader(extension, ReadPicture, onAnyThread: true);
            Content.AddReader(extension, (_, path) => Content.Load<Texture>(path) is { } picture ? new Sprite(picture, new(0.5f)) : null);
        }
        Content.AddReader("json", (stream, _) => EffectFile.Read(new StreamReader(stream)), onAnyThread: true);
    }

    public readonly List<Camera> Cameras = [];
    public readonly List<Light> Lights = [];
    public readonly List<Renderer> Renderers = [];
    public readonly List<Collider> Colliders = [];
    public readonly EnvironmentSettings Environment = new();

    /// <summary>The keywords set with <see cref="Gpu.SetKeyword"/>.</summary>
    public readonly HashSet<string> Keywords = [];
    public readonly List<RenderTarget> FreeTargets = [];

    public override void Animate()
    {
        // Backwards, because an effect may deactivate itself.
        for (var i = Renderers.Count - 1; i >= 0; i--) Renderers[i].Move(Clock.Delta);
    }

    private static Texture? ReadPicture(Stream stream, string path)
    {
        // On another thread, the picture is loaded ahead of its use, so decode all of it now.
        if (Thread.CurrentThread.IsThreadPoolThread) return Texture.Decode(ReadAll(stream));
        if (stream.CanSeek)
        {
            var beginning = ReadBeginning(stream);
            // PERF: a headless app needs only the size.
            if (App.Current.IsHeadless && Texture.Decode(beginning) is { } measured) return measured;
            if (stream is FileStream { Name: var name } && Texture.SizeOf(beginning) is { } known)
            {
                // Open the file now, because an update may soon replace it.
                var file = File.OpenRead(name);
                return Texture.DecodeInBackground(known, () => ReadAll(file), path);
            }
        }
        var whole = ReadAll(stream);
        return Texture.SizeOf(whole) is { } size ? Texture.DecodeInBackground(size, () => whole, path) : null;
    }

    private static byte[] ReadBeginning(Stream stream)
    {
        var start = stream.Position;
        var beginning = new byte[Math.Min(stream.Length - start, 1024)];
        stream.ReadExactly(beginning);
        stream.Position = start;
        return beginning;
    }

    /// <summary>Reads from the current position to the end, and closes the stream.</summary>
    private static byte[] ReadAll(Stream stream)
    {
        using (stream)
        {
            if (stream.CanSeek)
            {
                var file = GC.AllocateUninitializedArray<byte>((int)(stream.Length - stream.Position));
                stream.ReadExactly(file);
                return file;
            }
            using var copy = new MemoryStream();
            stream.CopyTo(copy);
            return copy.ToArray();
        }
    }

    public override void Close()
    {
        foreach (var target in FreeTargets) target.Destroy();
    }
}
