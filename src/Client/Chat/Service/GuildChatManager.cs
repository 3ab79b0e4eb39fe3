using MORV.Client;
using Platform.Chat;

namespace Platform.Guilds;

/// <summary>The chat of guilds. Guild events arrive as messages of the service, which are turned into readable text here.</summary>
public abstract partial class GuildChatManager : ChatManager
{
    private readonly List<GameEventMessage> m_gameMessages = [];

    public static new GuildChatManager? Instance => ChatManager.Instance as GuildChatManager;

    public abstract LocalizationText? GuildWeekCompleteText { get; }

    // The titles of the roles.
    public abstract LocalizationText? MemberText { get; }
    public abstract LocalizationText? OfficerText { get; }
    public abstract LocalizationText? MasterText { get; }

    /// <returns>Null if events of this type aren't shown.</returns>
    public abstract LocalizationText? GetLocalizationTextForEventType(GuildEventTypes type);

    [PublicAPI]
    public void SendMemberJoinedMessage(string channel, string memberName) =>
        SendGameEventMessage(channel, GuildEventTypes.MemberJoined, ("MEMBER", memberName));

    [PublicAPI]
    public void SendMemberPromotedMessage(string channel, string memberName, GuildMemberRole rank) =>
        SendGameEventMessage(channel, GuildEventTypes.Promotion, ("MEMBER", memberName), ("RANK", $"{rank}"));

    [PublicAPI]
    public void SendMemberDonatedMessage(string channel, string memberName, int amount) =>
        SendGameEventMessage(channel, GuildEventTypes.Donated, ("MEMBER", memberName), ("AMOUNT", $"{amount}"));

    /// <summary>The service refuses these messages, because it writes the chat lines about guild events itself.</summary>
    public void SendGameEventMessage(string channel, GuildEventTypes type, params (string Key, string Value)[] parameters)
    {
        if (FindEntry(channel) is { } entry)
            SendMessageInternal(entry, GuildEventLine.Write(type, LocalPlayerHandle.Current?.ID ?? "", parameters), isSystemMessage: true);
    }

    /// <summary>Creates the line for a message that is enclosed in <see cref="Chat.Client.ESCAPE_CHARACTER"/>.</summary>
    /// <returns>Null if there is nothing to show, or nothing yet.</returns>
    protected virtual GameEventMessage? CreateGameEventMessageForLocText(Message message, string messageID, string messageParams) =>
        messageID == GuildEventLine.WEEK_COMPLETE ? GuildWeekCompleteMessage(message, messageParams) : null;

    protected override void PollChannelCallback(bool success, int statusCode, List<Message> messages, ChannelEntry entry, DateTime lastPollTime)
    {
        if (!success)
        {
            HandleChatError(entry, statusCode);
            return;
        }
        m_gameMessages.Clear();
        foreach (var message in messages)
        {
            message.Text = DesanitizeMessage(message.Text);
            if (IsEvent(message) && ProcessGameEventMessage(message) is { } line)
                m_gameMessages.Add(line);
        }
        messages.RemoveAll(message => IsEvent(message) || message.Text.Length == 0);
        messages.AddRange(m_gameMessages);
        entry.Receive(messages);
    }

    private static bool IsEvent(Message message) => message.FromSystem || !AccountUtility.IsValidAccountID(message.AuthorID);

    private GameEventMessage? ProcessGameEventMessage(Message message) => message switch
    {
        { FromSystem: true, Text: ['[', ..] } => ProcessGameEventMessageBracket(message),
        { FromSystem: true, Text: ['$', ..] text } when text.EndsWith('$') => ProcessGameEventMessageDollar(message),
        _ => new(message, GuildEventTypes.Announcement) { Text = message.Text },
    };

    private GameEventMessage? ProcessGameEventMessageBracket(Message message)
    {
        if (GuildEventLine.Read(message.Text) is not { } read)
            return null;
        var block = new MadlibBlock();
        var donation = 0;
        foreach (var (key, value) in read.Parameters)
        {
            if (!TitleOf(value).IsNullOrEmpty())
                block.AddArg(key, TitleOf(value));
            else if (read.Type == GuildEventTypes.Donated && key == "AMOUNT" && int.TryParse(value, out var amount))
                block.AddArg(key, donation = amount);
            else
                block.AddVerbatim(key, InhabitantTranslator.Translate(value));
        }
        var line = read.Type == GuildEventTypes.Donated
            ? new DonationMessage(message, read.SenderID, block, donation)
            : new GameEventMessage(message, read.Type);
        return line.RefreshText(block) ? line : null;
    }

    private LocalizationText? TitleOf(string role) => role switch
    {
        nameof(GuildMemberRole.MEMBER) => MemberText,
        nameof(GuildMemberRole.OFFICER) => OfficerText,
        nameof(GuildMemberRole.MASTER) => MasterText,
        _ => null,
    };

    private GameEventMessage? ProcessGameEventMessageDollar(Message message)
    {
        var parts = message.Text.Length < 2 ? [""] : message.Text[1..^1].Split('=', 2);
        return parts[0].Length == 0 ? null : CreateGameEventMessageForLocText(message, parts[0], parts.ElementAtOrDefault(1) ?? "");
    }

    /// <param name="parameters">The guild's score, the best player's score, and that player's name, separated by commas.</param>
    private GameEventMessage? GuildWeekCompleteMessage(Message message, string parameters)
    {
        if (parameters.Split(',') is not [var score, var playerScore, var player, ..] || !int.TryParse(score, out var guildPoints)
            || !int.TryParse(playerScore, out var playerPoints) || string.IsNullOrWhiteSpace(player))
            return null;
        var line = new GameEventMessage(message, GuildEventTypes.Announcement);
        line.RefreshText(GuildWeekCompleteText, MadlibBlock.With("SCORE", guildPoints)
            .AddVerbatim("PLAYER", InhabitantTranslator.Translate(player.Trim())).AddArg("PLAYERSCORE", playerPoints));
        return line;
    }
}
