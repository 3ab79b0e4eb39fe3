namespace Platform.Guilds;

/// <summary>A change of a guild, of which others may be told.</summary>
/// <remarks>The guild's own lines in the members' channel are written in any case. Letters tell of who comes and goes.</remarks>
public abstract record NotifyingGuildRequest
{
    public bool SendMailToMembers { get; init; }
    public bool SendMailToOfficers { get; init; }
    public bool SendChatToMemberChannel { get; init; }
    public bool SendChatToOfficerChannel { get; init; }

    /// <summary>Sets all four.</summary>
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

/// <summary>Who is told of a change, and how.</summary>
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
