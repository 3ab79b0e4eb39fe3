namespace MORV.Client;

/// <summary>Opens, orders and closes all screens. A closed screen is kept for its next opening.</summary>
public sealed class UIManager : MonoSingleton<UIManager>
{
    private readonly List<UIScreen> m_instances = [];
    private readonly List<UIScreen> m_openUIs = [];
    private readonly Stack<(UIScreen Pushed, int DisplacedTID)> m_popStack = new();
    private readonly Dictionary<int, SceneObject> m_modalOverlays = [];
    private List<UICanvas>? m_canvases;

    public event Action? OnPopStackChanged;

    /// <summary>From the top down.</summary>
    public IReadOnlyList<UIScreen> OpenUIs => m_openUIs;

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

    public UICanvas? GetUICanvas(string tag)
    {
        if (m_canvases is null)
        {
            var root = Load(MORVUISettings.Instance.m_canvasesTID)!.Copy();
            root.KeepAcrossScenes = true;
            m_canvases = root.All<UICanvas>();
        }
        return m_canvases.Find(canvas => canvas.Owner.Tag == tag);
    }

    /// <param name="push">The back key closes it, and brings back the screen that it displaced.</param>
    public UIScreen? OpenUI(int tid, bool push = false)
    {
        m_instances.RemoveAll(screen => screen.IsDestroyed);
        var screen = m_instances.Find(kept => kept.TID == tid && !(kept.AllowMultiple && kept.Owner.IsActive));
        if (screen is { IsLive: true })
            screen.ApplyOpen();
        screen ??= Create(tid);
        if (screen is null)
            return null;

        screen.Owner.IsActive = true;
        var displaced = screen.Exclusive ? CloseUIsWithTag(screen.Owner.Tag, except: screen.Owner) : 0;
        if (push)
        {
            m_popStack.Push((screen, displaced));
            OnPopStackChanged?.Invoke();
        }
        return screen;
    }

    /// <returns>Null also when the screen has no such component; it is closed again then.</returns>
    public T? OpenUI<T>(int tid, bool push = false) where T : class
    {
        var screen = OpenUI(tid, push);
        var wanted = screen?.Owner.Get<T>();
        if (wanted is null)
            screen?.CloseSelf();
        return wanted;
    }

    public UIScreen? PushUI(int tid) => OpenUI(tid, push: true);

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

    public void CloseUI(int tid) => m_openUIs.FindAll(screen => screen.TID == tid).ForEach(CloseUI);

    /// <returns>The layout of the topmost that it closed; 0: none.</returns>
    public int CloseUIsWithTag(string tag, SceneObject? except = null)
    {
        var tagged = m_openUIs.FindAll(screen => tag != "Untagged" && screen.Owner.Tag == tag && screen.Owner != except);
        tagged.ForEach(CloseUI);
        return tagged.FirstOrDefault()?.TID ?? 0;
    }

    public UIScreen? GetUI(int tid) => m_openUIs.Find(screen => screen.TID == tid);

    public T? GetUI<T>() where T : class => m_openUIs.Find(screen => screen.Owner.Get<T>() is not null)?.Owner.Get<T>();

    public bool IsOpen(int tid) => GetUI(tid) is not null;

    public bool IsOpen<T>() where T : class => GetUI<T>() is not null;

    /// <summary>Puts a screen on top of those of its priority; a modal one stays above one that isn't.</summary>
    internal void SortUI(UIScreen screen)
    {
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
    }

    internal void ReleaseUI(UIScreen screen)
    {
        if (m_openUIs.Remove(screen) && screen.IsModal)
            UpdateModalOverlay();
    }

    private static SceneObject? Load(int tid) => AssetCacher.Instance.CacheAsset<SceneObject>(tid);

    private UIScreen? Create(int tid)
    {
        if (Load(tid)?.Get<UIScreen>() is not { } source)
            return null;

        var screen = source.Owner.Copy(GetUICanvas(source.ParentTag)?.Owner).Get<UIScreen>()!;
        screen.TID = tid;
        m_instances.Add(screen);
        return screen;
    }

    private void UpdateModalOverlay()
    {
        var modal = m_openUIs.Find(screen => screen.IsModal && screen.IsLive);
        var overlay = modal is null ? null : OverlayFor(modal);
        if (overlay != ModalOverlay)
            ModalOverlay?.IsActive = false;
        ModalOverlay = overlay;
        if (modal is null || overlay is null)
            return;

        if (overlay.Parent != modal.Owner.Parent)
            overlay.SetParent(modal.Owner.Parent);
        overlay.SiblingIndex = int.MaxValue;
        overlay.SiblingIndex = modal.Owner.SiblingIndex;
        overlay.IsActive = true;
    }

    private SceneObject? OverlayFor(UIScreen modal)
    {
        if (m_modalOverlays.GetValueOrDefault(modal.ModalTID).OrNone() is { } kept)
            return kept;
        return Load(modal.ModalTID) is { } source ? m_modalOverlays[modal.ModalTID] = source.Copy(modal.Owner.Parent) : null;
    }
}
