namespace MORV.Client;

// The codes that open groups of content. A change that is asked for while the manager isn't ready waits for the next load.
public sealed partial class SaveDataManager
{
    /// <summary>True: to be added. False: to be removed.</summary>
    private readonly Dictionary<string, bool> m_pendingUnlockCodes = [];

    public IReadOnlyList<string> UnlockCodes => m_unlockCodes.UnlockCodes;

    public bool HasUnlockCode(string code) => UnlockCodes.Contains(code);

    /// <returns>True: it wasn't held, and now it is.</returns>
    public bool AddUnlockCode(string code) => SetUnlockCode(code, isHeld: true);

    /// <returns>True: it was held, and now it isn't.</returns>
    public bool RemoveUnlockCode(string code) => SetUnlockCode(code, isHeld: false);

    public void ResetCodes() => Change(m_unlockCodes, data => data.UnlockCodes.Clear());

    /// <summary>For the developer, into the log.</summary>
    public void PrintUnlockCodes() => sm_log.DebugLow($"Unlock codes: {string.Join(", ", UnlockCodes)}");

    private bool SetUnlockCode(string code, bool isHeld)
    {
        if (code.Length == 0)
            return false;
        m_pendingUnlockCodes[code] = isHeld;
        return IsReady && ApplyPendingUnlockCodes();
    }

    private bool ApplyPendingUnlockCodes() => Change(m_unlockCodes, data =>
    {
        foreach (var (code, isHeld) in m_pendingUnlockCodes)
        {
            if (!isHeld)
                data.UnlockCodes.Remove(code);
            else if (!HasUnlockCode(code))
                data.UnlockCodes.Add(code);
        }
        m_pendingUnlockCodes.Clear();
    });
}
