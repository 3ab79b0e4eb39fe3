namespace MORV.Tests;

/// <summary>Every layout binds to its classes.</summary>
internal sealed class LayoutsAreSound : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var path in content.Index.Paths.Where(IsLayout))
        {
            foreach (var mistake in Layouts.Check(path))
                report.Error($"{path}.xml", mistake);
        }
    }

    private static bool IsLayout(string path) =>
        path.Contains('/') && !path.StartsWith("analytics/")
        && new[] { Repository.Content, Repository.Art }.Any(folder => File.Exists(Path.Combine(folder, $"{path}.xml")));
}
