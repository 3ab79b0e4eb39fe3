namespace MORV.Client;

/// <summary>Opens, sorts and closes all screens. A closed screen is kept, and reused when it is next opened.</summary>
[StartsWithGame(StartOrder.UI)]
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public const float MAX_PRIORITY = 1000;

    /// <summary>All screens that exist, open or closed.</summary>
    private readonly List<UIScreen> m_instances = [];

    private readonly HashSet<UIScreen> m_forceDestroy = [];
    private readonly List<UIScreen> m_openUIs = [];
    private readonly Stack<(UIScreen Pushed, int DisplacedTID)> m_popStack = new();

    /// <summary>The overlay beneath each modal screen. It appears and disappears with the screen.</summary>
    private readonly Dictionary<UIScreen, SceneObject> m_covers = [];

    private bool m_hasCanvases;

    [PublicAPI] public event Action? OnPopStackChanged;

    /// <summary>Raised when the <see cref="ModalOverlay"/> has appeared, disappeared or moved.</summary>
    public event Action<SceneObject?>? OnModalOverlayChanged;

    /// <summary>The open screens, starting with the topmost.</summary>
    public IReadOnlyList<UIScreen> OpenUIs => m_openUIs;

    /// <summary>Whether any screen, message or toast is shown over the table.</summary>
    public bool IsTableCovered => m_openUIs.Exists(static screen => screen.CoversTable || screen.ParentTag is "System" or "Toasts");

    /// <summary>Whether any screen lies on the table, even if it is already closing.</summary>
    public bool IsAnyPageOpen => m_openUIs.Exists(static screen => screen.CoversTable);

    /// <summary>
    /// Like <see cref="IsTableCovered"/>, but ignores screens that are closing, because the next one may follow directly. Notes at the edge
    /// don't count either, as the table stays usable.
    /// </summary>
    public bool IsTableBlocked => m_openUIs.Exists(static screen => (screen.CoversTable || screen.IsModal) && screen.State != UIState.Closing);

    /// <summary>The overlay beneath the topmost modal screen, or null if there is none.</summary>
    public SceneObject? ModalOverlay { get; private set; }

    /// <summary>Whether a screen is opening or closing.</summary>
    public bool IsInTransition => m_openUIs.Exists(screen => screen.State is UIState.Opening or UIState.Closing);

    /// <summary>Opens a screen that the current game phase closes when it ends.</summary>
    public static T? OpenTracked<T>(int tid) where T : class =>
        GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is { } phase
            ? phase.OpenAndTrackUI<T>(tid)
            : Instance.OpenUI<T>(tid);

    /// <summary>Closes the screen that contains this component.</summary>
    public static void CloseUI(Component? part) => part.OrNone()?.Owner.GetAbove<UIScreen>()?.CloseSelf();

    /// <inheritdoc cref="CloseUI(Component?)"/>
    public static void CloseUI(SceneObject? part) => CloseUI(part.OrNone()?.GetAbove<UIScreen>());

    /// <param name="push">Whether the back key closes the screen and reopens the one that it replaced.</param>
    public UIScreen? OpenUI(int tid, bool push = false)
    {
        if (OpenUI(tid, parent: null) is not { } screen)
            return null;

        var displaced = screen.Exclusive ? CloseUIsWithTag(screen.Owner.Tag, except: screen.Owner) : 0;
        if (push)
        {
            m_popStack.Push((screen, displaced));
            OnPopStackChanged?.Invoke();
        }
        return screen;
    }

    /// <param name="recursive">Whether the component may also be on a child of the screen's root.</param>
    /// <returns>Null if the screen can't be opened or has no such component. In the latter case it is destroyed.</returns>
    public T? OpenUI<T>(int tid, bool push = false, bool recursive = false) where T : class
    {
        var root = OpenUI(tid, push)?.Owner;
        var wanted = recursive ? root?.GetBelow<T>() : root?.Get<T>();
        if (wanted is null)
            root?.Destroy();
        return wanted;
    }

    public UIScreen? PushUI(int tid) => OpenUI(tid, push: true);

    [PublicAPI]
    public T? PushUI<T>(int tid) where T : class => OpenUI<T>(tid, push: true);

    /// <summary>Whether the back key may undo the last push when it reaches this screen. If several were pushed, that is the first one.</summary>
    /// <param name="screen">The screen in question, or null for any.</param>
    public bool CanPop(UIScreen? screen = null) => m_popStack.Count > 0 && (screen is null || m_popStack.Last().Pushed == screen);

    public void PopUI()
    {
        if (!m_popStack.TryPop(out var top))
            return;

        OpenUI(top.DisplacedTID);
        CloseUI(top.Pushed);
        OnPopStackChanged?.Invoke();
    }

    /// <summary>Closes every screen of a layout.</summary>
    /// <param name="forceDestroy">Whether to destroy them afterwards. Those that are already closed are destroyed after their next use.</param>
    public void CloseUI(int tid, bool forceDestroy = false)
    {
        if (forceDestroy)
            m_forceDestroy.UnionWith(m_instances.Where(screen => screen.Alive() && screen.TID == tid));
        m_openUIs.FindAll(screen => screen.TID == tid).ForEach(CloseUI);
    }

    [PublicAPI]
    public void DestroyUI(int tid) => CloseUI(tid, forceDestroy: true);

    /// <summary>Whether another screen covers the one with this component, so that anything appearing by itself should wait.</summary>
    public static bool IsCovered(Component part)
    {
        var place = Instance.m_openUIs.IndexOf(part.Owner.GetAbove<UIScreen>()!);
        return Instance.m_openUIs.Take(place).Any(static other => other.CoversTable || other.IsModal);
    }

    /// <summary>Closes a screen once the one above it is fully open, so that nothing beneath them becomes visible in between.</summary>
    public static void CloseBehind(Component part)
    {
        if (Instance.IsInTransition)
            Runnable.Run(CloseAfterTransition(part), nameof(CloseBehind));
        else
            CloseUI(part);
    }

    /// <summary>Closes a screen and everything that was opened from it, except for message boxes, which wait for an answer.</summary>
    public static void CloseWithAllAbove(Component part)
    {
        CloseAllAbove(part);
        CloseUI(part);
    }

    /// <summary>Closes all screens above this one, except for message boxes. Does nothing if this one is no longer open.</summary>
    public static void CloseAllAbove(Component part)
    {
        var place = Instance.m_openUIs.IndexOf(part.Owner.GetAbove<UIScreen>()!);
        Instance.m_openUIs.Take(place).Where(static other => other.CoversTable).ToList().ForEach(CloseUI);
    }

    /// <summary>Removes all screens below a priority without their closing animations, and clears the history of the back key.</summary>
    [PublicAPI]
    public void ClearUIs(float priority, bool inclusive = false)
    {
        foreach (var screen in m_openUIs.Where(screen => IsBelow(screen, priority, inclusive)).Reverse().ToList())
            screen.Owner.IsActive = false;

        if (m_popStack.Count == 0)
            return;
        m_popStack.Clear();
        OnPopStackChanged?.Invoke();
    }

    /// <returns>The layout of the topmost screen that was closed, or 0 if there was none.</returns>
    public int CloseUIsWithTag(string tag, SceneObject? except = null)
    {
        var tagged = m_openUIs.FindAll(screen => !TagFieldAttribute.IsNullOrDefault(tag) && screen.Owner.Tag == tag && screen.Owner != except);
        tagged.ForEach(CloseUI);
        return tagged.FirstOrDefault()?.TID ?? 0;
    }

    /// <summary>Returns the topmost open screen of a layout, or null.</summary>
    public UIScreen? GetUI(int tid)
    {
        // PERF: called every frame. A lambda that captures the id would allocate.
        foreach (var screen in m_openUIs)
        {
            if (screen.TID == tid)
                return screen;
        }
        return null;
    }

    public T? GetUI<T>() where T : class => m_openUIs.Find(screen => screen.Owner.Get<T>() is not null)?.Owner.Get<T>();

    public bool IsOpen(int tid) => GetUI(tid) is not null;

    public bool IsOpen<T>() where T : class => GetUI<T>() is not null;

    /// <summary>Returns the topmost screen below a priority.</summary>
    public UIScreen? GetTopUI(float priority = MAX_PRIORITY, bool inclusive = true) =>
        m_openUIs.Find(screen => IsBelow(screen, priority, inclusive));

    [PublicAPI]
    public int GetTopTID(float priority = MAX_PRIORITY, bool inclusive = true) => GetTopUI(priority, inclusive)?.TID ?? tid.NULL;

    /// <summary>Returns the open screen directly beneath this one.</summary>
    public UIScreen? GetNextUI(UIScreen? screen) => m_openUIs.SkipWhile(other => other != screen).ElementAtOrDefault(1);

    [PublicAPI]
    public int GetNextTID(int tid) => GetNextUI(GetUI(tid))?.TID ?? 0;

    public void ReleaseUI(UIScreen screen)
    {
        if (!m_openUIs.Remove(screen))
            return;
        if (screen.IsModal)
            UpdateModalOverlay();

        var isKept = m_cachingUI.Contains(screen.TID) || !(m_forceDestroy.Remove(screen) || screen.DestroyOnClose);
        if (isKept)
            screen.Owner.IsActive = false;
        else
            screen.Owner.Destroy();
    }

    /// <summary>Creates the layers for the screens, unless they exist already.</summary>
    internal void LoadCanvases()
    {
        if (m_hasCanvases)
            return;
        m_hasCanvases = true;
        Load(MORVUISettings.Instance.CanvasesTID)!.Copy().KeepAcrossScenes = true;
    }

    /// <summary>Opens a screen as part of another object.</summary>
    /// <param name="parent">The parent, or null for the screen's own canvas.</param>
    internal UIScreen? OpenUI(int tid, SceneObject? parent)
    {
        // Screens that belong to a scene have no id and can't be opened.
        if (tid == 0)
            return null;
        m_instances.RemoveAll(screen => screen.IsDestroyed);
        var screen = m_instances.Find(kept => kept.TID == tid && !(kept.AllowMultiple && kept.Owner.IsActive));
        if (screen is { IsLive: true })
        {
            screen.ApplyOpen();
            return screen;
        }

        screen ??= InstantiateUIScreen(tid);
        if (screen is null)
            return null;

        parent ??= ParentFor(screen);
        if (screen.Owner.Parent != parent)
            screen.Owner.SetParent(parent);
        screen.Owner.IsActive = true;
        return screen;
    }

    /// <summary>
    /// Puts a screen above the others of the same priority, but not above a modal one unless it is modal itself. A text field that is then
    /// covered by a modal screen loses the focus, because Enter would submit it again.
    /// </summary>
    internal void SortUI(UIScreen screen)
    {
        // The screen may have been created elsewhere.
        Adopt(screen, screen.TID);
        if (screen.Owner.Parent is null && ParentFor(screen) is { } parent)
            screen.Owner.SetParent(parent);

        m_openUIs.Remove(screen);
        var index = m_openUIs.FindIndex(other =>
            other.Priority < screen.Priority || other.Priority == screen.Priority && (screen.IsModal || !other.IsModal));
        m_openUIs.Insert(index < 0 ? m_openUIs.Count : index, screen);

        // Later siblings are drawn on top.
        for (var i = m_openUIs.Count - 1; i >= 0; i--)
        {
            if (m_openUIs[i].Owner.Parent == screen.Owner.Parent)
                m_openUIs[i].Owner.SiblingIndex = int.MaxValue;
        }
        UpdateModalOverlay();
        if (screen.IsModal && Ui.Focus?.GetAbove<UIScreen>() is { } typedInto && m_openUIs.IndexOf(typedInto) > m_openUIs.IndexOf(screen))
            Ui.Focus = null;
    }

    /// <summary>Animates the overlay of a screen that is opening or closing.</summary>
    internal void AnimateCover(UIScreen screen)
    {
        if (m_covers.TryGetValue(screen, out var cover))
            cover.OrNone()?.Get<Animator>()?.SetBool("bLeaves", screen.State == UIState.Closing);
    }

    /// <summary>Advances the animators of a screen that was opened after this frame's animations had run.</summary>
    internal void AdvanceAnimators(UIScreen screen)
    {
        screen.Animator?.Evaluate(Clock.Delta);
        m_covers.GetValueOrDefault(screen).OrNone()?.Get<Animator>()?.Evaluate(Clock.Delta);
    }

    protected override void OnDestroyed()
    {
        ModalOverlay = null;
        foreach (var cover in m_covers.Values)
            cover.Destroy();
        m_covers.Clear();
    }

    private static IEnumerator CloseAfterTransition(Component part)
    {
        yield return Wait.Until(() => !Instance.IsInTransition);
        CloseUI(part);
    }

    private static bool IsBelow(UIScreen screen, float priority, bool inclusive) =>
        inclusive ? screen.Priority <= priority : screen.Priority < priority;

    private static SceneObject? ParentFor(UIScreen screen) =>
        UICanvas.GetUICanvas(screen.ParentTag)?.Owner ?? Scene.FindTagged(screen.ParentTag);

    private void UpdateModalOverlay()
    {
        foreach (var (screen, cover) in m_covers.ToList())
        {
            if (screen.IsDestroyed)
            {
                m_covers.Remove(screen);
                cover.Destroy();
            }
            else if (!m_openUIs.Contains(screen))
            {
                cover.IsActive = false;
            }
        }

        // The order is from bottom to top, so the last one is the topmost.
        SceneObject? topmost = null;
        foreach (var modal in m_openUIs.FindAll(static screen => screen.IsModal && screen.IsLive).AsEnumerable().Reverse())
        {
            if (CoverOf(modal) is not { } cover)
                continue;
            PlaceBeneath(modal.Owner, cover);
            topmost = cover;
        }
        if (topmost is null && ModalOverlay is null)
            return;
        ModalOverlay = topmost;
        OnModalOverlayChanged?.Invoke(topmost);
    }

    private static void PlaceBeneath(SceneObject screen, SceneObject cover)
    {
        if (cover.Parent != screen.Parent)
            cover.SetParent(screen.Parent);
        cover.SiblingIndex = int.MaxValue;
        cover.SiblingIndex = screen.SiblingIndex;
        cover.IsActive = true;
    }

    private SceneObject? CoverOf(UIScreen modal)
    {
        if (m_covers.GetValueOrDefault(modal).OrNone() is { } kept)
            return kept;
        return InstantiateAsset(modal.ModalTID, modal.Owner.Parent) is { } made ? m_covers[modal] = made : null;
    }
}
