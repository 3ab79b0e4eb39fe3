namespace Platform.Chat;

/// <summary>A channel that is being polled, with its latest messages.</summary>
/// <param name="channel">Empty for private messages.</param>
/// <param name="poll">Creates the routine for one poll.</param>
/// <param name="onReceivedMessages">Receives the messages of each poll.</param>
public sealed class ChannelEntry(string channel, Func<ChannelEntry, IEnumerator> poll, Action<ChannelEntry, List<Message>> onReceivedMessages)
{
    public const string POLL_CHANNEL_PREFIX = "PollChannel_";

    private readonly HashSet<int> m_unseenMessages = [];
    private readonly List<Message> m_currentMessages = [];
    private readonly Dictionary<Message, int> m_currentMessageHashes = [];
    private RecurringWebRequest? m_request;

    public string Channel => channel;

    /// <summary>The time of the newest message so far. The next poll requests only what came after it.</summary>
    public DateTime LastMessageTime { get; set; }

    /// <summary>Whether the channel is still waiting for the service's time, which its first poll needs.</summary>
    public bool WaitingForSystemTime { get; set; } = true;

    /// <summary>How far back the first poll reaches.</summary>
    public double InitialChatHistoryMinutes { get; set; }

    /// <summary>The polling interval in seconds.</summary>
    public float PollingDelay { get; set; }

    /// <summary>The hashes of the messages that the player hasn't seen.</summary>
    public HashSet<int> UnseenMessages => m_unseenMessages;

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<Message> CurrentMessages => m_currentMessages;

    public IEnumerable<int> CurrentHashes => m_currentMessages.Select(message => m_currentMessageHashes[message]);

    /// <summary>Whether a poll has been answered.</summary>
    public bool IsKnown { get; private set; }

    public bool IsRunning => m_request is { IsRunning: true };

    public void StartRequest()
    {
        m_request ??= new(PollingDelay * 1000, () => poll(this), POLL_CHANNEL_PREFIX + channel);
        m_request.Start();
    }

    public void StopRequest()
    {
        m_request?.Stop();
        m_request = null;
    }

    public void Receive(List<Message> messages)
    {
        IsKnown = true;
        onReceivedMessages(this, messages);
    }

    /// <summary>Adds a message unless it is already there. The ids distinguish messages with the same text from the same second.</summary>
    public void Add(Message message, int hash)
    {
        if (m_currentMessageHashes.Any(known => known.Value == hash && known.Key.ExternalID == message.ExternalID))
            return;
        m_currentMessages.Add(message);
        m_currentMessageHashes[message] = hash;
    }

    /// <summary>Sorts the messages, and drops the oldest ones beyond the limit.</summary>
    public void Tidy(IComparer<Message> order, int limit)
    {
        m_currentMessages.Sort(order);
        var surplus = Math.Max(m_currentMessages.Count - limit, 0);
        m_currentMessages.GetRange(0, surplus).ForEach(message => m_currentMessageHashes.Remove(message));
        m_currentMessages.RemoveRange(0, surplus);
    }
}
