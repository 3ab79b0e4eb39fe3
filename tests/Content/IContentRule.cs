namespace MORV.Tests;

/// <summary>A rule that must hold across content files. A new class is found automatically.</summary>
public interface IContentRule
{
    /// <summary>Runs inside an app that knows the content, so layouts and pictures can be loaded.</summary>
    void Check(ContentLibrary content, ContentReport report);
}
