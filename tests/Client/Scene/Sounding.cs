namespace MORV.Tests;

/// <summary>The base class of tests with a headless app. Each sound that begins is added to <see cref="BareScreens.Said"/>.</summary>
public abstract class Sounding : BareScreens
{
    protected Sounding() => Mixer.Played += Said.Add;

    protected static AudioManager Audio => AudioManager.Instance;

    protected static MusicPlayer Music => Mixer.Music()!;

    /// <summary>Creates an object from a layout that is written in the test.</summary>
    protected static SceneObject Build(string layout) => Write($"{Guid.NewGuid():N}", layout).Copy();

    /// <summary>Adds a layout to the content, and loads it.</summary>
    protected static SceneObject Write(string path, string layout)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var file = new FileInfo(Path.Combine(folder, $"{path}.xml"));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, layout);
        var manifest = $$"""{ "name": "{{path}}", "version": "{{Guid.NewGuid():N}}", "paths": ["{{path}}"] }""";
        File.WriteAllText(Path.Combine(folder, "manifest.json"), manifest);
        Content.Mount(Bundle.Open(folder)!);
        var source = Content.Load<SceneObject>(path)!;
        Directory.Delete(folder, recursive: true);
        return source;
    }
}
