namespace MORV.Tests;

/// <summary>Clicks while one page replaces another, even if a frame takes long.</summary>
public sealed class QuickPressTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    public void After_leaving_a_page_the_controls_beneath_it_can_be_pressed_at_once(float frame)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        var heroes = MiddleOf("HomeUI/heroes");
        m_game.Click("HomeUI/letters");

        Input.Feed(new(Key.Back, true, default));
        Input.Feed(new(Key.Back, false, default));
        Click(heroes);
        m_game.App.Run(4, frame);

        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Theory]
    [InlineData(1 / 60f, 0.2f)]
    [InlineData(0.4f, 0)] // everything happens within one frame
    public void A_page_that_is_still_opening_can_be_left(float frame, float pause)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        var heroes = MiddleOf("HomeUI/heroes");
        Click(MiddleOf("HomeUI/letters"));
        m_game.App.Run(pause, frame);

        Input.Feed(new(Key.Back, true, default));
        Input.Feed(new(Key.Back, false, default));
        Click(heroes);
        m_game.App.Run(4, frame);

        Assert.False(UIManager.Instance.IsOpen<SummoningUI>());
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Theory]
    [InlineData(1 / 60f, 0.16f)]
    [InlineData(0.2f, 0.2f)]
    [InlineData(0.4f, 0.4f)]
    public void A_text_field_can_be_clicked_and_typed_into_while_it_is_still_appearing(float frame, float pause)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
        m_game.Rest();
        var field = MiddleOf("PlayerHandleRenameUI/m_inputField");
        UiDriver.Press(Key.Back);
        m_game.Rest();
        PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
        m_game.App.Run(pause, frame);

        Click(field);
        Input.Feed(new(Key.None, false, default, "Ysk"));
        m_game.App.Run(4, frame);

        Assert.EndsWith("Ysk", UiDriver.Find<TextField>("PlayerHandleRenameUI/m_inputField").Text);
    }

    /// <summary>
    /// The click takes effect only after the box has gone. If Escape is pressed in the same frame, it must not undo what has only just
    /// begun.
    /// </summary>
    [Fact]
    public void After_a_click_through_a_closing_message_box_Escape_leads_back_whenever_it_is_pressed()
    {
        TalentsUITests.OpenSheet(m_game);
        for (var frames = 0; frames < 15; frames++)
        {
            m_game.Click("m_talentsButton");
            var unfold = MiddleOf("TalentsUI/openRiver");
            m_game.Click("TalentsUI/info");
            UiDriver.Press(Key.Back);
            Click(unfold);
            for (var frame = 0; frame < frames; frame++)
                m_game.App.Frame(1 / 60f);

            for (var press = 0; press < 3 && UIManager.Instance.IsOpen<TalentsUI>(); press++)
                m_game.Press(Key.Back);
            Assert.False(UIManager.Instance.IsOpen<TalentsUI>(), $"nothing leads out when Escape comes after {frames} frames");
        }
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    public void Presses_on_the_loading_screen_do_not_reach_anything_behind_it(float frame)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        var player = MiddleOf("ResourcesUI/player");
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(m_game.Session.CurrentCampaignBoard)));
        m_game.RunUntil(static () => LoadingScreen.IsShown);

        for (var side = 8; !LoadingScreen.IsHidden; side = -side)
        {
            Click(player + new Vector2(side, 0));
            m_game.App.Frame(frame);
        }
        m_game.App.Run(4, frame);

        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
        Assert.False(UIManager.Instance.IsOpen<OptionsUI>());
    }

    /// <summary>Updates rebuild a list every few seconds, whatever the player is doing there.</summary>
    [Theory]
    [InlineData(typeof(HubTilesShot), "offers/open")]
    [InlineData(typeof(BusyWeekShot), "m_entryParent/m_open")]
    [InlineData(typeof(GoalsShot), "dailyPage/m_goButton")]
    [InlineData(typeof(PlaytimeShot), "PlaytimeGoalsUI/m_collectButton")]
    [InlineData(typeof(ZigguratStoolsShot), "ZigguratUI/m_initialInteractableAnchor")]
    public void A_press_on_a_row_counts_even_if_the_list_is_rebuilt_before_the_release(Type sample, string row)
    {
        ((IShot)Activator.CreateInstance(sample)!).Show(m_game);
        m_game.Rest();
        var at = MiddleOf(row);
        var isClicked = false;
        Ui.Clicked += _ => isClicked = true;
        Input.Feed(new(Key.None, false, at));
        m_game.App.Run(1);

        Input.Feed(new(Key.Mouse0, true, at));
        m_game.App.Run(0.1f);
        m_game.Session.UpdateActivities(new());
        m_game.Session.UpdateGoals(new());
        MORVGuildManager.Instance.ForceZigguratPoll();
        m_game.App.Run(2);
        Assert.False(isClicked);
        Input.Feed(new(Key.Mouse0, false, at));
        m_game.App.Run(0.1f);

        Assert.True(isClicked);
    }

    private static Vector2 MiddleOf(string control) => UiDriver.Look().Find(sight => sight.IsControl && sight.Is(control)).Middle;

    /// <summary>Clicks at a point, without running any frames.</summary>
    private static void Click(Vector2 at)
    {
        Input.Feed(new(Key.None, false, at));
        Input.Feed(new(Key.Mouse0, true, at));
        Input.Feed(new(Key.Mouse0, false, at));
    }
}
