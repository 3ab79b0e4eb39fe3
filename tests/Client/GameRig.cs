using System.Runtime.CompilerServices;
using Platform.DailyNews;
using Platform.Login;

namespace MORV.Tests;

/// <summary>
/// Runs the real client against the real service in one process, logged in and with the player data loaded. No phase is active until
/// <see cref="Enter"/> is called. Each response arrives in the frame after its request, and the service's clock advances with the frames.
/// </summary>
public sealed class GameRig : IDisposable
{
    /// <summary>
    /// The game is at rest after this many quiet frames, because one thing leads to the next within a frame or two: a response opens a
    /// screen, or a closed screen sends a call.
    /// </summary>
    private const int QUIET_FRAMES = 3;

    private readonly Func<string, App> m_makeApp;
    private readonly bool m_ownsService;
    private readonly bool m_isTaught;
    private readonly ErrorLines m_errorLines = new();

    /// <summary>The original value, which the game's first scene changes.</summary>
    private readonly LogLevel m_terminalLevel = log.DebugReactor.DefaultTriggerLevel;

    /// <param name="makeApp">Creates the app for a data folder, or null for a headless app.</param>
    /// <param name="service">A service that the test has prepared and disposes of itself.</param>
    /// <param name="logIn">False only prepares the app, for <see cref="Launch"/>.</param>
    /// <param name="folder">The data folder of a second installation, or null for the service's own.</param>
    /// <param name="isTaught">Whether lessons run. If not, the player has already completed the first ones and the first event.</param>
    public GameRig(Func<string, App>? makeApp = null, int seed = 1, ServiceRig? service = null, bool logIn = true, string? folder = null,
        bool isTaught = false)
    {
        Service = service ?? new(seed);
        m_ownsService = service is null;
        m_isTaught = isTaught;
        Folder = folder ?? Service.Folder;
        m_makeApp = makeApp ?? (data => App.Headless(new() { Content = Repository.Content, DataFolder = data, Web = Web }));
        try
        {
            Start(logIn);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public App App { get; private set; } = null!;

    public ServiceRig Service { get; }

    public string Folder { get; }

    /// <summary>The connection of a headless app.</summary>
    public FlakyWeb Web { get; } = new();

    public GameSession Session => GameManager.Session;

    private static bool IsAtRest => ServiceManager.Instance.IsIdle && !UIManager.Instance.IsInTransition
        && (!GameManager.HasInstance || GameManager.Instance is { PhaseIsUpdating: true, NextGamePhase: null }) && LoadingScreen.IsHidden
        && UIManager.Instance.GetUI<HomeUI>() is not { IsBetweenPopUps: true } && !Scene.All<Animator>().Exists(IsMovingAWidget);

    private static bool AreClicksBlocked => UIManager.Instance.IsInTransition || ServiceManager.Instance.BlockingNetworkCommunicationsActive;

    /// <summary>Runs frames until the condition is true, or fails.</summary>
    public void RunUntil(Func<bool> done, float atMost = 10, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Assert.True(App.RunUntil(done, atMost), $"timed out waiting for: {what}\n{string.Join('\n', App.Errors.Select(error => error.Text))}");

    /// <summary>Runs frames until no call is in progress.</summary>
    public void Settle() => RunUntil(() => ServiceManager.Instance.IsIdle);

    /// <summary>Runs frames until no call is in progress, no phase is changing, and no screen or widget is opening or closing.</summary>
    public void Rest() => Assert.True(ComesToRest(), $"the game never came to rest\n{string.Join('\n', App.Errors.Select(error => error.Text))}");

    /// <summary>Does the same as <see cref="Rest"/>, but doesn't fail in places where something may move for ever, such as a fight.</summary>
    public bool ComesToRest(float atMost = 10)
    {
        var quiet = 0;
        return App.RunUntil(() => (quiet = IsAtRest ? quiet + 1 : 0) > QUIET_FRAMES, atMost);
    }

    /// <summary>
    /// Clicks one control after another, as a player does. Waits until each can be reached, and afterwards until the game is at rest.
    /// </summary>
    public void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            if (!App.RunUntil(() => !AreClicksBlocked && TryClick(path)))
                UiDriver.Click(path);
            Rest();
        }
    }

    public void Press(Key key)
    {
        UiDriver.Press(key);
        Rest();
    }

    /// <summary>
    /// Changes the player's state on the service, as a call would, and lets the client load it. Today's reward is claimed, because
    /// otherwise the hub would begin with it.
    /// </summary>
    public void Arrange(Action<Call> change)
    {
        Settle();
        Service.Arrange(LoginIDs.CID, call =>
        {
            call.Changes.ChangeDailyRewards(tid.Of("rewards/daily"), rewards => rewards.m_lastRewardTime = call.UtcNow);
            change(call);
        });
        var isLoaded = false;
        SaveDataManager.Instance.LoadAll(() => isLoaded = true);
        RunUntil(() => isLoaded);
    }

    /// <summary>Changes the player's progress in the lessons on both client and service.</summary>
    public void ArrangeLessons(Action<MORVTutorialSaveData> change)
    {
        Service.Arrange(LoginIDs.CID, call => change(call.Session.TutorialSaveData));
        change(Session.TutorialSaveData);
    }

    /// <summary>Hands the player one lesson, which starts as soon as possible.</summary>
    public void Teach(string lesson)
    {
        var tutorialTID = TestContent.Id($"tutorials/{lesson}");
        ArrangeLessons(lessons =>
        {
            lessons.SetCSRTutorialsEnabled(true);
            lessons.RemoveCompletedTutorial(tutorialTID);
            lessons.AddToCompleteTutorial(tutorialTID);
        });
        MORVTutorialServiceManager.Instance!.Initialize(Session.TutorialSaveData);
    }

    /// <summary>Advances the clocks of service and device without running frames.</summary>
    public void Advance(TimeSpan by)
    {
        Service.Clock.Advance(by);
        App.MoveClock(by);
        ServerTimeManager.Instance.UpdateServerTime();
        App.Run(0.1f);
    }

    /// <summary>
    /// Starts the phase machine or switches it to this phase, and runs until the phase is on screen or has already led to the next one.
    /// </summary>
    public T Enter<T>(T phase) where T : GamePhase
    {
        ReachedScreens.Enter(phase);
        GameManager.Instance.SetNextPhase(phase);
        RunUntil(
            () => (GameManager.Instance.CurrentGamePhase == phase || GameManager.Instance.PreviousGamePhase == phase)
                && GameManager.Instance.PhaseIsUpdating && LoadingScreen.IsHidden);
        Rest();
        return phase;
    }

    /// <summary>Starts the game as the program does, with its boot stages, and runs until the title appears.</summary>
    public void Launch()
    {
        UIPatching.Boot(Service.Address);
        RunUntil(() => GameManager.HasInstance && GameManager.Instance.PhaseIsUpdating && LoadingScreen.IsHidden);
    }

    /// <summary>Quits the game, and starts game and service again with the same data.</summary>
    /// <param name="meanwhile">Called while neither is running.</param>
    public void Restart(bool logIn = true, Action? meanwhile = null)
    {
        App.Dispose();
        Service.Restart(meanwhile);
        Start(logIn);
    }

    /// <summary>Goes on to the hub, or to the board if the player doesn't have the hub yet.</summary>
    public void LeaveTitle() => RunUntil(() => GameManager.HasInstance
        && (GameManager.Instance.CurrentGamePhase is HomePhase or BoardGamePhase || TryClick("TitleUI/m_start")));

    /// <summary>Locks the hub, as in the first evening, when a player has only the board.</summary>
    public void CloseHub() =>
        Session.Loader.Require<RequirementListTemplate>(Session.GameSettings.HomePhaseUnlockRequirementsTID).Requirements.Add(new GamePhaseRequirement());

    /// <summary>Quits in the middle of a session or a fight, and starts again. The title asks whether to continue it.</summary>
    public void RestartFromTitle(bool goesOn)
    {
        Restart();
        Enter(new LobbyPhase());
        Click(goesOn ? "MessageBox/confirm" : "MessageBox/cancel");
    }

    /// <summary>Fails unless the client's copy of the player equals that of the service.</summary>
    public void AssertInStep()
    {
        Settle();
        Service.AssertInStep(LoginIDs.CID, Session);
    }

    public void Dispose()
    {
        using var service = m_ownsService ? Service : null;
        using var web = Web;
        using var errorLines = m_errorLines;
        ReachedScreens.Keep();
        App?.Dispose();
        log.DebugReactor.DefaultTriggerLevel = m_terminalLevel;
    }

    private static bool IsMovingAWidget(Animator animator) => animator is { Owner.Box: not null, IsLive: true, IsPaused: false, Speed: > 0 }
        && Enumerable.Range(0, animator.LayerCount).Any(layer => animator.State(layer) is { Length: > 0, IsLooping: false, NormalizedTime: < 1 });

    private static bool TryClick(string path)
    {
        try
        {
            UiDriver.Click(path);
            return true;
        }
        catch (UiDriverException)
        {
            return false;
        }
    }

    private void Start(bool logIn)
    {
        App = m_makeApp(Folder);
        App.WaitsForLoads = true;
        App.Ticked += () => Service.Clock.Advance(TimeSpan.FromSeconds(Clock.RealDelta));
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        ReachedScreens.Watch();
        if (!logIn)
            return;
        ClientConfig.Instance.Load(Service.Address);
        ManagerStart.CreateManagers();
        LoginManager.VerifyCreate();

        // The first poll brings the feature flags.
        RunUntil(() => SaveDataManager.Instance.IsReady);
        if (!m_isTaught)
        {
            ArrangeLessons(lessons =>
            {
                foreach (var path in TestContent.Library.Index.TemplatePaths.Where(path => path.StartsWith("tutorials/")))
                    lessons.AddCompletedTutorial(TestContent.Id(path));
                lessons.SetCSRTutorialsEnabled(false);
            });
            Service.Arrange(LoginIDs.CID, call => Traveller.EndFirstSpenderEvent(call.Session));
            Traveller.EndFirstSpenderEvent(Session);
        }
        App.Run(0.1f);
        RunUntil(() => ServiceManager.Instance.IsIdle && !LoadingOverlay.IsShown);

        // Otherwise breaking news would greet the player in the hub. No article has this rank.
        NewsSettings.Instance!.BreakingNewsCriteria.Ranking = (NewsArticle.Rank)(-1);
        NewsListing.ScanNewsArticles();
    }
}
