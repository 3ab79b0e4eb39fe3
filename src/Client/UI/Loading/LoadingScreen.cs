namespace MORV.Client;

/// <summary>Covers the window while one phase of the game makes way for the next.</summary>
public static class LoadingScreen
{
    /// <summary>Layouts by priority. One that stands in its group twice is drawn twice as often.</summary>
    private static readonly SortedDictionary<int, List<int>> sm_loadingTIDs = [];

    /// <summary>Seconds after which its fade shows what lies behind.</summary>
    private const double FADE = 0.14;

    private static UIScreen? sm_instance;

    /// <summary>When it began to hide.</summary>
    private static double sm_hidingSince;

    static LoadingScreen() => AppStatics.OnReset(() =>
    {
        sm_loadingTIDs.Clear();
        (sm_instance, OnHideLoadingScreen) = (null, null);
    });

    /// <summary>Hiding begins. Raised once; who wants to hear it again subscribes again.</summary>
    public static event Action? OnHideLoadingScreen;

    /// <summary>It covers everything. While it opens or closes it is neither shown nor hidden.</summary>
    public static bool IsShown => sm_instance is { State: UIState.Open };

    public static bool IsHidden => sm_instance is null or { State: UIState.Closed };

    /// <summary>On a slow machine a fade's last frame stands for long. The player already sees there what lies behind.</summary>
    public static bool HidesAll => !IsHidden && (sm_instance!.State != UIState.Closing || Clock.RealNow < sm_hidingSince + FADE);

    /// <summary>Where no group is known, the screens of the settings become that of priority 0.</summary>
    public static void Initialize()
    {
        if (sm_loadingTIDs.Count == 0 && UISettings.Instance.LoadingScreenTIDs is { Count: > 0 } usual)
            sm_loadingTIDs[0] = [.. usual];
    }

    /// <summary>The usual loading screen is drawn from those of the highest priority.</summary>
    public static void Add(int priority, int tid)
    {
        if (tid == 0)
            return;

        Initialize();
        sm_loadingTIDs.TryAdd(priority, []);
        sm_loadingTIDs[priority].Add(tid);
    }

    public static void Remove(int priority, int tid)
    {
        if (sm_loadingTIDs.TryGetValue(priority, out var group) && group.Remove(tid) && group.Count == 0)
            sm_loadingTIDs.Remove(priority);
    }

    /// <summary>Has a closed copy of each made ahead.</summary>
    public static void Cache()
    {
        if (UIManager.ShuttingDown)
            return;

        Initialize();
        foreach (var layout in sm_loadingTIDs.Values.SelectMany(group => group))
            UIManager.Instance.CacheUI(layout, preInstanceCount: 1, maxPerFrame: 0);
    }

    /// <param name="onHide">Runs when hiding begins.</param>
    public static void Show(Action? onHide = null) => Show(0, onHide);

    /// <param name="tid">A loading screen of the caller's own; 0: the usual one. One that is up already stays.</param>
    public static void Show(int tid, Action? onHide = null)
    {
        if (UIManager.ShuttingDown || UIManager.Instance.OpenUI(sm_instance?.TID ?? (tid != 0 ? tid : PickRandom())) is not { } screen)
            return;

        if (sm_instance != screen)
            screen.OnKill += OnKill;
        sm_instance = screen;
        OnHideLoadingScreen += onHide;
    }

    /// <param name="atOnce">It doesn't fade: what comes up has the same ground, and takes clicks without delay.</param>
    public static void Hide(bool atOnce = false)
    {
        if (sm_instance is not { } screen)
            return;

        var listeners = OnHideLoadingScreen;
        OnHideLoadingScreen = null;
        listeners?.Invoke();
        sm_hidingSince = Clock.RealNow;
        screen.CloseSelf();
        if (atOnce)
            screen.Owner.IsActive = false;
    }

    /// <summary>Runs an action at once, or a frame after the loading screen has gone.</summary>
    public static void DelayWhileLoading(Action? onFinishedLoading) =>
        Runnable.Run(WaitForClose(onFinishedLoading), nameof(DelayWhileLoading));

    public static IEnumerator WaitForClose(Action? onClosed = null)
    {
        if (!IsHidden)
        {
            yield return Wait.Until(() => IsHidden);
            yield return Wait.Frame;
        }
        onClosed?.Invoke();
    }

    private static void OnKill() => sm_instance = null;

    private static int PickRandom()
    {
        Initialize();
        return sm_loadingTIDs.Values.LastOrDefault() is { } group ? group[Looks.Random.Next(group.Count)] : tid.NULL;
    }
}
