namespace MORV.Tests;

/// <summary>The base class of tests that need an app with the game's content and an empty scene.</summary>
public abstract class SceneFixture : IDisposable
{
    protected readonly App m_app = App.Headless(new() { Content = Repository.Content });

    protected SceneFixture() => ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

    public void Dispose() => m_app.Dispose();

    protected static SceneObject Make(string layout) => Content.Load<SceneObject>(layout)!.Copy();

    /// <summary>Fills a field as a layout would.</summary>
    protected static void Author(object it, string field, object? value)
    {
        const System.Reflection.BindingFlags OWN = System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic;
        for (var type = it.GetType(); type is not null; type = type.BaseType)
            type.GetField(field, OWN)?.SetValue(it, value);
    }
}
