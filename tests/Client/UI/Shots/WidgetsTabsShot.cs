namespace MORV.Tests;

public sealed class WidgetsTabsShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("Tabs of a screen: selected · idle · locked");
        var tabs = Enumerable.Range(0, 3).Select(_ => Caption(Add<TabPanelTab>("screens/UI/TabPanelTab"))).ToList();
        tabs[0].SetSelected(true);
        tabs[2].SetLockedStatus(true);

        Row("Tab buttons of a group: selected · idle · locked").Add<TabGroup>();
        Enumerable.Range(0, 3).Select(_ => Caption(Add<TabButton>("screens/UI/TabButton"))).ToList()[2].IsLocked = true;

        Row("Sections with their tabs, on the second · pages with their pips, on the second · a flexible grid of ten", spacing: 32);
        var column = Cell(400, 350);
        column.Add<Column>();
        var strip = new SceneObject("Tabs", column, withBox: true);
        strip.Add<Row>();
        var list = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/TabbedScrollRect"), column)!.Get<TabbedScrollRect>()!;
        list.TabEntryHolder = strip;
        foreach (var (name, color) in new[] { ("SHEET_WARRIORS", "rust"), ("SHEET_ROGUES", "moss"), ("SHEET_CASTERS", "lake") })
            list.AddTabbedSection(Blocks.Add(list.Content!.Owner, 400, 200, color), name, name);
        list.Refresh(true, () => list.ScrollToSection("SHEET_ROGUES"));

        var pages = Add<DragSnapScrollRect>("screens/UI/DragSnapScrollRect");
        foreach (var color in new[] { "rust", "moss", "lake" })
            Blocks.Add(pages.Content!.Owner, 360, 160, color);
        pages.ScrollToItemIndex(1);

        var grid = Cell(300, 225).Add<FlexibleGridLayoutGroup>();
        grid.FitConstraint = FlexibleGridLayoutGroup.Constraint.FitWidth;
        grid.Spacing = new(10);
        for (var i = 0; i < 10; i++)
            Blocks.Add(grid.Owner, 0, 0);
    }

    private static T Caption<T>(T tab) where T : Component
    {
        tab.Owner.GetBelow<Label>()!.Text = "Tab";
        return tab;
    }
}
