using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Tests;

public sealed class HomeButtonTests : IDisposable
{
    private readonly GameRig m_game = new();

    private ActivitySettings.ActivityListEntry Entry => m_game.Session.ActivitySettings.m_activityList[0];

    public void Dispose()
    {
        Entry.m_enabled = true; // templates outlive a test
        m_game.Dispose();
    }

    [Fact]
    public void A_new_players_hub_has_no_drawer()
    {
        m_game.Enter(new HomePhase());
        Assert.Null(Hand.Look().Control("HomeUI/m_slideInButton"));
    }

    /// <param name="level">As shown; 0: before the first letter.</param>
    [Theory]
    [InlineData(0, "heroes, letters")]
    [InlineData(6, "heroes, letters, mail, daily, m_map, m_cellars")]
    [InlineData(7, "bag, guidingGoals")]
    [InlineData(8, "goals, playtimeGoals")]
    [InlineData(9, "shop")]
    [InlineData(11, "friends")]
    public void A_new_players_hub_opens_step_by_step(int level, string opened)
    {
        LessonTheHubShot.ForgetTheHub(m_game, alsoItsLesson: level == 0);
        _ = new Traveller(m_game, boardsDone: 1);
        var before = level > 6 ? Buttons(level - 1) : [];
        Assert.Equal(opened.Split(", ").Order(), Buttons(Math.Max(level, 1)).Except(before).Order());
    }

    [Fact]
    public void The_story_leaves_the_bill_as_soon_as_more_places_open_than_have_room_beside_it()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        Assert.True(HasStory());

        m_game.Session.FinishBoards(9);
        m_game.Session.DungeonsUpdated();
        Assert.False(HasStory());

        static bool HasStory() => Hand.Look().Exists(sight => sight.Is("HomeUI/m_questStory"));
    }

    [Fact]
    public void The_drawer_is_a_developers_and_is_shut_by_the_back_key()
    {
        MORVUIPatching.ShowsDiagnostics = true;
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click("HomeUI/m_slideInButton");
        Assert.NotNull(Hand.Look().Control("HomeUI/m_csrCurrencyButton"));
        m_game.Press(Key.Back);
        Assert.Null(Hand.Look().Control("HomeUI/m_csrCurrencyButton"));
        Assert.Null(Hand.Look().Control("MessageBox/cancel"));
    }

    [Fact]
    public void After_the_story_the_main_button_leads_to_the_easiest_journey_that_is_left()
    {
        _ = new Traveller(m_game, boardsDone: 10);
        m_game.Click("HomeUI/play");
        Assert.Equal("Candle Row", Labels.TextOf("JourneyMapNodeInspectorUI/m_name"));
    }

    /// <param name="isActive">Null: the service runs no such activity.</param>
    [Theory]
    [InlineData(true, true, Unlocked)]
    [InlineData(true, false, Locked)]
    [InlineData(true, null, Locked)]
    [InlineData(false, true, Locked)]
    [InlineData(false, true, Unlocked, true)] // for the developer
    public void An_activitys_button_is_open_while_the_activity_runs(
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
    public void An_activity_of_the_games_own_says_itself_how_its_button_looks(
        bool isLocked, bool isComplete, bool isSpecial, LockableHomeButton.LockState expected)
    {
        var button = new SceneObject("button").Add<LockableActivityButton>();
        button.Initialize(new ClientActivity(isLocked, isComplete, isSpecial));
        Assert.Equal(expected, button.GetLockState());
    }

    private List<string> Buttons(int level)
    {
        m_game.Arrange(call =>
        {
            call.Session.UserSaveData.PlayerProgression.SetLevel(level - 1);
            call.Session.UserSaveData.DisplayedPlayerProgression.SetLevel(level - 1);
        });
        m_game.Enter(new HomePhase());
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
