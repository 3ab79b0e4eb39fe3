namespace Platform.Guilds;

/// <summary>Raises or lowers a member. Who makes another the master hands the guild over.</summary>
public sealed record SetGuildMemberRoleRequest(
    string RequestingPlayerID, string TargetPlayerID, string GuildID, GuildMemberRole Role) : NotifyingGuildRequest;

/// <summary>For developers: sets any member's role.</summary>
public sealed record EditGuildMemberRequest(
    bool IsCSR, string GuildID, string RequestingPlayerID, string TargetPlayerID, GuildMemberRole Role) : NotifyingGuildRequest;

/// <summary>Takes the place of a master who hasn't been seen for long.</summary>
public sealed record SeizeGuildMasterRequest(string GuildID, string PlayerID) : NotifyingGuildRequest;

/// <summary>For developers: how long a master must have been away.</summary>
/// <param name="m_csrInactiveTimeSpan">Until another member may take their place.</param>
/// <param name="m_csrRemoveLeaderTimeSpan">Until the service names a new one by itself.</param>
public sealed record CSRSetSeizeTimeSpansRequest(TimeSpan m_csrInactiveTimeSpan, TimeSpan m_csrRemoveLeaderTimeSpan);
