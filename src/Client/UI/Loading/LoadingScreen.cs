namespace MORV.Client;

/// <summary>Covers the window during the change from one game phase to the next.</summary>
public static class LoadingScreen
{
    /// <summary>The layouts by priority. A layout that is listed twice is chosen twice as often.</summary>
    private static readonly SortedDictionary<int, List<int>> sm_loadingTIDs = [];

    private static UIScreen? sm_instance;

    static LoadingScreen() => AppStatics.OnReset(() =>
    {
        sm_loadingTIDs.Clear();
        sm_instance = null;
        OnHideLoadingScreen = null;
    });

    /// <summary>Raised once, when the loading screen begins to close. Listeners must subscribe again to hear of the next time.</summary>
    public static event Action? OnHideLoadingScreen;

    /// <summary>Whether it covers everything. While it opens or closes, it is neither shown nor hidden.</summary>
    public static bool IsShown => sm_instance is { State: UIState.Open };

    public static bool IsHidden => sm_instance is null or { State: UIState.Closed };

    /// <summary>Registers the loading screens of the settings with priority 0, unless there are others already.</summary>
    public static void Initialize()
    {
        if (sm_loadingTIDs.Count == 0 && UISettings.Instance.LoadingScreenTIDs is { Count: > 0 } usual)
            sm_loadingTIDs[0] = [.. usual];
    }

    /// <summary>Adds a loading screen. One of those with the highest priority is chosen at random.</summary>
    [PublicAPI]
    public static void Add(int priority, int tid)
    {
        if (tid == 0)
            return;

        Initialize();
        sm_loadingTIDs.TryAdd(priority, []);
        sm_loadingTIDs[priority].Add(tid);
    }

    [PublicAPI]
    public static void Remove(int priority, int tid)
    {
        if (sm_loadingTIDs.TryGetValue(priority, out var group) && group.Remove(tid) && group.Count == 0)
            sm_loadingTIDs.Remove(priority);
    }

    /// <summary>Creates a closed instance of each loading screen in advance.</summary>
    [PublicAPI]
    public static void Cache()
    {
        if (UIManager.ShuttingDown)
            return;

        Initialize();
        foreach (var layout in sm_loadingTIDs.Values.SelectMany(group => group))
            UIManager.Instance.CacheUI(layout, preInstanceCount: 1, maxPerFrame: 0);
    }

    /// <param name="onHide">Called when the loading screen begins to close.</param>
    public static void Show(Action? onHide = null) => Show(0, onHide);

    /// <param name="tid">A specific loading screen, or 0 to choose one. If one is already open, it stays.</param>
    public static void Show(int tid, Action? onHide = null)
    {
        if (UIManager.ShuttingDown || UIManager.Instance.OpenUI(sm_instance?.TID ?? (tid != 0 ? tid : PickRandom())) is not { } screen)
            return;

        if (sm_instance != screen)
            screen.OnKill += OnKill;
        sm_instance = screen;
        OnHideLoadingScreen += onHide;
    }

    /// <param name="atOnce">Whether to skip the fade, so that clicks work without delay. For a next screen with the same background.</param>
    public static void Hide(bool atOnce = false)
    {
        if (sm_instance is not { } screen)
            return;

        var listeners = OnHideLoadingScreen;
        OnHideLoadingScreen = null;
        listeners?.Invoke();
        screen.CloseSelf();
        if (atOnce)
            screen.Owner.IsActive = false;
    }

    /// <summary>Runs an action one frame after the loading screen has closed, or at once if there is none.</summary>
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

    public static void OnKill() => sm_instance = null;

    private static int PickRandom()
    {
        Initialize();
        return sm_loadingTIDs.Values.LastOrDefault() is { } group ? group[VisualRandom.Shared.Next(group.Count)] : tid.NULL;
    }
}
