namespace MORV.Tests;

public sealed class TutorialServiceManagerTests : IDisposable
{
    private const string SAVE_ERROR = """{ "status": 0, "statusMessage": "", "result": "{ \"ErrorCode\": 4 }" }""";

    private readonly GameRig m_game = new();

    private static TutorialServiceManager Lessons => TutorialServiceManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_tutorial_that_is_cancelled_while_the_service_is_asked_does_not_start()
    {
        m_game.Enter(new HomePhase());
        m_game.Teach("the-hub");
        m_game.RunUntil(() => Lessons.IsStartingTutorial);
        Lessons.AbortTutorial(TestContent.Id("tutorials/the-hub"));
        m_game.Settle();

        Assert.Equal((null, null), (Lessons.ActiveTutorial, Lessons.StartingTutorial));
        m_game.Click("HomeUI/heroes");
    }

    [Fact]
    public void A_tutorial_of_the_first_evening_can_be_retried_when_the_service_fails()
    {
        m_game.Enter(new HomePhase());
        m_game.Web.Answer("StartTutorial", SAVE_ERROR);
        m_game.Teach("the-hub");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        m_game.Web.Answer("StartTutorial", null);
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => Lessons.ActiveTutorial is not null);

        m_game.Web.Answer("CompleteTutorial", SAVE_ERROR);
        UiDriver.Click("HomeUI/letters");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>());
        m_game.Web.Answer("CompleteTutorial", null);
        m_game.Click("MessageBox/confirm");

        Assert.Null(Lessons.ActiveTutorial);
        Assert.True(m_game.Session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/the-hub")));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_player_is_blocked_while_a_note_is_reported_to_the_service()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/heroes", "openSheet", "m_talentsButton");
        AssertBlockedDuring("StartTutorial", () => m_game.Teach("thread"));
        m_game.RunUntil(() => UiDriver.Look().Control("DialogPopup/m_acceptButton") is not null);
        AssertBlockedDuring("CompleteTutorial", () => UiDriver.Click("DialogPopup/m_acceptButton"));

        void AssertBlockedDuring(string call, Action cause)
        {
            m_game.Web.LoseAnswers(call, 1);
            cause();
            m_game.RunUntil(() => m_game.Web.Count(call) == 1);
            m_game.App.Run(0.1f);
            Assert.Equal((false, true), (ServiceManager.Instance.IsIdle, LoadingOverlay.IsShown));
            m_game.Settle();
        }
    }

    [Fact]
    public void A_note_that_the_service_refuses_waits_for_its_next_chance_and_holds_up_nothing()
    {
        m_game.Enter(new HomePhase());
        m_game.Web.Answer("StartTutorial", SAVE_ERROR);
        m_game.Teach("wagers"); // only while another tutorial is waiting, failed ones are retried
        m_game.Teach("thread");
        m_game.Click("HomeUI/heroes", "openSheet", "m_talentsButton");
        m_game.RunUntil(() => Lessons.ErroredTutorials.Count == 1);
        m_game.Web.Answer("StartTutorial", null);
        Assert.False(Lessons.IsStartingTutorial);
        m_game.RunUntil(() => Lessons.ActiveTutorial is not null, atMost: 70);

        m_game.Web.Answer("CompleteTutorial", SAVE_ERROR);
        m_game.Click("DialogPopup/m_acceptButton");
        m_game.Web.Answer("CompleteTutorial", null);
        m_game.RunUntil(() => Lessons.IsTutorialComplete(TestContent.Id("tutorials/thread")));

        Assert.Null(Lessons.ActiveTutorial);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_note_whose_first_start_has_failed_is_shown_when_its_screen_opens_again()
    {
        m_game.Enter(new HomePhase());
        m_game.Web.Answer("StartTutorial", SAVE_ERROR);
        m_game.Teach("thread");
        m_game.Click("HomeUI/heroes", "openSheet", "m_talentsButton");
        m_game.RunUntil(() => Lessons.ErroredTutorials.Count == 1);

        m_game.Web.Answer("StartTutorial", null);
        m_game.Click("TalentsUI/m_back", "m_talentsButton", "DialogPopup/m_acceptButton");
        Assert.Empty(Lessons.QueuedTutorials);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_casino_card_explains_itself_until_the_player_has_read_it()
    {
        var wagers = TestContent.Id("tutorials/wagers");
        m_game.ArrangeLessons(lessons =>
        {
            lessons.SetCSRTutorialsEnabled(true);
            lessons.RemoveCompletedTutorial(wagers);
        });
        BoardPlayer.Before<CasinoCardUI>(m_game, "the-post-road", "wager", gold: 5000);
        m_game.RunUntil(() => Lessons.ActiveTutorial?.TID == wagers);
        m_game.Click("CasinoCardUI/m_exitButton");

        Assert.Null(Lessons.ActiveTutorial);
        Assert.False(m_game.Session.TutorialSaveData.HasCompletedTutorial(wagers));
    }

    [Theory]
    [InlineData("pip-cinderbrush")]
    [InlineData("sel-threewater")]
    [InlineData("sir-bristlecomb")]
    public void A_player_who_has_already_upgraded_a_hero_is_not_shown_how(string raised)
    {
        TeachToRaise(call => call.Session.Hero(raised).Progress.m_level = 3);
        m_game.RunUntil(() => m_game.Session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/your-first-level")));
    }

    [Fact]
    public void Enter_clicks_the_control_that_a_tutorial_highlights_even_if_it_costs_something()
    {
        TeachToRaise();
        m_game.RunUntil(() => Lessons.ActiveTutorial is not null);

        // The last click of a real mouse, before any of the pages opened.
        Input.Feed(new(Key.Mouse0, true, Vector2.Zero));
        Input.Feed(new(Key.Mouse0, false, Vector2.Zero));
        m_game.App.Run(1);
        for (var presses = 0; presses < 8; presses++)
            m_game.Press(Key.Enter);

        Assert.Equal(1, m_game.Session.Hero("maud-lanternhand").Progress.m_level);
    }

    [Fact]
    public void The_dimming_of_a_tutorial_disappears_while_its_highlighted_control_cannot_be_used()
    {
        m_game.Enter(new HomePhase());
        using var step = new LessonStep(m_game, """{ "$type": "ForceButtonClickAction", "m_objectName": "lettersButton" }""");
        var letters = UiDriver.Find<Button>("HomeUI/letters");
        Assert.False(CanPlay(after: 1));

        letters.IsInteractable = false;
        Assert.False(CanPlay(after: 0.3f));
        Assert.True(CanPlay(after: 0.5f));

        letters.IsInteractable = true;
        Assert.False(CanPlay(after: 0.1f));
    }

    /// <summary>Starts the lesson on a board, with everything that raising a level costs.</summary>
    private void TeachToRaise(Action<Call>? arrange = null)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Arrange(call =>
        {
            call.Changes.Give(Roster.GOLD, 500);
            call.Changes.Give(call.Session.GameSettings.CombatantXPCurrencyID, 500);
            foreach (var hero in call.Session.Combatants)
                hero.Progress.m_level = 0;
            arrange?.Invoke(call);
        });
        new BoardPlayer(m_game, board: "the-post-road").Continue();
        m_game.Teach("your-first-level");
    }

    private bool CanPlay(float after)
    {
        m_game.App.Run(after);
        return UiDriver.Look().Control("HomeUI/play") is not null;
    }
}
