namespace MORV.Client;

/// <summary>The keys of the messages that the player has read.</summary>
public sealed class MailboxSaveData : ClientSaveData
{
    private List<string> m_readMessages = [];

    public override string PersistObjectName => "Mailbox";

    public List<string> ReadMessages { get => m_readMessages; set => m_readMessages = value; }
}
