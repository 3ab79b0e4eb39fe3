namespace MORV.Tests;

/// <summary>Clicks while one page replaces another, even if a frame takes long.</summary>
public sealed class QuickPressTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_click_while_a_page_opens_or_closes_has_no_effect_even_later()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        var heroes = MiddleOf("HomeUI/heroes");
        Click(MiddleOf("HomeUI/letters"));
        m_game.App.Run(0.15f);
        Click(MiddleOf("SummoningUI/m_back"));
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<SummoningUI>());

        UiDriver.Press(Key.Back);
        Click(heroes);
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<HomeUI>());
        Assert.False(UIManager.Instance.IsAnyPageOpen);
    }

    [Theory]
    [InlineData(1 / 60f, 0.2f)]
    [InlineData(0.4f, 0)] // everything happens within one frame
    public void Escape_leaves_a_page_that_is_still_opening(float frame, float pause)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        Click(MiddleOf("HomeUI/letters"));
        m_game.App.Run(pause, frame);

        Input.Feed(new(Key.Back, true, default));
        Input.Feed(new(Key.Back, false, default));
        m_game.App.Run(4, frame);

        Assert.False(UIManager.Instance.IsOpen<SummoningUI>());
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
