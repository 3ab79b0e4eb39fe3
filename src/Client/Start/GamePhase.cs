namespace MORV.Client;

/// <summary>One of the large modes of the game: lobby, home, board, battle. It closes the screens that it opened.</summary>
public abstract class GamePhase
{
    private readonly List<UIScreen> m_openUIs = [];
    private bool m_uninitStarted;

    public abstract string Name { get; }

    /// <summary>The screen that covers the way into this phase; 0: the usual one.</summary>
    public virtual int LoadingScreenTID => tid.NULL;

    public bool AllUIsClosed => m_openUIs.Count == 0;

    /// <summary>Called once a frame behind the loading screen, until it says that it is ready.</summary>
    public virtual bool Initialize() => true;

    /// <returns>True: the phase takes the loading screen away itself.</returns>
    public virtual bool Start() => false;

    public virtual void Update()
    {
    }

    /// <summary>It is about to be left; the loading screen isn't up yet.</summary>
    public virtual void OnUninitializeShowLoading()
    {
    }

    /// <summary>Called once a frame behind the loading screen, until it says that it is done.</summary>
    public virtual bool Uninitialize()
    {
        if (!m_uninitStarted)
            CloseAllTrackedUIs();
        m_uninitStarted = true;
        return AllUIsClosed;
    }

    public virtual void OnAppFocus(bool focused)
    {
    }

    /// <summary>All player data is being loaded anew: what the phase shows may no longer be true.</summary>
    public virtual void OnPlayerDataReload()
    {
    }

    public T? OpenAndTrackUI<T>(int tid, bool push = false) where T : class
    {
        if (UIManager.ShuttingDown || UIManager.Instance.OpenUI<T>(tid, push) is not { } opened)
            return null;
        if ((opened as Component)?.Owner.Get<UIScreen>() is { } screen && !m_openUIs.Contains(screen))
        {
            m_openUIs.Add(screen);
            screen.OnKill += () => m_openUIs.Remove(screen);
        }
        return opened;
    }

    /// <summary>The newest first.</summary>
    public void CloseAllTrackedUIs()
    {
        if (UIManager.ShuttingDown)
            return;
        foreach (var screen in m_openUIs.AsEnumerable().Reverse().ToList())
            screen.CloseSelf();
        while (UIManager.Instance.CanPop())
            UIManager.Instance.PopUI();
    }
}
