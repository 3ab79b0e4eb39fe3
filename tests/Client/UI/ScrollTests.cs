using static MORV.Client.FlexibleGridLayoutGroup;

namespace MORV.Tests;

public sealed class ScrollTests : BareScreens
{
    [Theory]
    [InlineData("center", 4, 380)]
    [InlineData("center", 0, 0)] // never beyond the ends
    [InlineData("row", 4, 360)]
    [InlineData("row", 9, 880)] // the item itself is completely visible, though another is cut off
    [InlineData("top", 4, 480)]
    [InlineData("top", 9, 880)]
    [InlineData("move", 4, 280)]
    [InlineData("move", 1, 0)] // is already completely visible
    public void An_item_is_scrolled_into_view(string how, int item, float scrolled)
    {
        // Ten items of 100 each with gaps of 20, in a view of 300.
        ScrollView list = Place<TabbedScrollRect>("screens/UI/TabbedScrollRect");
        var items = Enumerable.Range(0, 10).Select(_ => Blocks.Add(list.Content!.Owner, 400, 100)).ToList();

        Action<Box> bring = how switch
        {
            "center" => list.CenterToItem,
            "row" => list.CenterToRow,
            "top" => list.TopAlignItem,
            _ => list.MoveToItem,
        };
        bring(items[item]);

        Assert.Equal(scrolled, list.Content!.AnchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void The_last_row_is_scrolled_clear_of_the_shade_at_the_end_of_the_list()
    {
        ScrollView list = Place<TabbedScrollRect>("screens/UI/TabbedScrollRect");
        list.Content!.Owner.Get<LayoutGroup>()!.Padding = new(0, 0, 0, Bottom: 40);
        var items = Enumerable.Range(0, 10).Select(_ => Blocks.Add(list.Content.Owner, 400, 100)).ToList();

        list.CenterToRow(items[9]);

        Assert.Equal(920, list.Content.AnchoredPosition.Y, 0.5f);
    }

    [Theory]
    [InlineData(-100, 0)]
    [InlineData(-250, 1)]
    public void Released_pages_glide_to_the_nearest_one_and_highlight_its_pip(float dragged, int page)
    {
        var pages = Pages();
        DragSnapScrollRect.OnSnapToItemComplete += Say("there");

        UiDriver.Drag("DragSnapScrollRect", new(dragged, 0), seconds: 2);
        App.Run(1);

        Assert.Equal(page / 2f, pages.Position.X, 0.001f);
        Assert.Equal(page, pages.Owner.All<ScrollRectPip>().FindIndex(pip => pip.Owner.Find("m_on")!.IsActive));
        Assert.Equal(["there"], Said);
    }

    [Fact]
    public void The_mouse_wheel_turns_a_whole_page_and_a_stopped_glide_raises_no_event()
    {
        var pages = Pages();
        UiDriver.Hover("DragSnapScrollRect");
        Input.Feed(new(Key.None, false, Input.MousePosition, Wheel: -1));
        App.Run(1);
        Assert.Equal(0.5f, pages.Position.X, 0.001f);

        DragSnapScrollRect.OnSnapToItemComplete += Say("there");
        pages.ScrollToItemIndex(99);
        App.Run(0.1f);
        pages.StopMovement();
        App.Run(1);
        Assert.InRange(pages.Position.X, 0.51f, 0.99f);
        Assert.Empty(Said);
    }

    [Theory]
    [InlineData(Constraint.FitUniform, 0, 4, 4)]
    [InlineData(Constraint.FitWidth, 0, 4, 3)]
    [InlineData(Constraint.FitHeight, 0, 3, 4)]
    [InlineData(Constraint.FixedColumnCount, 3, 3, 4)]
    [InlineData(Constraint.FixedColumnCount, 0, 0, 0)] // there is nothing to divide by
    public void A_grid_of_ten_finds_its_columns_and_rows(Constraint constraint, int given, int columns, int rows)
    {
        var grid = GridOfTen();
        grid.FitConstraint = constraint;
        grid.Columns = given;
        Ui.LayoutNow();
        Assert.Equal((columns, rows), (grid.Columns, grid.Rows));
    }

    [Theory]
    [InlineData(Axis.Horizontal, new[] { 5f, 105, 205, 305, 5 })]
    [InlineData(Axis.Vertical, new[] { 5f, 5, 5, 5, 105 })]
    public void Fitted_cells_divide_the_grid_equally(Axis start, float[] lefts)
    {
        var grid = GridOfTen();
        grid.StartAxis = start;
        grid.Spacing = new(10);
        grid.Padding = new(5, 5, 5, 5);
        Ui.LayoutNow();

        var cells = grid.Owner.Children.Take(5).Select(cell => cell.Box!).ToList();
        Assert.All(cells, cell => Assert.Equal((90, 40), (cell.Area.Width, cell.Area.Height)));
        Assert.Equal(lefts, cells.Select(cell => cell.LowerLeft.X));
    }

    private static FlexibleGridLayoutGroup GridOfTen()
    {
        var grid = Blocks.Add(Screens, 400, 200).Owner.Add<FlexibleGridLayoutGroup>();
        for (var i = 0; i < 10; i++)
            Blocks.Add(grid.Owner, 0, 0);
        return grid;
    }

    private DragSnapScrollRect Pages()
    {
        var pages = Place<DragSnapScrollRect>("screens/UI/DragSnapScrollRect");
        for (var i = 0; i < 3; i++)
            Blocks.Add(pages.Content!.Owner, 360, 160);
        App.Run(0.1f);
        return pages;
    }
}
