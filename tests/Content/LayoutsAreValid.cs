namespace MORV.Tests;

/// <summary>Every layout binds to its classes.</summary>
internal sealed class LayoutsAreValid : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var path in Paths(content))
        {
            foreach (var mistake in Layouts.Check(path))
                report.Error($"{path}.xml", mistake);
        }
    }

    public static IEnumerable<string> Paths(ContentLibrary content) => content.Index.Paths.Where(IsLayout);

    private static bool IsLayout(string path) =>
        path.Contains('/') && !path.StartsWith("analytics/")
        && new[] { Repository.Content, Repository.Art }.Any(folder => File.Exists(Path.Combine(folder, $"{path}.xml")));
}
