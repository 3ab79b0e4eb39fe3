namespace MORV.Tests;

/// <summary>Every template has known classes and fields, refers only to existing files, and passes its own check.</summary>
internal sealed class TemplatesAreValid : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report) => content.Check(report);
}
