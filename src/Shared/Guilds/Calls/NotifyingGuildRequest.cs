namespace Platform.Guilds;

/// <summary>A request to change a guild that can also notify other members.</summary>
/// <remarks>The system messages in the members' channel are always written. Mail is only sent about players who join or leave.</remarks>
public abstract record NotifyingGuildRequest
{
    public bool SendMailToMembers { get; init; }
    public bool SendMailToOfficers { get; init; }
    public bool SendChatToMemberChannel { get; init; }
    public bool SendChatToOfficerChannel { get; init; }

    /// <summary>Sets all four properties above.</summary>
    public GuildNotices Notices
    {
        init
        {
            SendMailToMembers = value.HasFlag(GuildNotices.MailToMembers);
            SendMailToOfficers = value.HasFlag(GuildNotices.MailToOfficers);
            SendChatToMemberChannel = value.HasFlag(GuildNotices.ChatToMembers);
            SendChatToOfficerChannel = value.HasFlag(GuildNotices.ChatToOfficers);
        }
    }
}

/// <summary>Who is notified of a change, and how.</summary>
[Flags]
public enum GuildNotices
{
    None = 0,
    MailToMembers = 1,
    MailToOfficers = 2,
    ChatToMembers = 4,
    ChatToOfficers = 8,
    All = MailToMembers | MailToOfficers | ChatToMembers | ChatToOfficers,
}
