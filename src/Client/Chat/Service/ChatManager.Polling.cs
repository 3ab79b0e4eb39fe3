namespace Platform.Chat;

// Polls the channels for new messages.
public abstract partial class ChatManager
{
    /// <param name="refreshTime">In seconds. A channel that is already being polled keeps its own interval.</param>
    public void StartPolling(string? channel, float refreshTime)
    {
        if (!string.IsNullOrEmpty(channel))
            PollChannel(channel, refreshTime, ChatHistoryDays * MINUTES_PER_DAY, OnReceivedMessages);
    }

    /// <summary>Also discards the channel's messages.</summary>
    public void StopPolling(string? channel)
    {
        if (string.IsNullOrEmpty(channel))
            return;
        m_interruptedChannels.Remove(channel);
        if (FindEntry(channel) is { } entry)
            StopPollingChannel(entry, remove: true);
    }

    [PublicAPI]
    public void SetRefreshTime(string? channel, float seconds)
    {
        if (FindEntry(channel) is not { } entry)
            return;
        entry.PollingDelay = seconds;
        RestartPolling(entry);
    }

    public void RestartPrivateChatPolling()
    {
        if (FindEntry("") is { } entry)
            RestartPolling(entry);
        else if (PrivateChatPollingDelay > 0)
            PollChannel("", PrivateChatPollingDelay, ChatHistoryDays * MINUTES_PER_DAY, OnReceivedMessages);
    }

    public void StopPrivateChatPolling()
    {
        if (FindEntry("") is { } entry)
            StopPollingChannel(entry, remove: true);
    }

    /// <summary>Private messages are still polled.</summary>
    public void StopPollingAllChannels()
    {
        foreach (var entry in m_pollingChannels.FindAll(entry => entry.Channel.Length > 0))
            StopPollingChannel(entry, remove: true);
    }

    /// <param name="lastPollTime">The poll requested only messages after this time.</param>
    protected virtual void PollChannelCallback(bool success, int statusCode, List<Message> messages, ChannelEntry entry, DateTime lastPollTime)
    {
        if (!success)
        {
            HandleChatError(entry, statusCode);
            return;
        }
        messages.RemoveAll(message =>
            message.FromSystem || message.Text.Length == 0 || !AccountUtility.IsValidAccountID(message.AuthorID));
        entry.Receive(messages);
    }

    protected void StopPollingChannel(ChannelEntry entry, bool remove)
    {
        entry.StopRequest();
        if (remove)
            m_pollingChannels.Remove(entry);
    }

    /// <summary>Adds new messages to a channel: the result of a poll, or events whose text wasn't available earlier.</summary>
    protected void OnReceivedMessages(ChannelEntry entry, List<Message> messages)
    {
        IsDisabled = false;
        if (entry.Channel.Length > 0)
            messages.RemoveAll(message => message.ChannelName != entry.Channel);
        GetSeenChatMessages(entry.Channel, m_seenMessagesWork);
        var ownID = LocalPlayerHandle.Current?.ID;
        foreach (var message in messages.TakeLast(MaxChatMessagesShown))
        {
            var hash = GetMessageHash(message);
            if (!m_seenMessagesWork.Contains(hash) && (message.AuthorID.Length == 0 || message.AuthorID != ownID))
                entry.UnseenMessages.Add(hash);
            entry.Add(message, hash);
        }
        entry.Tidy(m_comparer, MaxChatMessagesShown);
        OnUpdatedMessages?.Invoke(entry.Channel);
    }

    private void PollChannel(string channel, float delay, double historyMinutes, Action<ChannelEntry, List<Message>> onReceivedMessages)
    {
        if (FindEntry(channel) is not { } entry)
        {
            m_pollingChannels.Add(new(channel, PollChannelCR, onReceivedMessages)
            {
                PollingDelay = delay,
                InitialChatHistoryMinutes = historyMinutes,
            });
            LoginClient.Instance.RequestServerTime(time => PollChannelOnServerTimeReceived(channel, time));
        }
        else if (entry is { IsRunning: false, WaitingForSystemTime: false })
        {
            entry.PollingDelay = delay;
            entry.InitialChatHistoryMinutes = historyMinutes;
            entry.StartRequest();
        }
    }

    /// <summary>Starts the first poll, unless the channel has been stopped in the meantime. It may even have been started again.</summary>
    private void PollChannelOnServerTimeReceived(string channel, ServerTimeArgs? time)
    {
        if (!this.Alive() || FindEntry(channel) is not { WaitingForSystemTime: true } entry)
            return;
        entry.LastMessageTime = (time?.UTC ?? Clock.UtcNow).AddMinutes(-entry.InitialChatHistoryMinutes);
        entry.WaitingForSystemTime = false;
        entry.StartRequest();
    }

    private void RestartPolling(ChannelEntry entry)
    {
        StopPollingChannel(entry, remove: false);
        PollChannel(entry.Channel, entry.PollingDelay, entry.InitialChatHistoryMinutes, OnReceivedMessages);
    }

    private void ResumeInterruptedChannels()
    {
        var interrupted = m_interruptedChannels.ToList();
        m_interruptedChannels.Clear();
        interrupted.ForEach(channel => StartPolling(channel.Key, channel.Value));
    }

    private IEnumerator PollChannelCR(ChannelEntry entry)
    {
        var isAnswered = false;
        var lastPollTime = entry.LastMessageTime;
        var isForChannel = entry.Channel.Length > 0;
        Client.Instance.GetMessages(
            new()
            {
                Channel = entry.Channel,
                LastChannelTime = isForChannel ? lastPollTime : null,
                LastTellTime = isForChannel ? null : lastPollTime,
                MaxMessages = MaxChatMessagesShown,
                ExcludeUnfiltered = !DownloadUnfilteredMessages,
            },
            (success, statusCode, messages) =>
            {
                isAnswered = true;
                if (!m_pollingChannels.Contains(entry))
                    return;
                PollChannelCallback(success, statusCode, messages, entry, lastPollTime);
                // Dropped messages don't count. If no others came, the next poll returns them again, and an event that couldn't be shown yet
                // gets another chance.
                if (messages.Count > 0)
                    entry.LastMessageTime = messages.Max(message => message.CreateTime);
            });

        // If the client drops the call, there is no answer, and the next poll follows after the usual interval.
        while (!isAnswered && Runnable.TrackedCount(Client.RUNNABLE_NAME) > 0)
            yield return null;
    }
}
