namespace MORV.Client;

/// <summary>One of the large modes of the game: lobby, home, board, battle. It closes the screens that it opened.</summary>
public abstract class GamePhase
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GamePhase));

    private readonly List<UIScreen> m_openUIs = [];

    public abstract string Name { get; }

    /// <summary>The one that looks at the table; null in a phase that has none of its own.</summary>
    public virtual BaseCamera? Camera => null;

    /// <summary>The bars of the player's level wait with filling until they are told to.</summary>
    public virtual bool AnimateProgressionByRequestOnly => false;

    /// <summary>The screen that covers the way into this phase; 0: the usual one.</summary>
    public virtual int OverrideLoadingScreenUITID => tid.NULL;

    public bool AllUIsClosed => !m_openUIs.Exists(screen => screen.Alive());

    /// <summary>Called once a frame behind the loading screen, until it says that it is ready.</summary>
    /// <remarks>The base lets go of the pooled objects of the last phase.</remarks>
    public virtual bool Initialize()
    {
        GameObjectPool.UnloadEmptyPools();
        return true;
    }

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
        // Each time, as a screen that goes may bring up the next one.
        CloseAllTrackedUIs();
        // Nobody sees them leave, so the player needn't wait for it.
        m_openUIs.FindAll(screen => screen.Alive()).ForEach(screen => screen.Owner.IsActive = false);
        return AllUIsClosed;
    }

    public virtual void OnAppFocus(bool focused)
    {
    }

    /// <summary>All player data is being loaded anew: what the phase shows may no longer be true.</summary>
    public virtual void OnPlayerDataReload()
    {
    }

    /// <summary>The back key was pressed on a screen that can't be left now.</summary>
    /// <returns>False: it does nothing here.</returns>
    public virtual bool OnUnhandledBack() => false;

    /// <returns>Null: it couldn't be opened.</returns>
    public UIScreen? OpenAndTrackUI(int tid, bool push = false)
    {
        var screen = TryOpen(tid, push);
        if (screen is not null && !m_openUIs.Contains(screen))
        {
            m_openUIs.Add(screen);
            screen.OnKill += () => m_openUIs.Remove(screen);
        }
        return screen;
    }

    /// <returns>Null also when the screen has no such component; it is closed again then.</returns>
    public T? OpenAndTrackUI<T>(int tid, bool push = false) where T : class
    {
        var screen = OpenAndTrackUI(tid, push);
        var wanted = screen?.Owner.Get<T>();
        if (wanted is null)
            screen?.CloseSelf();
        return wanted;
    }

    /// <summary>The newest first, and then all that were pushed.</summary>
    public void CloseAllTrackedUIs()
    {
        CloseTrackedUIs(_ => true);
        while (!UIManager.ShuttingDown && UIManager.Instance.CanPop())
            UIManager.Instance.PopUI();
    }

    public void CloseTrackedUIsByType<T>() where T : class => CloseTrackedUIs(screen => screen.Owner.Get<T>() is not null);

    public void CloseTrackedUIsNotOfType<T>() where T : class => CloseTrackedUIs(screen => screen.Owner.Get<T>() is null);

    private static UIScreen? TryOpen(int tid, bool push)
    {
        try
        {
            return UIManager.ShuttingDown ? null : UIManager.Instance.OpenUI(tid, push);
        }
        catch (Exception fault)
        {
            sm_log.Error($"The screen {AssetFactory.Instance.FindAssetPath(tid)} can't be opened: {fault}");
            return null;
        }
    }

    private void CloseTrackedUIs(Func<UIScreen, bool> isMeant)
    {
        if (UIManager.ShuttingDown)
            return;
        foreach (var screen in m_openUIs.Where(screen => screen.Alive() && isMeant(screen)).Reverse().ToList())
            screen.CloseSelf();
    }
}
