namespace MORV.Tests;

/// <summary>The game's real content, read once for all tests of a run.</summary>
public static class TestContent
{
    static TestContent()
    {
        StringTable.Instance = new(Library.Index.ReadText);
        // Share the parsed files. Each game in a test creates its own templates from them, because it may change those.
        Library.Index.ParsedFiles = [];
    }

    /// <summary>Lists the files themselves, because the tests of rules and service run before a manifest is written.</summary>
    public static ContentLibrary Library { get; } =
        new(ContentIndex.Scan(Engine.FileSource.OfFolder(Repository.Content), Engine.FileSource.OfFolder(Repository.Art)));

    public static AssetLoader Loader { get; } = new(Library);

    public static int Id(string path) => Library.Index.IdOf(path);
}
