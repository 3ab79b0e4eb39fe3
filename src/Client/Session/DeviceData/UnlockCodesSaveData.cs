namespace MORV.Client;

/// <summary>The groups of content that this device has unlocked.</summary>
public sealed class UnlockCodesSaveData : ClientSaveData
{
    private List<string> m_unlockCodes = [];

    public override string PersistObjectName => "UnlockCodes";

    public List<string> UnlockCodes { get => m_unlockCodes; set => m_unlockCodes = value; }
}
