using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Tests;

public sealed class HomeButtonTests : IDisposable
{
    private readonly GameRig m_game = new();

    private ActivitySettings.ActivityListEntry Entry => m_game.Session.ActivitySettings.Activities[0];

    public void Dispose()
    {
        Entry.m_enabled = true; // templates outlive a test
        m_game.Dispose();
    }

    [Fact]
    public void The_hub_of_a_new_player_has_no_developer_menu()
    {
        m_game.Enter(new HomePhase());
        Assert.Null(UiDriver.Look().Control("HomeUI/m_slideInButton"));
    }

    /// <param name="hasSeenHub">Whether the player has completed the tutorial about the hub.</param>
    [Theory]
    [InlineData(1, false, "heroes, letters")]
    [InlineData(1, true, "heroes, letters, mail, daily, m_map, journeys, m_cellars, guidingGoals")]
    [InlineData(2, true, "goals, playtimeGoals, shop, news, events, m_bounties")]
    [InlineData(3, true, "friends, m_ring")]
    public void The_hub_of_a_new_player_is_unlocked_step_by_step(int boardsDone, bool hasSeenHub, string opened)
    {
        LessonTheHubShot.ForgetTheHub(m_game, alsoItsLesson: !hasSeenHub);
        var before = boardsDone > 1 ? Buttons(boardsDone - 1) : [];
        Assert.Equal(opened.Split(", ").Order(), Buttons(boardsDone).Except(before).Order());
    }

    [Fact]
    public void The_story_panel_leaves_the_hub_as_soon_as_more_places_are_open_than_fit_beside_it()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        Assert.True(HasStory());

        m_game.Session.FinishBoards(9);
        m_game.Session.DungeonsUpdated();
        Assert.False(HasStory());

        static bool HasStory() => UiDriver.Look().Exists(sight => sight.Is("HomeUI/m_questStory"));
    }

    [Fact]
    public void The_developer_menu_is_only_for_developers_and_is_closed_by_the_back_key()
    {
        MORVUIPatching.IsDeveloperMode = true;
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click("HomeUI/m_slideInButton");
        Assert.NotNull(UiDriver.Look().Control("HomeUI/m_csrCurrencyButton"));
        m_game.Press(Key.Back);
        Assert.Null(UiDriver.Look().Control("HomeUI/m_csrCurrencyButton"));
        Assert.Null(UiDriver.Look().Control("MessageBox/cancel"));
    }

    [Fact]
    public void A_locked_place_says_in_a_box_when_it_opens()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click("HomeUI/m_cellars/m_button");
        Assert.Contains("The Cellars open after The Post Road.", UiDriver.Look().Texts("MessageBox"));
    }

    [Fact]
    public void After_the_story_the_main_button_leads_to_the_easiest_journeys_that_are_left()
    {
        _ = new Traveller(m_game, boardsDone: 10);
        m_game.Click("HomeUI/play");
        Assert.Equal(MapMode.Normal, AdventureMapUI.Current!.MapMode);
    }

    /// <param name="isActive">Null if the service has no such activity.</param>
    [Theory]
    [InlineData(true, true, Unlocked)]
    [InlineData(true, false, Locked)]
    [InlineData(true, null, Locked)]
    [InlineData(false, true, Locked)]
    [InlineData(false, true, Unlocked, true)] // unlocked by a developer
    public void The_button_of_an_activity_is_enabled_while_the_activity_runs(
        bool isEnabled, bool? isActive, LockableHomeButton.LockState expected, bool isForced = false)
    {
        if (isActive == true)
            m_game.Arrange(call => call.Changes.Apply(new ActivityModification_SetCSROverrideState(Entry.TID, CSRActivityOverrideState.ForceOn)));
        Entry.m_enabled = isEnabled;
        HomeUI.ForceUnlockHomeButtons = isForced;
        var button = new SceneObject("button").Add<LockableActivityButton>();
        button.Initialize(isActive is null ? 77 : Entry.TID);
        Assert.Equal(expected, button.GetLockState());
    }

    [Theory]
    [InlineData(false, false, false, Unlocked)]
    [InlineData(true, false, false, Locked)]
    [InlineData(true, true, false, Complete)]
    [InlineData(true, true, true, SpecialLockState)]
    public void The_activities_of_the_game_define_the_look_of_their_buttons_themselves(
        bool isLocked, bool isComplete, bool isSpecial, LockableHomeButton.LockState expected)
    {
        var button = new SceneObject("button").Add<LockableActivityButton>();
        button.Initialize(new ClientActivity(isLocked, isComplete, isSpecial));
        Assert.Equal(expected, button.GetLockState());
    }

    private List<string> Buttons(int boardsDone)
    {
        _ = new Traveller(m_game, boardsDone);
        return UIManager.Instance.GetUI<HomeUI>()!.Owner.All<LockableHomeButton>(inactiveToo: true)
            .Where(button => button.Owner.IsActive).Select(button => button.Owner.Name).ToList();
    }

    private sealed class ClientActivity(bool isLocked, bool isComplete, bool isSpecial) : TestClientActivity
    {
        public override bool IsLocked() => isLocked;

        public override bool TestCompleteState() => isComplete;

        public override bool TestSpecialState() => isSpecial;
    }
}
