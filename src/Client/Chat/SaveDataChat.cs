namespace MORV.Client;

/// <summary>The hashes of the chat messages that the player has seen, by channel.</summary>
public sealed class SaveDataChat : ClientSaveData
{
    private Dictionary<string, List<int>> m_seenChatMessages = [];

    public override string PersistObjectName => "Chat";

    public Dictionary<string, List<int>> SeenChatMessages { get => m_seenChatMessages; set => m_seenChatMessages = value; }
}
