namespace MORV.Tests;

/// <summary>
/// One picture of <c>./test shots Widgets</c>: samples in rows on the bare table. A subclass's name begins with "Widgets".
/// </summary>
public abstract class WidgetSheet : IShot
{
    private SceneObject m_rows = null!, m_row = null!;

    protected GameRig Game { get; private set; } = null!;

    public void Show(GameRig game)
    {
        Game = game;
        var ground = new SceneObject("Sheet", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true);
        ground.Box!.Fill();
        ground.Add<Image>().Color = Theme.Color("walnut");
        var rows = ground.Add<Column>();
        m_rows = ground;
        rows.Padding = new(24, 24, 16, 16);
        rows.Spacing = 10;
        rows.Align = LayoutAlign.Start;
        Fill();

        // Each box brings its own, which would blur those before it.
        Scene.All<AutoHideOverlay>().ForEach(static overlay => overlay.Owner.IsActive = false);
        game.App.Run(1);
    }

    protected abstract void Fill();

    /// <summary>Begins the next row.</summary>
    protected SceneObject Row(string title, float spacing = 16)
    {
        var label = new SceneObject("Title", m_rows, withBox: true).Add<Label>();
        label.Style = "label";
        label.Color = Theme.Color("brass");
        label.Wraps = false;
        label.Text = title;
        m_row = new("Row", m_rows, withBox: true);
        var row = m_row.Add<Row>();
        (row.Spacing, row.Align) = (spacing, LayoutAlign.Center);
        return m_row;
    }

    /// <summary>A copy of a layout, next in the row.</summary>
    protected T Add<T>(string layout) where T : class => AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), m_row)!.Get<T>()!;

    /// <summary>A place of a fixed size, next in the row.</summary>
    protected SceneObject Cell(float width, float height)
    {
        var cell = new SceneObject("Cell", m_row, withBox: true);
        var size = cell.Add<LayoutItem>();
        size.MinWidth = width;
        size.PreferredWidth = width;
        size.MinHeight = height;
        size.PreferredHeight = height;
        return cell;
    }

    /// <summary>Moves an open screen into the row, smaller.</summary>
    protected void Shrink(Component? screen, float scale = 0.72f)
    {
        screen!.Owner.SetParent(Cell(540 * scale, 410 * scale));
        screen.Owner.Get<Animator>()?.Destroy();
        (screen.Owner.LocalScale, screen.Owner.Box!.Alpha) = (new(scale), 1);
        screen.Owner.Box.AnchoredPosition = Vector2.Zero;
    }
}
