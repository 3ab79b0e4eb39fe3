namespace MORV.Tests;

/// <summary>One thing that must hold across files. Adding the class is all it takes.</summary>
public interface IContentRule
{
    /// <summary>Runs inside an app that knows the content, so layouts and pictures can be loaded.</summary>
    void Check(ContentLibrary content, ContentReport report);
}
