namespace MORV.Tests;

/// <summary>
/// The base class of tests with a headless app that has the game's content, but no player. That is enough for the framework and most
/// widgets.
/// </summary>
public abstract class BareScreens : IDisposable
{
    protected BareScreens() => ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

    protected App App { get; } = App.Headless(new() { Content = Repository.Content });

    /// <summary>What callbacks have reported, in order.</summary>
    protected List<string> Said { get; } = [];

    protected static UIManager Manager => UIManager.Instance;

    protected static SceneObject Screens => UICanvas.GetUICanvas("Screens")!.Owner;

    public void Dispose()
    {
        App.Dispose();
        GC.SuppressFinalize(this);
    }

    protected Action Say(string words) => () => Said.Add(words);

    /// <summary>Runs until screens have opened or closed.</summary>
    protected void Rest() => App.Run(0.5f);

    /// <summary>Puts a copy of a layout in the middle of the window.</summary>
    protected static T Place<T>(string layout) where T : class =>
        AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), Screens)!.Get<T>()!;
}
