namespace Platform.Chat;

/// <summary>A channel that is being polled, and what it has brought.</summary>
/// <param name="channel">Empty: what others write to the player alone.</param>
/// <param name="poll">Makes the routine for one poll.</param>
/// <param name="onReceivedMessages">Gets what each poll brings.</param>
public sealed class ChannelEntry(string channel, Func<ChannelEntry, IEnumerator> poll, Action<ChannelEntry, List<Message>> onReceivedMessages)
{
    public const string POLL_CHANNEL_PREFIX = "PollChannel_";

    private readonly HashSet<int> m_unseenMessages = [];
    private readonly List<Message> m_currentMessages = [];
    private readonly Dictionary<Message, int> m_currentMessageHashes = [];
    private RecurringWebRequest? m_request;

    public string Channel => channel;

    /// <summary>That of the newest message so far. The next poll asks for what came after it.</summary>
    public DateTime LastMessageTime { get; set; }

    /// <summary>Its first poll needs the service's clock.</summary>
    public bool WaitingForSystemTime { get; set; } = true;

    /// <summary>How far back the first poll reaches.</summary>
    public double InitialChatHistoryMinutes { get; set; }

    /// <summary>In seconds.</summary>
    public float PollingDelay { get; set; }

    /// <summary>The hashes of those that the player hasn't seen.</summary>
    public HashSet<int> UnseenMessages => m_unseenMessages;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<Message> CurrentMessages => m_currentMessages;

    public IEnumerable<int> CurrentHashes => m_currentMessages.Select(message => m_currentMessageHashes[message]);

    /// <summary>A poll has been answered.</summary>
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

    /// <summary>A message that is there already is left out. The ids tell two apart who wrote the same in the same second.</summary>
    public void Add(Message message, int hash)
    {
        if (m_currentMessageHashes.Any(known => known.Value == hash && known.Key.ExternalID == message.ExternalID))
            return;
        m_currentMessages.Add(message);
        m_currentMessageHashes[message] = hash;
    }

    /// <summary>Sorts them, and drops the oldest beyond the limit.</summary>
    public void Tidy(IComparer<Message> order, int limit)
    {
        m_currentMessages.Sort(order);
        var surplus = Math.Max(m_currentMessages.Count - limit, 0);
        m_currentMessages.GetRange(0, surplus).ForEach(message => m_currentMessageHashes.Remove(message));
        m_currentMessages.RemoveRange(0, surplus);
    }
}
