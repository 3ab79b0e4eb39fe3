namespace MORV.Tests;

public sealed class ListTests : BareScreens
{
    private const int ROW_HEIGHT = 8;

    private readonly ScrollView m_view;
    private readonly CullToRect m_list;

    public ListTests()
    {
        m_view = new SceneObject("View", Screens, withBox: true).Add<ScrollView>();
        var column = new SceneObject("List", m_view.Owner, withBox: true).Add<Column>();
        m_view.Owner.Box!.SizeDelta = new(200, 10 * ROW_HEIGHT);
        column.Owner.Box!.SizeDelta = new(200, 1000 * ROW_HEIGHT);
        m_view.Vertical = true;
        m_view.Content = column.Owner.Box;
        m_list = column.Owner.Add<CullToRect>();
        for (var i = 0; i < 1000; i++)
            m_list.AddCullNode(new Numbered(i));
        m_list.ForceCullCheck();
        m_view.Position = new(0, 1);
    }

    private IEnumerable<int> Shown => m_list.GetCullNodes<Numbered>().Where(node => node.HasPoolInstance).Select(node => node.Number);

    [Fact]
    public void A_long_list_has_rows_only_in_its_visible_area_and_reuses_them()
    {
        // The eleventh row only touches the edge.
        Assert.Equal(Enumerable.Range(0, 10), Shown);
        var rows = Scene.All<Meter>().ToHashSet();

        m_view.Position = new(0, 0);
        Assert.Equal(Enumerable.Range(990, 10), Shown);
        Assert.Equal(rows, Scene.All<Meter>().ToHashSet());

        m_view.Owner.IsActive = false;
        Assert.Empty(Shown);
        m_view.Owner.IsActive = true;
        App.Run(0.1f);
        Assert.Equal(Enumerable.Range(990, 10), Shown);
    }

    [Fact]
    public void Elements_can_be_found_and_filtered_and_removed_and_sorted_by_their_data()
    {
        m_list.SetCullNodeActive(thing: 1, false);
        m_list.RemoveCullNode(thing: 2);
        m_list.InsertCullNode(new Numbered(5000), 0);
        m_list.AddCullNode(new Numbered(-1));
        App.Run(0.1f);
        Assert.Equal([5000, 0, 3, 4], Shown.Take(4));
        Assert.Equal((0, -1, 1000), (m_list.GetIndex(5000), m_list.GetIndex(2), m_list.GetIndex(-1)));

        m_list.SortNodes(Comparer<Numbered>.Create((one, other) => other.Number - one.Number));
        App.Run(0.1f);
        Assert.Equal([5000, 999, 998], Shown.Take(3));
    }

    [Fact]
    public void A_view_that_grows_with_the_window_gets_rows_for_its_new_room()
    {
        var content = m_view.Content!;
        content.AnchorMin = new(0.5f, 1);
        content.AnchorMax = new(0.5f, 1);
        content.Pivot = new(0.5f, 1);
        m_view.Position = new(0, 1);
        App.Run(0.1f);

        m_view.Owner.Box!.SizeDelta = new(200, 15 * ROW_HEIGHT);
        App.Run(0.1f);

        Assert.Equal(Enumerable.Range(0, 15), Shown);
    }

    [Fact]
    public void Without_a_viewport_rows_neither_appear_nor_disappear()
    {
        m_list.SetOverrideCullRect(null);
        m_view.Position = new(0, 0);
        App.Run(0.1f);

        Assert.Equal(Enumerable.Range(0, 10), Shown);
    }

    private sealed class Numbered(int number) : PoolCullNodeData<Meter>(TestContent.Id("screens/UI/Meter"))
    {
        public int Number => number;

        public override bool Contains(object thing) => Equals(thing, number);
    }
}
