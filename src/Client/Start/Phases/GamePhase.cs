namespace MORV.Client;

/// <summary>One of the game's big states: lobby, home, board or battle. It closes the screens that it has opened.</summary>
public abstract class GamePhase
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GamePhase));

    private readonly List<UIScreen> m_openUIs = [];

    public abstract string Name { get; }

    /// <summary>The camera that shows the table. Null in a phase that has none of its own.</summary>
    public virtual BaseCamera? Camera => null;

    /// <summary>Whether the progress bars of the player's level only fill on request.</summary>
    public virtual bool AnimateProgressionByRequestOnly => false;

    /// <summary>The loading screen on the way to this phase, or 0 for the usual one.</summary>
    public virtual int OverrideLoadingScreenUITID => tid.NULL;

    public bool AllUIsClosed => !m_openUIs.Exists(screen => screen.Alive());

    /// <summary>Called once per frame behind the loading screen, until it returns true.</summary>
    /// <remarks>The base method releases the pooled objects of the previous phase.</remarks>
    public virtual bool Initialize()
    {
        GameObjectPool.UnloadEmptyPools();
        return true;
    }

    /// <returns>True if the phase hides the loading screen itself.</returns>
    public virtual bool Start() => false;

    public virtual void Update()
    {
    }

    /// <summary>Called when the phase is about to be left, before the loading screen appears.</summary>
    public virtual void OnUninitializeShowLoading()
    {
    }

    /// <summary>Called once per frame behind the loading screen, until it returns true.</summary>
    public virtual bool Uninitialize()
    {
        // Repeated in each frame, because a screen that closes may open the next one.
        CloseAllTrackedUIs();
        // Nobody can see the closing animations, so the player needn't wait for them.
        m_openUIs.FindAll(screen => screen.Alive()).ForEach(screen => screen.Owner.IsActive = false);
        return AllUIsClosed;
    }

    public virtual void OnAppFocus(bool focused)
    {
    }

    /// <summary>Called when all player data is being reloaded, because what the phase shows may be outdated.</summary>
    public virtual void OnPlayerDataReload()
    {
    }

    /// <returns>Null if it couldn't be opened.</returns>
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

    /// <returns>Also null if the screen has no such component. It's closed again then.</returns>
    public T? OpenAndTrackUI<T>(int tid, bool push = false) where T : class
    {
        var screen = OpenAndTrackUI(tid, push);
        var wanted = screen?.Owner.Get<T>();
        if (wanted is null)
            screen?.CloseSelf();
        return wanted;
    }

    /// <summary>Closes the newest screens first, and then all that were pushed.</summary>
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
            sm_log.Error($"The screen {AssetFactory.Instance.FindAssetPath(tid)} can't be opened", fault);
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
