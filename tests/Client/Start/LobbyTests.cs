namespace MORV.Tests;

public sealed class LobbyTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(false, false, false, true)]
    [InlineData(true, false, true, false)]
    [InlineData(true, false, false, true)] // the remaining ones wait for the board
    [InlineData(true, true, false, true)]
    public void While_the_hub_is_closed_the_title_leads_onto_the_board(bool areQueued, bool oneStarts, bool asksForPhase, bool entersBoard)
    {
        var tutorials = new Tutorials { HasQueuedTutorials = areQueued, CanStartQueuedTutorial = areQueued };
        CoreManagers.Register<ITutorialService>(tutorials);
        m_game.CloseHub();
        m_game.Enter(new LobbyPhase());
        Assert.Equal("Start", TextOf("TitleUI/m_startText"));

        m_game.Click("TitleUI/m_start");
        Assert.Equal(areQueued, GameManager.Instance.CurrentGamePhase is LobbyPhase);
        if (asksForPhase)
            GameManager.Instance.SetNextPhase(new HomePhase());
        tutorials.CanStartQueuedTutorial = false;
        tutorials.HasActiveTutorial = oneStarts;
        m_game.Rest();

        Assert.Equal(entersBoard, new GamePhaseRequirement { m_phase = GamePhaseRequirement.PhaseType.Board }.IsInPhase());
        Assert.Same(m_game.Session.TutorialSaveData, tutorials.SaveData);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_callback_of_the_caller_replaces_the_transition_into_the_hub(bool isCancelled, int times)
    {
        var runs = 0;

        m_game.Enter(new LobbyPhase(() => runs++) { CancelStartup = isCancelled });

        Assert.Equal(times, runs);
        Assert.Null(UiDriver.Look().Control("TitleUI/m_start"));
    }

    [Fact]
    public void A_player_who_has_unlocked_the_hub_passes_the_title_without_a_click()
    {
        GameManager.Instance.SetNextPhase(new LobbyPhase());

        m_game.RunUntil(() => LoadingScreen.IsHidden && UIManager.Instance.GetUI<TitleUI>()?.IsOpen() == true);
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true } && LoadingScreen.IsHidden);
    }

    [Fact]
    public void The_title_has_no_button_until_the_managers_are_ready()
    {
        m_game.CloseHub();
        SegmentationManager.Instance.Reset();
        m_game.Enter(new LobbyPhase());
        Assert.Null(UiDriver.Look().Control("TitleUI/m_start"));
        Assert.True(UiDriver.Find<SceneObject>("TitleUI/m_loadingIndicatorAnchor").IsActive);

        m_game.Arrange(_ => { });
        m_game.Click("TitleUI/m_start");

        Assert.IsType<BoardGamePhase>(GameManager.Instance.CurrentGamePhase);
    }

    [Fact]
    public void Each_load_evaluates_again_whether_alerts_are_enabled()
    {
        m_game.Enter(new LobbyPhase());
        Assert.True(AlertDispatcher.CheckAlertsEnabled());

        m_game.Session.GameSettings.With("m_alertsEnabledRequirementsTID", m_game.Session.GameSettings.HomePhaseUnlockRequirementsTID);
        m_game.Session.Loader.Require<RequirementListTemplate>(m_game.Session.GameSettings.AlertsEnabledRequirementsTID)
            .Requirements.Add(new GamePhaseRequirement());
        m_game.Arrange(_ => { });

        Assert.False(AlertDispatcher.CheckAlertsEnabled());
    }

    [Fact]
    public void Friends_are_not_requested_at_the_title_but_again_after_it()
    {
        m_game.CloseHub();
        m_game.Enter(new LobbyPhase());
        var polls = m_game.Web.Count("getRelationships");
        m_game.App.Run(40, step: 0.5f);
        Assert.Equal(polls, m_game.Web.Count("getRelationships"));

        m_game.Click("TitleUI/m_start");

        m_game.RunUntil(() => m_game.Web.Count("getRelationships") > polls);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_back_key_does_nothing_during_a_tutorial(bool isTeaching)
    {
        CoreManagers.Register<ITutorialService>(new Tutorials { HasActiveTutorial = isTeaching });
        m_game.Enter(new HomePhase());

        m_game.Press(Key.Back);

        Assert.Equal(!isTeaching, UIManager.Instance.IsOpen<MessageBox>());
    }

    private sealed class Tutorials : ITutorialService
    {
        public event Action? TutorialStateUpdated;

        public bool HasActiveTutorial { get; set; }

        public bool IsStartingTutorial => false;

        public bool HasQueuedTutorials { get; init; }

        public bool CanStartQueuedTutorial { get; set; }

        public MORVTutorialSaveData? SaveData { get; private set; }

        public void Initialize(MORVTutorialSaveData saveData) => SaveData = saveData;

        public void MORVShutdown()
        {
            HasActiveTutorial = false;
            TutorialStateUpdated?.Invoke();
        }
    }
}
