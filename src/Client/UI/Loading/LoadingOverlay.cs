namespace MORV.Client;

/// <summary>
/// Shows a tumbling die while something is being loaded, either over the whole window or over one part of a screen. The modal version also
/// blocks clicks.
/// </summary>
public static class LoadingOverlay
{
    private static readonly Dictionary<SceneObject, OverlayTracker> sm_overlays = [];
    private static OverlayTracker sm_globalOverlay = new();

    static LoadingOverlay() => AppStatics.OnReset(() =>
    {
        sm_overlays.Clear();
        sm_globalOverlay = new();
    });

    public static int ModalTID => UISettings.Instance.LoadingOverlayModalTID;

    public static int NonModalTID => UISettings.Instance.LoadingOverlayNonModalTID;

    /// <summary>Whether the modal overlay covers the window.</summary>
    public static bool IsShown => sm_globalOverlay.Instance is { } screen && screen.TID == ModalTID;

    /// <summary>Shows the modal overlay over the whole window. Pushing the same id twice is undone by a single <see cref="Pop(string)"/>.</summary>
    public static void Push(string requestID) => Push(modal: true, null, requestID);

    /// <param name="modal">Only has an effect if this call opens the overlay. Later calls share it as it is.</param>
    /// <param name="parent">The part to cover, or null for the whole window.</param>
    public static void Push(bool modal, SceneObject? parent, string requestID)
    {
        var overlayTID = modal ? ModalTID : NonModalTID;
        if (overlayTID == tid.NULL || UIManager.ShuttingDown)
            return;

        var tracker = TrackerOf(parent) ?? (sm_overlays[parent!] = new());
        tracker.RequestIDs.Add(requestID);
        if (tracker.Instance is not null || UIManager.Instance.OpenUI(overlayTID, parent) is not { } screen)
            return;

        // Once the screen is closed, for whatever reason, another tracker may reuse it.
        tracker.Instance = screen;
        screen.OnKill += () => tracker.Instance = tracker.Instance == screen ? null : tracker.Instance;
    }

    public static void Pop(string requestID) => Pop(null, requestID);

    public static void Pop(SceneObject? parent, string requestID)
    {
        if (TrackerOf(parent) is not { } tracker || !tracker.RequestIDs.Remove(requestID) || tracker.RequestIDs.Count > 0)
            return;

        // Within a hidden part the overlay was never opened, so it can't be closed. It must not appear with that part later, either.
        if (tracker.Instance.OrNone() is { IsLive: false } unseen)
            unseen.Owner.IsActive = false;
        UIManager.CloseUI(tracker.Instance);
        tracker.Instance = null;
        if (parent is not null)
            sm_overlays.Remove(parent);
    }

    private static OverlayTracker? TrackerOf(SceneObject? parent) =>
        parent is null ? sm_globalOverlay : sm_overlays.GetValueOrDefault(parent);

    /// <summary>One overlay, and the requests that keep it open.</summary>
    private sealed class OverlayTracker
    {
        public HashSet<string> RequestIDs { get; } = [];

        public UIScreen? Instance { get; set; }
    }
}
