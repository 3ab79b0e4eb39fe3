namespace MORV.Tests;

/// <summary>A headless app with one canvas and a few texts, for labels outside of any screen. Each letter is half as wide as its font size.</summary>
internal sealed class LabelRig : IDisposable
{
    private readonly SceneObject m_canvas;

    /// <param name="english">The English text of <c>TEST_A</c>.</param>
    public LabelRig(string english, string german = "")
    {
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        StringTable.Instance = new(_ => $"A\n{(Locale.Instance.IsoCode == "de_DE" ? german : english)}");
        m_canvas = new SceneObject("canvas", withBox: true).Add<Canvas>().Owner;
    }

    public App App { get; } = App.Headless(new() { Content = Repository.Content });

    /// <summary>Sets fields that a layout would fill.</summary>
    public static T With<T>(T component, params (string Field, object Value)[] values) where T : Component
    {
        foreach (var (name, value) in values)
        {
            var flags = System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic;
            (typeof(T).GetField(name, flags) ?? typeof(T).BaseType!.GetField(name, flags))!.SetValue(component, value);
        }
        return component;
    }

    /// <summary>Adds a label in the middle of the screen, with letters that are 10 wide.</summary>
    public T Add<T>(float width = 400) where T : Label, new()
    {
        var label = new SceneObject("label", m_canvas, withBox: true).Add<T>();
        label.FontSize = 20;
        label.Owner.Box!.SizeDelta = new(width, 200);
        return label;
    }

    public void Dispose() => App.Dispose();
}
