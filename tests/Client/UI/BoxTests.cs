namespace MORV.Tests;

public sealed class BoxTests : BareScreens
{
    [Theory]
    [InlineData("confirm", "first")]
    [InlineData("cancel", "second")]
    [InlineData("third", "third")]
    public void Each_button_of_a_message_box_gives_its_own_answer_and_closes_the_box(string button, string answer)
    {
        var box = MessageBox.Custom(
            "UI_OK", null, "lamp", new("UI_RETRY", Say("first")), new("UI_CANCEL", Say("second")), new(null, Say("third"), "bin"))!;
        Rest();
        UiDriver.Click($"MessageBox/{button}");
        Rest();

        Assert.Equal([answer], Said);
        Assert.False(box.IsLive);
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData("clock", true)]
    public void A_message_box_has_a_picture_only_if_it_is_given_one(string? icon, bool isShown)
    {
        var box = MessageBox.OK("UI_OK", icon: icon)!;

        Assert.Equal(isShown, box.Owner.Find("m_image")!.IsActiveInScene);
    }

    [Fact]
    public void Yes_and_no_are_pictures_without_words()
    {
        MessageBox.YesNo("UI_OK", Say("yes"), Say("no"));
        Rest();
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("m_buttonRow/m_text"));

        UiDriver.Click("MessageBox/confirm");
        Assert.Equal(["yes"], Said);
    }

    [Theory]
    [InlineData(null, "first")]
    [InlineData("danger", "second")] // what can't be undone needs a click
    [InlineData("secondary", "second")] // a player who hurries on must not leave by accident
    public void Enter_gives_the_main_answer(string? style, string answer)
    {
        MessageBox.Custom("UI_OK", new ButtonConfig("UI_LEAVE", Say("first")) { Style = style }, new("UI_STAY", Say("second")));
        Rest();
        UiDriver.Press(Key.Enter);
        Rest();

        Assert.Equal([answer], Said);
    }

    [Fact]
    public void A_message_box_that_is_refilled_by_its_own_answer_stays_open()
    {
        var box = MessageBox.Open()!;
        box.Initialize("UI_OK", null, null, [new("UI_RETRY", () => box.Initialize("UI_CANCEL", null, null, [new("UI_OK", Say("again"))]))]);
        Rest();
        UiDriver.Click("MessageBox/confirm");
        Rest();
        UiDriver.Click("MessageBox/confirm");
        Rest();

        Assert.Equal(["again"], Said);
        Assert.False(box.IsLive);
    }

    [Fact]
    public void Several_message_boxes_can_be_answered_from_the_top_by_a_click_Escape_and_Enter()
    {
        foreach (var name in new[] { "lowest", "second", "third" })
            MessageBox.OKCancel("UI_OK", Say($"{name}: ok"), Say($"{name}: cancel"));
        MessageBox.Close(MessageBox.OK("UI_NOTHING", Say("taken back")));
        Rest();

        UiDriver.Click(UiDriver.Look().Control("MessageBox/confirm")!.Value);
        Rest();
        DeviceBackHelper.OnBackPressed();
        Rest();
        UiDriver.Press(Key.Enter);
        Rest();

        Assert.Equal(["third: ok", "second: cancel", "lowest: ok"], Said);
        Assert.False(Manager.IsOpen<MessageBox>());
    }

    [Fact]
    public void A_button_that_leaves_is_not_highlighted_but_is_when_the_next_question_reuses_it()
    {
        var box = MessageBox.Custom("UI_OK", null, "lamp", new("UI_LEAVE") { Style = "secondary" }, new("UI_STAY"))!;
        Assert.Equal("secondary", box.Buttons[0].Owner.Get<Button>()!.Style);

        box.Initialize("UI_OK", null, null, [new("UI_RETRY")]);
        Assert.Equal("primary", box.Buttons[0].Owner.Get<Button>()!.Style);
    }

    [Fact]
    public void Space_does_not_confirm_a_message_box()
    {
        var box = MessageBox.Custom("UI_OK", null, "lamp", new("UI_RETRY", Say("first")), new("UI_CANCEL", Say("second")))!;
        Rest();
        UiDriver.Press(Key.Space);
        Rest();

        Assert.True(box.IsLive);
        Assert.Empty(Said);
    }

    [Fact]
    public void The_back_key_ignores_a_disabled_answer()
    {
        MessageBox.HelpClose("UI_OK", Say("help"), Say("close"))!.Buttons[1].SetInteractable(false);
        Rest();
        DeviceBackHelper.OnBackPressed();

        Assert.Equal(["help"], Said);
    }

    [Fact]
    public void The_back_key_never_gives_an_answer_that_costs_something()
    {
        MessageBox.Custom("UI_OK", null, "lamp", new("UI_RETRY", Say("goes on")), new("UI_CANCEL", Say("gives up")) { IsCostly = true });
        Rest();
        DeviceBackHelper.OnBackPressed();

        Assert.Equal(["goes on"], Said);
    }

    [Theory]
    [InlineData("confirm", "ok ok")]
    [InlineData("cancel", "")] // a player who cancels hasn't switched the question off
    public void A_confirmation_that_was_switched_off_is_accepted_automatically(string button, string said)
    {
        var isOff = false;
        Ask();
        Rest();
        UiDriver.Click("m_dontShowAgainToggle");
        UiDriver.Click(button);
        Rest();
        Ask();

        Assert.Equal(said, string.Join(' ', Said));
        Assert.Equal(!isOff, Manager.IsOpen<DontShowAgainMessageBoxUI>());
        Assert.False(Manager.IsOpen<DontShowAgainMessageBoxUI>() && UiDriver.Find<Toggle>("m_dontShowAgainToggle").IsOn);

        void Ask() => DontShowAgainMessageBoxUI.OKCancel(() => isOff, off => isOff = off, "UI_OK", Say("ok"));
    }

    [Fact]
    public void Only_the_keyword_confirms_and_does_so_in_any_letter_case_and_once_for_each_opening()
    {
        foreach (var round in new[] { "first", "second" })
        {
            AskToType(Say(round));
            Rest();
            Assert.Equal("Leave", TextOf("m_promptText"));
            UiDriver.Type("lEa😀v");
            Assert.Throws<UiDriverException>(() => UiDriver.Click("m_confirmButtonActive"));
            UiDriver.Type("E");
            UiDriver.Click("m_confirmButtonActive");
            Rest();
        }

        Assert.Equal(["first", "second"], Said);
    }

    [Fact]
    public void A_typed_confirmation_may_open_the_next_one()
    {
        AskToType(() => AskToType(Say("sure")));
        for (var round = 0; round < 2; round++)
        {
            Rest();
            UiDriver.Type("leave");
            UiDriver.Click("m_confirmButtonActive");
        }

        Assert.Equal(["sure"], Said);
    }

    [Fact]
    public void A_note_points_at_its_target_and_reports_its_closing_once()
    {
        var note = Place<DialogPopup>("screens/UI/DialogPopup");
        note.InitDialog("UI_TEXT", false, true, DialogArrow.UP | DialogArrow.DOWNRIGHT, cancelled => Said.Add($"{cancelled}"));
        note.SetMadlibs(MadlibBlock.With("TEXT", "Here"));
        Rest();
        Assert.Equal("Here", TextOf("m_instructionText"));
        var arrows = note.Owner.Children.Where(part => part.IsActive && part.Name.EndsWith("Arrow")).Select(part => part.Name);
        Assert.Equal(["m_upArrow", "m_downRightArrow"], arrows);

        UiDriver.Click("m_cancelButton");
        note.ClosePopup(false);
        Assert.True(note.Alive());
        Rest();

        Assert.Equal(["True"], Said);
        Assert.False(note.Alive());
    }

    [Fact]
    public void A_note_that_is_closed_before_it_was_shown_disappears_at_once()
    {
        var note = Place<DialogPopup>("screens/UI/DialogPopup");
        note.ClosePopup(true);

        Assert.False(note.Alive());
    }

    [Fact]
    public void A_note_whose_parent_is_disabled_while_it_closes_never_reappears()
    {
        var note = Place<DialogPopup>("screens/UI/DialogPopup");
        Rest();
        note.ClosePopup(false);
        note.Owner.IsActive = false;
        Rest();
        note.Owner.IsActive = true;

        Assert.False(note.Alive());
    }

    private static void AskToType(Action confirmed) =>
        TypeToConfirmUI.Open(TestContent.Id("screens/UI/TypeToConfirmUI"), "UI_OK", "UI_LEAVE", "UI_TEXT", "TEXT", confirmed);
}
