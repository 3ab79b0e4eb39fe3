namespace MORV.Tests;

/// <summary>Presses while one page makes way for another, also where a frame takes long.</summary>
public sealed class QuickPressTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    public void Who_leaves_a_page_can_press_at_once_what_lies_beneath(float frame)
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
    [InlineData(0.4f, 0)] // all within one frame
    public void A_page_that_still_opens_can_be_left(float frame, float pause)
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
    public void Who_clicks_a_text_field_that_only_now_comes_up_can_type_at_once(float frame, float pause)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
        m_game.Rest();
        var field = MiddleOf("PlayerHandleRenameUI/m_inputField");
        Hand.Press(Key.Back);
        m_game.Rest();
        PlayerHandleRenameUI.OpenUI(allowCancel: true, null);
        m_game.App.Run(pause, frame);

        Click(field);
        Input.Feed(new(Key.None, false, default, "Ysk"));
        m_game.App.Run(4, frame);

        Assert.EndsWith("Ysk", Hand.The<TextField>("PlayerHandleRenameUI/m_inputField").Text);
    }

    [Theory]
    [InlineData(1 / 60f, 0.1f)]
    [InlineData(1 / 60f, 0.45f)]
    [InlineData(0.4f, 0.4f)]
    public void A_double_Escape_leaves_a_page_and_does_not_ask_about_leaving_the_game(float frame, float pause)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click("HomeUI/heroes");

        Hand.Press(Key.Back);
        m_game.App.Run(pause, frame);
        Hand.Press(Key.Back);
        m_game.App.Run(1, frame);
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>() || UIManager.Instance.IsOpen<MessageBox>());

        Hand.Press(Key.Back);
        m_game.App.Run(1, frame);
        Assert.True(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.4f)]
    public void Escape_right_after_a_click_on_the_hub_asks_nothing(float frame)
    {
        _ = new Traveller(m_game, boardsDone: 8);
        Click(MiddleOf("HomeUI/guild"));
        m_game.App.Run(0.05f, frame);

        Input.Feed(new(Key.Back, true, default));
        Input.Feed(new(Key.Back, false, default));
        m_game.App.Run(4, frame);

        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    /// <summary>The click takes effect once the box is gone. In the same frame Escape would take back what has only just begun.</summary>
    [Fact]
    public void After_a_click_through_a_box_that_leaves_Escape_leads_out_whenever_it_comes()
    {
        TalentsUITests.OpenSheet(m_game);
        for (var frames = 0; frames < 15; frames++)
        {
            m_game.Click("m_talentsButton");
            var unfold = MiddleOf("TalentsUI/openRiver");
            m_game.Click("TalentsUI/info");
            Hand.Press(Key.Back);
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
    public void Presses_on_the_loading_screen_are_for_nothing_behind_it(float frame)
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

    /// <summary>News rebuild a list every few seconds, whatever the player is doing there.</summary>
    [Theory]
    [InlineData(typeof(HubTilesShot), "offers/open")]
    [InlineData(typeof(BusyWeekShot), "m_entryParent/m_open")]
    [InlineData(typeof(GoalsShot), "dailyPage/m_goButton")]
    [InlineData(typeof(PlaytimeShot), "PlaytimeGoalsUI/m_collectButton")]
    [InlineData(typeof(ZigguratStoolsShot), "ZigguratUI/m_initialInteractableAnchor")]
    public void A_press_on_a_row_counts_though_news_come_before_it_ends(Type sample, string row)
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

    private static Vector2 MiddleOf(string control) => Hand.Look().Find(sight => sight.IsControl && sight.Is(control)).Middle;

    /// <summary>Whatever frames there are meanwhile.</summary>
    private static void Click(Vector2 at)
    {
        Input.Feed(new(Key.None, false, at));
        Input.Feed(new(Key.Mouse0, true, at));
        Input.Feed(new(Key.Mouse0, false, at));
    }
}
