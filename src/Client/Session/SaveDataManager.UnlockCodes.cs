namespace MORV.Client;

// The codes that unlock groups of content. Changes that are requested while the manager isn't ready are made after the next load.
public sealed partial class SaveDataManager
{
    /// <summary>True for a code to be added, false for one to be removed.</summary>
    private readonly Dictionary<string, bool> m_pendingUnlockCodes = [];

    public IReadOnlyList<string> UnlockCodes => m_unlockCodes.UnlockCodes;

    public bool HasUnlockCode(string code) => UnlockCodes.Contains(code);

    /// <returns>True if the player didn't have the code and has it now.</returns>
    [PublicAPI]
    public bool AddUnlockCode(string code) => SetUnlockCode(code, isHeld: true);

    /// <returns>True if the player had the code and no longer has it.</returns>
    [PublicAPI]
    public bool RemoveUnlockCode(string code) => SetUnlockCode(code, isHeld: false);

    [PublicAPI]
    public void ResetCodes() => Change(m_unlockCodes, data => data.UnlockCodes.Clear());

    /// <summary>For developers' tools. The game itself prints nothing, so that no code ends up in a log.</summary>
    [PublicAPI]
    public void PrintUnlockCodes()
    {
    }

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
