namespace MORV.Client;

/// <summary>Covers the window while one phase of the game makes way for the next.</summary>
public static class LoadingScreen
{
    private static UIScreen? sm_instance;
    private static Action? sm_onHide;

    static LoadingScreen() => AppStatics.OnReset(() => (sm_instance, sm_onHide) = (null, null));

    /// <summary>It covers everything. While it opens or closes it is neither shown nor hidden.</summary>
    public static bool IsShown => sm_instance is { State: UIState.Open };

    public static bool IsHidden => sm_instance is null or { State: UIState.Closed };

    /// <param name="onHide">Runs when hiding begins.</param>
    public static void Show(Action? onHide = null) => Show(0, onHide);

    /// <param name="tid">A loading screen of the caller's own; 0: the usual one. One that is up already stays.</param>
    public static void Show(int tid, Action? onHide = null)
    {
        var wanted = tid != 0 ? tid : MORVUISettings.Instance.m_loadingScreenTID;
        sm_instance = UIManager.Instance.OpenUI(IsHidden ? wanted : sm_instance!.TID);
        sm_onHide += onHide;
    }

    public static void Hide()
    {
        if (IsHidden)
            return;

        var listeners = sm_onHide;
        sm_onHide = null;
        listeners?.Invoke();
        sm_instance!.CloseSelf();
    }

    /// <summary>Runs an action at once, or a frame after the loading screen has gone.</summary>
    public static void DelayWhileLoading(Action onFinishedLoading) => UIManager.Instance.StartRoutine(WaitForClose(onFinishedLoading));

    public static IEnumerator WaitForClose(Action? onClosed = null)
    {
        if (!IsHidden)
        {
            yield return Wait.Until(() => IsHidden);
            yield return Wait.Frame;
        }
        onClosed?.Invoke();
    }
}
