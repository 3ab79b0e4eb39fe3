namespace MORV.Tests;

/// <summary>The engine's own budgets, measured headless.</summary>
internal sealed class EngineBenchmark : IBenchmark
{
    public void Run()
    {
        using var app = App.Headless();
        Layouts.Allow(typeof(Ticker).Assembly);
        StillFrame();
        Scrolling();
        LongList();
        Rows();
        Labels();
    }

    private static void StillFrame()
    {
        var parent = new SceneObject("world");
        for (var i = 0; i < 2000; i++)
        {
            var it = new SceneObject("it", parent);
            if (i % 20 < 3)
                it.Add<Ticker>();
        }
        Figures.Print("engine-frame", Figures.Median(() => App.Current.Frame(1 / 60f), 2000), "ms");
        Figures.Print("engine-frame-allocated", Figures.Allocated(() => App.Current.Frame(1 / 60f)), "bytes");
        parent.Destroy();
    }

    private static void Scrolling()
    {
        var canvas = new SceneObject("canvas", withBox: true);
        canvas.Add<Canvas>();
        var view = new SceneObject("view", canvas, withBox: true).Add<ScrollView>();
        view.Vertical = true;
        var content = new SceneObject("content", view.Owner, withBox: true);
        content.Add<Column>();
        content.Add<FitContent>().Height = true;
        view.Content = content.Box;
        for (var i = 0; i < 20; i++)
            Content.Load<SceneObject>("rows/HeroRow")!.Copy(content);
        App.Current.Run(1);

        var place = 0f;
        void Scroll()
        {
            place = (place + 0.01f) % 1;
            view.Position = new(0, place);
            App.Current.Frame(1 / 60f);
        }
        Figures.Print("engine-scrolling", Figures.Median(Scroll, 500), "ms");
        Figures.Print("engine-scrolling-allocated", Figures.Allocated(Scroll), "bytes");
        canvas.Destroy();
    }

    private static void LongList()
    {
        var canvas = new SceneObject("canvas", withBox: true);
        canvas.Add<Canvas>();
        App.Current.Frame(1 / 60f);
        SceneObject? list = null;
        Figures.Print("engine-list-filling", Figures.Median(() => list = Fill(canvas), 100, before: () => list?.Destroy()), "ms");
        Figures.Print("engine-list-layout", Figures.Median(Ui.LayoutNow, 100, before: () =>
        {
            list?.Destroy();
            list = Fill(canvas);
        }), "ms");
        Figures.Print("engine-list-visibility", Figures.Median(() => Visible(list!), 200), "ms");

        list!.Destroy();
        list = null;
        App.Current.Frame(1 / 60f);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        list = Fill(canvas);
        Ui.LayoutNow();
        Figures.Print("engine-list-memory", (GC.GetTotalMemory(forceFullCollection: true) - before) / 1024.0, "KB");
        GC.KeepAlive(list);
        canvas.Destroy();
    }

    private static void Rows()
    {
        var source = Content.Load<SceneObject>("rows/HeroRow")!;
        var list = new SceneObject("list", withBox: true);
        var pool = new SceneObject("pool", withBox: true) { IsActive = false };
        Figures.Print("engine-row-copied", Figures.Median(() => source.Copy(list).Destroy(), 500), "ms");
        var row = source.Copy(list);
        Figures.Print("engine-row-pooled", Figures.Median(() =>
        {
            row.SetParent(pool);
            row.SetParent(list);
        }, 500), "ms");
        list.Destroy();
    }

    private static void Labels()
    {
        var canvas = new SceneObject("canvas", withBox: true);
        canvas.Add<Canvas>();
        var label = new SceneObject("label", canvas, withBox: true).Add<Label>();
        var number = 0;
        Figures.Print("engine-label", 1000 * Figures.Median(() =>
        {
            label.Text = $"twenty letters {number++ % 90000 + 10000}";
            _ = label.Layout;
        }, 5000), "us");
        canvas.Destroy();
    }

    private static SceneObject Fill(SceneObject canvas)
    {
        var list = new SceneObject("list", canvas, withBox: true);
        list.Add<Column>();
        for (var i = 0; i < 1000; i++)
            new SceneObject("entry", list, withBox: true).Add<LayoutItem>().PreferredHeight = 64;
        return list;
    }

    private static int Visible(SceneObject list)
    {
        var count = 0;
        foreach (var entry in list.Children)
        {
            var y = entry.LocalPosition.Y;
            var area = entry.Box!.Area;
            if (y + area.Y < 0 && y + area.Y + area.Height > -720)
                count++;
        }
        return count;
    }
}

internal sealed class HeroRow : Component
{
    private readonly Label m_name = null!;
    private readonly Image m_portrait = null!;

    private void OnClicked() => m_name.Text = m_portrait.Name;
}

internal sealed class Ticker : Component
{
    private int m_count;

    protected override void OnUpdate() => m_count++;
    protected override void OnLateUpdate() => m_count++;
}
