namespace MORV.Tests;

/// <summary>Where tests find the files of the game.</summary>
public static class Repository
{
    public static string Root { get; } = FindRoot();

    public static string Content { get; } = Path.Combine(Root, "content");

    /// <summary>Everything that is built: programs, pictures, sounds, shots.</summary>
    public static string Artifacts { get; } = Path.Combine(Root, "artifacts");

    public static string Art { get; } = Path.Combine(Artifacts, "art");

    private static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "MORV.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("the tests must run inside the repository");
        return folder.FullName;
    }
}
