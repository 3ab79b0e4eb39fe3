using System.Runtime.CompilerServices;
using Platform.DailyNews;
using Platform.Login;

namespace MORV.Tests;

/// <summary>
/// The real client against the real service, in one process, logged in and with the player data loaded. No phase runs until
/// <see cref="Enter"/>. Each answer arrives in the frame after its request, and the service's clock goes with the frames.
/// </summary>
public sealed class GameRig : IDisposable
{
    /// <summary>One thing leads to the next within a frame or two: an answer opens a screen, a screen that has gone sends a call.</summary>
    private const int QUIET_FRAMES = 3;

    private readonly Func<string, App> m_makeApp;
    private readonly bool m_ownsService;
    private readonly bool m_isTaught;
    private readonly ErrorLines m_errorLines = new();

    /// <summary>The game's first scene changes it.</summary>
    private readonly LogLevel m_terminalLevel = log.DebugReactor.DefaultTriggerLevel;

    /// <param name="makeApp">From the data folder; null: a headless app.</param>
    /// <param name="service">One that the test has prepared, and disposes itself.</param>
    /// <param name="logIn">False: the app is only prepared, for <see cref="Launch"/>.</param>
    /// <param name="folder">That of a second installation; null: the service's own.</param>
    /// <param name="isTaught">The lessons run. Without them the player counts as somebody who knows the first ones, and has had the first event.</param>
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

    /// <summary>The wire of a headless app.</summary>
    public FlakyWeb Web { get; } = new();

    public GameSession Session => GameManager.Session;

    private static bool IsAtRest => ServiceManager.Instance.IsIdle && !UIManager.Instance.IsInTransition
        && (!GameManager.HasInstance || GameManager.Instance is { PhaseIsUpdating: true, NextGamePhase: null }) && LoadingScreen.IsHidden
        && UIManager.Instance.GetUI<HomeUI>() is not { IsBetweenPopUps: true } && !Scene.All<Animator>().Exists(IsMovingAWidget);

    /// <summary>Runs frames until it is so, or fails.</summary>
    public void RunUntil(Func<bool> done, float atMost = 10, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Assert.True(App.RunUntil(done, atMost), $"it never came: {what}\n{string.Join('\n', App.Errors.Select(error => error.Text))}");

    /// <summary>Runs frames until no call is under way.</summary>
    public void Settle() => RunUntil(() => ServiceManager.Instance.IsIdle);

    /// <summary>Runs frames until no call is under way, no phase is changing, and no screen or widget is coming or going.</summary>
    public void Rest() => Assert.True(ComesToRest(), $"it never came to rest\n{string.Join('\n', App.Errors.Select(error => error.Text))}");

    /// <summary>As <see cref="Rest"/>, for places where something may move for ever, such as a fight.</summary>
    public bool ComesToRest(float atMost = 10)
    {
        var quiet = 0;
        return App.RunUntil(() => (quiet = IsAtRest ? quiet + 1 : 0) > QUIET_FRAMES, atMost);
    }

    /// <summary>One after another, as a player does: each as soon as it can be reached, and then until the game is at rest.</summary>
    public void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            if (!App.RunUntil(() => TryClick(path)))
                Hand.Click(path);
            Rest();
        }
    }

    public void Press(Key key)
    {
        Hand.Press(key);
        Rest();
    }

    /// <summary>
    /// Sets the player's state up on the service, as a call would, and has the client load it. Today's reward is claimed: the
    /// hub would begin with it.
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

    /// <summary>Changes on both sides how far the player has come with the lessons.</summary>
    public void ArrangeLessons(Action<MORVTutorialSaveData> change)
    {
        Service.Arrange(LoginIDs.CID, call => change(call.Session.TutorialSaveData));
        change(Session.TutorialSaveData);
    }

    /// <summary>Hands the player one lesson, which starts as soon as it can.</summary>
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

    /// <summary>Moves the clocks of service and device, without frames in between.</summary>
    public void Advance(TimeSpan by)
    {
        Service.Clock.Advance(by);
        App.MoveClock(by);
        ServerTimeManager.Instance.UpdateServerTime();
        App.Run(0.1f);
    }

    /// <summary>Starts the phase machine, or switches it, and runs until this phase is on screen, or has led on by itself.</summary>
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

    /// <summary>Starts as the program does, with the boot stages, and runs until the title is up.</summary>
    public void Launch()
    {
        UIPatching.Boot(Service.Address);
        RunUntil(() => GameManager.HasInstance && GameManager.Instance.PhaseIsUpdating && LoadingScreen.IsHidden);
    }

    /// <summary>Quits, and starts game and service again on the same data.</summary>
    /// <param name="meanwhile">Happens while neither runs.</param>
    public void Restart(bool logIn = true, Action? meanwhile = null)
    {
        App.Dispose();
        Service.Restart(meanwhile);
        Start(logIn);
    }

    /// <summary>Into the hub, or onto the board as long as the player has no hub.</summary>
    public void LeaveTitle() => RunUntil(() => GameManager.HasInstance
        && (GameManager.Instance.CurrentGamePhase is HomePhase or BoardGamePhase || TryClick("TitleUI/m_start")));

    /// <summary>As in the first evening, when a player has only the board.</summary>
    public void CloseHub() =>
        Session.Loader.Require<RequirementListTemplate>(Session.GameSettings.m_homePhaseUnlockRequirementsTID).Requirements.Add(new GamePhaseRequirement());

    /// <summary>Quits in the midst of a run or a fight, and starts again. The title asks what shall become of it.</summary>
    public void RestartFromTitle(bool goesOn)
    {
        Restart();
        Enter(new LobbyPhase());
        Click(goesOn ? "MessageBox/confirm" : "MessageBox/cancel");
    }

    /// <summary>Fails unless the client's copy of the player equals the service's.</summary>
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

    private static bool IsMovingAWidget(Animator animator) => animator is { Owner.Box: not null, IsLive: true, HoldPose: false, Speed: > 0 }
        && Enumerable.Range(0, animator.LayerCount).Any(layer => animator.State(layer) is { Length: > 0, IsLooping: false, NormalizedTime: < 1 });

    private static bool TryClick(string path)
    {
        try
        {
            Hand.Click(path);
            return true;
        }
        catch (HandException)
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

        // The first poll brings the switches of the features.
        RunUntil(() => SaveDataManager.Instance.IsReady);
        if (!m_isTaught)
        {
            ArrangeLessons(lessons =>
            {
                foreach (var path in TestContent.Library.Index.TemplatePaths.Where(path => path.StartsWith("tutorials/")))
                    lessons.AddCompletedTutorial(TestContent.Id(path));
                lessons.SetCSRTutorialsEnabled(false);
            });
            Service.Arrange(LoginIDs.CID, call => Traveller.HaveHadFirstCrumbs(call.Session));
            Traveller.HaveHadFirstCrumbs(Session);
            Preferences.SetInt(StashUI.EXPLAINED_KEY, 1);
        }
        App.Run(0.1f);
        RunUntil(() => ServiceManager.Instance.IsIdle && !LoadingOverlay.IsShown);

        // News would greet whoever comes home, as long as they are new.
        NewsSettings.Instance!.BreakingNewsCriteria.MostDays = 0;
        NewsListing.ScanNewsArticles();
    }
}
