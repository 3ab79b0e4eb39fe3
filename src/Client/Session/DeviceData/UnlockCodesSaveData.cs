namespace MORV.Client;

/// <summary>The codes that unlock groups of content on this device.</summary>
public sealed class UnlockCodesSaveData : ClientSaveData
{
    private List<string> m_unlockCodes = [];

    public override string PersistObjectName => "UnlockCodes";

    public List<string> UnlockCodes { get => m_unlockCodes; set => m_unlockCodes = value; }
}
