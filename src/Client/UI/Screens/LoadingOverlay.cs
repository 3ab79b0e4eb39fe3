namespace MORV.Client;

/// <summary>Keeps the player's clicks away while anybody waits for something, and shows a tumbling die if it takes long.</summary>
public static class LoadingOverlay
{
    private static readonly HashSet<string> sm_requestIDs = [];

    static LoadingOverlay() => AppStatics.OnReset(sm_requestIDs.Clear);

    public static bool IsShown => sm_requestIDs.Count > 0;

    /// <summary>Pushing the same id twice is undone by one <see cref="Pop"/>.</summary>
    public static void Push(string requestID)
    {
        if (sm_requestIDs.Add(requestID))
            UIManager.Instance.OpenUI(MORVUISettings.Instance.m_loadingOverlayTID);
    }

    public static void Pop(string requestID)
    {
        if (sm_requestIDs.Remove(requestID) && !IsShown && UIManager.HasInstance)
            UIManager.Instance.CloseUI(MORVUISettings.Instance.m_loadingOverlayTID);
    }
}
