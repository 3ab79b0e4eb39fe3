namespace MORV.Tests;

public sealed class TooltipTests : BareScreens
{
    private static DialogPopup? Bubble => Scene.All<DialogPopup>().SingleOrDefault();

    private static TooltipVisual? Card => Scene.All<TooltipVisual>().SingleOrDefault();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tooltip_bubble_disappears_with_the_next_key_or_after_its_time_and_can_be_shown_again(bool byKey)
    {
        PlaceChip();
        UiDriver.Click("chip");
        App.Run(3);
        Assert.Contains("Leave", UiDriver.Find<Label>("TooltipBubble/m_instructionText").Text);

        if (byKey)
            UiDriver.Press(Key.Space);
        App.Run(byKey ? 0.5f : 1.5f);
        Assert.Null(Bubble);

        UiDriver.Click("chip");
        Assert.NotNull(Bubble);
    }

    [Fact]
    public void Under_a_resting_mouse_the_tooltip_bubble_stays_beyond_its_time_and_a_click_and_disappears_when_the_mouse_moves_away()
    {
        PlaceChip();
        UiDriver.Hover("chip");
        Assert.Null(Bubble);
        Rest();
        var bubble = Assert.IsType<DialogPopup>(Bubble);

        UiDriver.Click("chip");
        App.Run(6);
        Assert.Same(bubble, Bubble);

        Input.Feed(new(Key.None, false, Vector2.One));
        Rest();
        Assert.Null(Bubble);
    }

    [Fact]
    public void In_a_corner_the_tooltip_bubble_is_mirrored_and_stays_in_the_window()
    {
        PlaceChip().Owner.Box!.AnchoredPosition = new(570, 330);

        UiDriver.Click("chip");

        var sheet = Bubble!.Owner.GetAbove<UICanvas>()!;
        Assert.Equal(Vector2.Zero, Vector2.Round(TooltipPlacement.GetOffsetIntoWindow(Bubble.Owner.Box!)));
        Assert.True(sheet.PointOf(Bubble.Owner).Y < 300);
        Assert.Equal(570, sheet.PointOf(UiDriver.Find<Image>("m_upArrow").Owner).X, 1f);
        Assert.True(UiDriver.Find<Image>("m_upArrow").IsLive);
    }

    [Theory]
    [InlineData(1, 2.8f)] // it stays for its three seconds
    [InlineData(4, 4)] // held for longer, so it disappears with the release
    public void A_tooltip_card_stays_for_its_time_or_while_it_is_held_and_then_returns_to_its_pool(float heldFor, float shownAt)
    {
        var middle = PlaceEmitter();
        App.Run(5);
        Input.Feed(new(Key.Mouse0, true, middle));
        App.Run(heldFor);
        var card = Assert.IsType<TooltipVisual>(Card);
        Assert.Equal("Leave", UiDriver.Find<Label>("TooltipVisual/m_name").Text);

        Input.Feed(new(Key.Mouse0, false, middle));
        App.Run(shownAt - heldFor);
        Assert.NotEqual(TooltipVisual.TooltipState.Closed, card.State);
        App.Run(0.6f);
        Assert.Null(Card);

        UiDriver.Click("emitter");
        UiDriver.Click("emitter");
        Assert.Same(card, Card);
    }

    [Fact]
    public void A_tooltip_card_appears_under_a_resting_mouse_and_disappears_together_with_its_emitter()
    {
        PlaceEmitter();
        UiDriver.Hover("emitter");
        App.Run(5);
        Assert.Equal(1, Card!.Owner.Box!.Alpha);

        UiDriver.Find<TooltipEmitter>("emitter").Owner.IsActive = false;
        Assert.Null(Card);
    }

    private DescriptorVisual PlaceChip()
    {
        var chip = Place<DescriptorVisual>("screens/UI/DescriptorVisual");
        chip.Owner.Name = "chip";
        chip.Initialize(tid.NULL, "UI_LEAVE", "UI_CANCEL");
        App.Run(0.1f);
        return chip;
    }

    /// <returns>The emitter's position on the screen.</returns>
    private Vector2 PlaceEmitter()
    {
        var emitter = SampleTooltip.Add(Screens, new() { Name = "UI_LEAVE", Desc = "UI_CANCEL" });
        App.Run(0.1f);
        return Canvas.Above(Screens)!.Camera.ToScreen(UICanvas.MiddleOf(emitter.Owner.Box!)).AsVector2();
    }
}
