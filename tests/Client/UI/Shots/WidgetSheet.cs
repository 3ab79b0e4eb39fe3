namespace MORV.Tests;

/// <summary>
/// One picture of <c>./test shots Widgets</c>, with samples in rows on an empty background. The names of subclasses begin with "Widgets".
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

        // Each message box has an overlay of its own, which would blur the boxes before it.
        Scene.All<AutoHideOverlay>().ForEach(static overlay => overlay.Owner.IsActive = false);
        game.App.Run(1);
    }

    protected abstract void Fill();

    /// <summary>Starts the next row.</summary>
    protected SceneObject Row(string title, float spacing = 16)
    {
        var label = new SceneObject("Title", m_rows, withBox: true).Add<Label>();
        label.Style = "label";
        label.Color = Theme.Color("brass");
        label.Wraps = false;
        label.Text = title;
        m_row = new("Row", m_rows, withBox: true);
        var row = m_row.Add<Row>();
        row.Spacing = spacing;
        row.Align = LayoutAlign.Center;
        return m_row;
    }

    /// <summary>Adds a copy of a layout to the row.</summary>
    protected T Add<T>(string layout) where T : class => AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), m_row)!.Get<T>()!;

    /// <summary>Adds a place of a fixed size to the row.</summary>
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

    /// <summary>Moves an open screen into the row, and makes it smaller.</summary>
    protected void Shrink(Component? screen, float scale = 0.72f)
    {
        screen!.Owner.SetParent(Cell(540 * scale, 410 * scale));
        screen.Owner.Get<Animator>()?.Destroy();
        screen.Owner.LocalScale = new(scale);
        screen.Owner.Box!.Alpha = 1;
        screen.Owner.Box.AnchoredPosition = Vector2.Zero;
    }
}
