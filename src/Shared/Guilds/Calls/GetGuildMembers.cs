namespace Platform.Guilds;

/// <summary>Requests the members of a guild. If the service finds that the guild has no active master, it appoints a new one.</summary>
public sealed record GetGuildMembersRequest
{
    public GetGuildMembersRequest() { }

    public GetGuildMembersRequest(string guildID, GuildNotices notices)
    {
        GuildID = guildID;
        SendMailToMembersIfNominating = notices.HasFlag(GuildNotices.MailToMembers);
        SendMailToOfficersIfNominating = notices.HasFlag(GuildNotices.MailToOfficers);
        SendChatToMemberChannelIfNominating = notices.HasFlag(GuildNotices.ChatToMembers);
        SendChatToOfficerChannelIfNominating = notices.HasFlag(GuildNotices.ChatToOfficers);
    }

    public string GuildID { get; init; } = "";
    public bool SendMailToMembersIfNominating { get; init; }
    public bool SendMailToOfficersIfNominating { get; init; }
    public bool SendChatToMemberChannelIfNominating { get; init; }
    public bool SendChatToOfficerChannelIfNominating { get; init; }
}

public sealed class GetGuildMembersResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime)
{
    public GetGuildMembersResponse() : this(GuildErrorCode.None, 0) { }

    public List<GuildMemberInfo> Members { get; set; } = [];

    [PublicAPI]
    public void SetMembers(IEnumerable<GuildMemberInfo>? members) => Members = [.. members ?? []];
}
