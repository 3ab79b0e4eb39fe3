using Desktop;

namespace MORV.Tests;

/// <summary>Measures a list of 5,000 rows with real fonts and pictures: filling it, scrolling it, and leaving it alone.</summary>
internal sealed class ListBenchmark : IBenchmark
{
    private const int ROWS = 5000, ROW_HEIGHT = 72;

    public void Run()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(), Repository.Content, data));
        var view = new SceneObject("View", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true).Add<ScrollView>();
        var column = new SceneObject("List", view.Owner, withBox: true).Add<Column>();
        view.Owner.Box!.SizeDelta = new(400, 640);
        column.Owner.Box!.SizeDelta = new(400, ROWS * ROW_HEIGHT);
        view.Vertical = true;
        view.Content = column.Owner.Box;
        var list = column.Owner.Add<CullToRect>();
        var gold = game.Session.GetCurrencyTemplate(AccountingHelpers.GOLD_CURRENCY)!;

        Figures.Print("list-5000-fill", Figures.Median(Fill, rounds: 20, before: list.Clear), "ms");

        // Scroll by half a row per frame, and by a whole view per frame.
        var top = 0f;
        Figures.Print("list-5000-scroll-frame", Figures.Median(() => ScrollBy(ROW_HEIGHT / 2), rounds: 1000), "ms");
        Figures.Print("list-5000-jump-frame", Figures.Median(() => ScrollBy(640), rounds: 1000), "ms");
        Figures.Print("list-5000-still-frame", Figures.Median(Frame), "ms");

        // The median, because now and then a frame polls the service.
        var allocated = Enumerable.Range(0, 101).Select(_ => Figures.Allocated(Frame, 1)).Order();
        Figures.Print("list-5000-still-frame-allocated", allocated.ElementAt(50), "bytes");

        void Fill()
        {
            for (var i = 0; i < ROWS; i++)
                list.AddCullNode(new Reward(gold.CreateDisplayInfo(i, BalanceDisplayType.On)!));
            list.ForceCullCheck();
        }

        void ScrollBy(float units)
        {
            top = (top + units / (ROWS * ROW_HEIGHT)) % 1;
            view.Position = new(0, 1 - top);
            Frame();
        }
    }

    private static void Frame() => App.Current.Frame(1 / 60f);

    private sealed class Reward(DisplayInfo info) : PoolCullNodeData<RewardEntry>(TestContent.Id("screens/Economy/RewardTile"))
    {
        protected override void AttachObject()
        {
            base.AttachObject();
            Instance?.Initialize(info, nameof(ListBenchmark));
        }
    }
}
