namespace MORV.Tests;

/// <summary>The game's real content, read once for all tests of a run.</summary>
public static class TestContent
{
    static TestContent()
    {
        StringTable.Instance = new(Library.Index.ReadText);
        // Each game of a test reads its own templates, which it may change, but the files stay as they are.
        Library.Index.ParsedFiles = [];
    }

    /// <summary>Listed from the files themselves: the tests of rules and service run before any manifest is written.</summary>
    public static ContentLibrary Library { get; } =
        new(ContentIndex.Scan(Engine.FileSource.OfFolder(Repository.Content), Engine.FileSource.OfFolder(Repository.Art)));

    public static AssetLoader Loader { get; } = new(Library);

    public static int Id(string path) => Library.Index.IdOf(path);
}
