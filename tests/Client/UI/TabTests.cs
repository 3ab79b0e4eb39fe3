namespace MORV.Tests;

public sealed class TabTests : BareScreens
{
    private readonly SceneObject m_row;

    public TabTests()
    {
        m_row = new("Tabs", Screens, withBox: true);
        m_row.Box!.SetSize(500, 44);
        m_row.Add<Row>();
    }

    [Theory]
    [InlineData("b", "b")]
    [InlineData("nobody", "a")]
    [InlineData(null, "a")]
    public void A_screen_opens_on_the_named_entry_or_the_first(string? name, string shown)
    {
        var screen = ScreenOf("a", "b");
        screen.Initialize(name);
        Assert.Equal((shown, shown), Shown(screen));
    }

    [Fact]
    public void A_click_changes_the_page_except_on_the_open_tab_or_on_a_locked_one_whose_page_is_never_refreshed()
    {
        var screen = ScreenOf("a", "b", "locked");
        screen.GetNamedMenuPanelEntry("locked")!.SetMenuPanelLockedStatus(true);
        screen.Initialize("a");
        Assert.Equal(["a", "b"], Said);

        foreach (var tab in new[] { "b", "b", "locked" })
        {
            UiDriver.Click($"Tabs/{tab}");
            Assert.Equal(("b", "b"), Shown(screen));
        }
    }

    [Fact]
    public void Removing_the_selected_entry_selects_the_first_and_removing_the_last_leaves_none()
    {
        var screen = ScreenOf("a", "b");
        screen.Initialize("b");

        screen.RemoveDynamicMenuPanelEntry(screen.SelectedMenu);
        Assert.Equal(("a", "a"), Shown(screen));
        screen.RemoveDynamicMenuPanelEntry(screen.SelectedMenu);
        Assert.Null(screen.SelectedMenu);
    }

    [Fact]
    public void A_tab_group_starts_with_its_default_and_reports_only_clicks_that_change_the_tab()
    {
        var group = m_row.Add<TabGroup>();
        group.DefaultTabDebugName = "b";
        m_row.IsActive = false;
        foreach (var name in new[] { "a", "b", "locked" })
            InRow<TabButton>("screens/UI/TabButton", name);
        m_row.IsActive = true;
        group.LockTab("locked");
        group.OnTabSelected += tab => Said.Add(tab!.DebugName);
        App.Run(0.1f);

        foreach (var tab in new[] { "b", "locked", "a", "a" })
            UiDriver.Click($"Tabs/{tab}");

        Assert.Equal(["a"], Said);
        Assert.Equal([true, false, false], m_row.All<Toggle>().Select(look => look.IsOn));
    }

    [Fact]
    public void Tabs_of_a_long_list_lead_to_their_sections_and_follow_the_scrolling()
    {
        m_row.Box!.AnchoredPosition = new(0, 200);
        var list = Place<TabbedScrollRect>("screens/UI/TabbedScrollRect");
        list.TabEntryHolder = m_row;
        foreach (var (name, height) in new[] { ("a", 400), ("b", 300), ("c", 500) })
            list.AddTabbedSection(Blocks.Add(list.Content!.Owner, 400, height), "UI_OK", name);
        list.Refresh(repositionOnFirstElement: true);
        Rest();
        Assert.Equal([0, 420, 740], list.TabStartPositions);
        Assert.Equal("a", TabThatIsOn());

        list.Refresh(repositionOnFirstElement: true);
        Rest();
        Assert.Equal("a", TabThatIsOn());

        for (var round = 0; round < 2; round++)
        {
            UiDriver.Click("Tabs/b");
            Rest();
            Assert.Equal(420, list.Content!.AnchoredPosition.Y, 0.5f);
            Assert.Equal("b", TabThatIsOn());

            list.Position = new(0, round);
            Rest();
            Assert.Equal((round == 0 ? "c" : "a", round), (TabThatIsOn(), (int)MathF.Round(list.Position.Y)));
        }
    }

    private static (string Tab, string Page) Shown(TabbedUI screen) => (
        screen.MenuPanelEntries.Single(entry => entry.Tab!.IsSelected).Name,
        screen.MenuPanelEntries.Single(entry => entry.Contents!.IsLive).Name);

    private string TabThatIsOn() => m_row.All<Toggle>().Single(tab => tab.IsOn).Owner.Name;

    private T InRow<T>(string layout, string name) where T : class
    {
        var tab = AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), m_row)!;
        tab.Name = name;
        return tab.Get<T>()!;
    }

    private Screen ScreenOf(params string[] names)
    {
        var screen = m_row.Add<Screen>();
        foreach (var name in names)
        {
            var page = new SceneObject("Page", Screens).Add<Page>();
            page.Refreshed = Say(name);
            screen.AddDynamicMenuPanelEntry(new(name, page, InRow<TabPanelTab>("screens/UI/TabPanelTab", name)));
        }
        App.Run(0.1f);
        return screen;
    }

    private sealed class Screen : TabbedUI;

    private sealed class Page : TabPanelContents
    {
        public Action? Refreshed { get; set; }

        public override void Refresh() => Refreshed?.Invoke();
    }
}
