namespace MORV.Tests;

/// <summary>The game's real content, read once for all tests of a run.</summary>
public static class TestContent
{
    static TestContent() => StringTable.Instance = StringTable.FromFolder(Repository.Content);

    public static ContentLibrary Library { get; } = new(new ContentIndex(Repository.Content, Repository.Art));

    public static AssetLoader Loader { get; } = new(Library);

    public static int Id(string path) => Library.Index.IdOf(path);
}
