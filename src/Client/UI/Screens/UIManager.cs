namespace MORV.Client;

/// <summary>Opens, orders and closes all screens. A closed screen is kept for its next opening.</summary>
[StartsWithGame(StartOrder.UI)]
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public const float MAX_PRIORITY = 1000;

    /// <summary>Open or closed.</summary>
    private readonly List<UIScreen> m_instances = [];

    private readonly HashSet<UIScreen> m_forceDestroy = [];
    private readonly List<UIScreen> m_openUIs = [];
    private readonly Stack<(UIScreen Pushed, int DisplacedTID)> m_popStack = new();

    /// <summary>What lies under each modal screen: it comes and goes with that.</summary>
    private readonly Dictionary<UIScreen, SceneObject> m_covers = [];

    private bool m_hasCanvases;

    public event Action? OnPopStackChanged;

    /// <summary>The <see cref="ModalOverlay"/> came, went or was placed anew.</summary>
    public event Action<SceneObject?>? OnModalOverlayChanged;

    /// <summary>From the top down.</summary>
    public IReadOnlyList<UIScreen> OpenUIs => m_openUIs;

    /// <summary>The player looks at something other than the table and what lies around it.</summary>
    public bool IsTableCovered => m_openUIs.Exists(static screen => screen.CoversTable || screen.ParentTag == "System");

    /// <summary>Something lies on the table, though it may be leaving.</summary>
    public bool IsAnyPageOpen => m_openUIs.Exists(static screen => screen.CoversTable);

    /// <summary>
    /// As <see cref="IsTableCovered"/>, but for what is leaving: the next screen may take its place. Nor does a note at the edge count, which
    /// leaves the table to the player.
    /// </summary>
    public bool IsTableBlocked => m_openUIs.Exists(static screen => (screen.CoversTable || screen.IsModal) && screen.State != UIState.Closing);

    /// <summary>What lies under the topmost modal screen; null: there is none.</summary>
    public SceneObject? ModalOverlay { get; private set; }

    /// <summary>A screen is opening or closing, and clicks have to wait.</summary>
    public bool IsInTransition => m_openUIs.Exists(screen => screen.State is UIState.Opening or UIState.Closing);

    /// <summary>Opens a screen for the current phase, which closes it when it ends.</summary>
    public static T? OpenTracked<T>(int tid) where T : class =>
        GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is { } phase
            ? phase.OpenAndTrackUI<T>(tid)
            : Instance.OpenUI<T>(tid);

    /// <summary>Begins to close the screen that this component is part of.</summary>
    public static void CloseUI(Component? part) => part.OrNone()?.Owner.GetAbove<UIScreen>()?.CloseSelf();

    /// <inheritdoc cref="CloseUI(Component?)"/>
    public static void CloseUI(SceneObject? part) => CloseUI(part.OrNone()?.GetAbove<UIScreen>());

    /// <param name="push">The back key closes it, and brings back the screen that it displaced.</param>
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

    /// <param name="recursive">The component may also lie beneath the screen's root.</param>
    /// <returns>Null also when the screen has no such component; it is thrown away then.</returns>
    public T? OpenUI<T>(int tid, bool push = false, bool recursive = false) where T : class
    {
        var root = OpenUI(tid, push)?.Owner;
        var wanted = recursive ? root?.GetBelow<T>() : root?.Get<T>();
        if (wanted is null)
            root?.Destroy();
        return wanted;
    }

    public UIScreen? PushUI(int tid) => OpenUI(tid, push: true);

    public T? PushUI<T>(int tid) where T : class => OpenUI<T>(tid, push: true);

    /// <param name="screen">Null: any.</param>
    public bool CanPop(UIScreen? screen = null) => m_popStack.TryPeek(out var top) && (screen is null || top.Pushed == screen);

    public void PopUI()
    {
        if (!m_popStack.TryPop(out var top))
            return;

        OpenUI(top.DisplacedTID);
        CloseUI(top.Pushed);
        OnPopStackChanged?.Invoke();
    }

    /// <summary>Closes every screen of a layout.</summary>
    /// <param name="forceDestroy">None is kept: an open one goes when it has closed, a closed one after its next use.</param>
    public void CloseUI(int tid, bool forceDestroy = false)
    {
        if (forceDestroy)
            m_forceDestroy.UnionWith(m_instances.Where(screen => screen.Alive() && screen.TID == tid));
        m_openUIs.FindAll(screen => screen.TID == tid).ForEach(CloseUI);
    }

    public void DestroyUI(int tid) => CloseUI(tid, forceDestroy: true);

    /// <summary>Something was opened over the screen of this component. What comes by itself waits until that has gone.</summary>
    public static bool IsCovered(Component part)
    {
        var place = Instance.m_openUIs.IndexOf(part.Owner.GetAbove<UIScreen>()!);
        return Instance.m_openUIs.Take(place).Any(static other => other.CoversTable || other.IsModal);
    }

    /// <summary>Closes a screen when whatever is opening over it has come, so that nothing from beneath shows up in between.</summary>
    public static void CloseBehind(Component part)
    {
        if (Instance.IsInTransition)
            Runnable.Run(CloseAfterTransition(part), nameof(CloseBehind));
        else
            CloseUI(part);
    }

    /// <summary>For a screen that closes by itself: what was opened from it goes with it, but for boxes, which wait for their answer.</summary>
    public static void CloseWithAllAbove(Component part)
    {
        CloseAllAbove(part);
        CloseUI(part);
    }

    /// <summary>Nothing, if the screen itself has closed meanwhile.</summary>
    public static void CloseAllAbove(Component part)
    {
        var place = Instance.m_openUIs.IndexOf(part.Owner.GetAbove<UIScreen>()!);
        Instance.m_openUIs.Take(place).Where(static other => other.CoversTable).ToList().ForEach(CloseUI);
    }

    /// <summary>Takes away all screens below a priority, without their closing animations, and forgets what was pushed.</summary>
    public void ClearUIs(float priority, bool inclusive = false)
    {
        foreach (var screen in m_openUIs.Where(screen => IsBelow(screen, priority, inclusive)).Reverse().ToList())
            screen.Owner.IsActive = false;

        if (m_popStack.Count == 0)
            return;
        m_popStack.Clear();
        OnPopStackChanged?.Invoke();
    }

    /// <returns>The layout of the topmost that it closed; 0: none.</returns>
    public int CloseUIsWithTag(string tag, SceneObject? except = null)
    {
        var tagged = m_openUIs.FindAll(screen => !TagFieldAttribute.IsNullOrDefault(tag) && screen.Owner.Tag == tag && screen.Owner != except);
        tagged.ForEach(CloseUI);
        return tagged.FirstOrDefault()?.TID ?? 0;
    }

    /// <summary>The newest that is open.</summary>
    public UIScreen? GetUI(int tid)
    {
        // PERF: asked every frame; a lambda that holds the id would allocate.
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

    /// <summary>The topmost screen below a priority.</summary>
    public UIScreen? GetTopUI(float priority = MAX_PRIORITY, bool inclusive = true) =>
        m_openUIs.Find(screen => IsBelow(screen, priority, inclusive));

    public int GetTopTID(float priority = MAX_PRIORITY, bool inclusive = true) => GetTopUI(priority, inclusive)?.TID ?? tid.NULL;

    /// <summary>The open screen right below this one.</summary>
    public UIScreen? GetNextUI(UIScreen? screen) => m_openUIs.SkipWhile(other => other != screen).ElementAtOrDefault(1);

    public int GetNextTID(int tid) => GetNextUI(GetUI(tid))?.TID ?? 0;

    /// <summary>Makes the sheets that screens lie on, unless they are there.</summary>
    internal void LoadCanvases()
    {
        if (m_hasCanvases)
            return;
        m_hasCanvases = true;
        Load(MORVUISettings.Instance.m_canvasesTID)!.Copy().KeepAcrossScenes = true;
    }

    /// <summary>Opens a screen within another's part.</summary>
    /// <param name="parent">Null: on its canvas.</param>
    internal UIScreen? OpenUI(int tid, SceneObject? parent)
    {
        // A screen that stands in a scene has no id, and is nobody's to open.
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

    /// <summary>A screen to fill now and to <see cref="Show"/> later. Who doesn't want it any more switches it off.</summary>
    internal UIScreen? Prepare(int tid) => OpenUI(tid, InactiveParent);

    internal void Show(UIScreen prepared) => prepared.Owner.SetParent(ParentFor(prepared));

    /// <summary>
    /// Puts a screen on top of those of its priority; a modal one stays above one that isn't. Keys no longer go into a text field that
    /// a modal one covers: Enter would send it again.
    /// </summary>
    internal void SortUI(UIScreen screen)
    {
        // It may have been made by somebody else.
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

    internal void ReleaseUI(UIScreen screen)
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

    /// <summary>The one that this part belongs to, also if it is the cover beneath a modal screen.</summary>
    internal UIScreen? ScreenOf(SceneObject? part) =>
        part?.GetAbove<UIScreen>() ?? m_covers.FirstOrDefault(covered => covered.Value == part).Key;

    /// <summary>The screen is opening or closing, and its cover with it.</summary>
    internal void AnimateCover(UIScreen screen)
    {
        if (m_covers.TryGetValue(screen, out var cover))
            cover.OrNone()?.Get<Animator>()?.SetBool("bLeaves", screen.State == UIState.Closing);
    }

    /// <summary>Does now what this frame would have done, for a screen that has come after its animations.</summary>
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

        // From the bottom up: the last one is the topmost.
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
