namespace Platform.Guilds;

/// <summary>Promotes or demotes a member. A master who promotes another member to master hands over the guild.</summary>
public sealed record SetGuildMemberRoleRequest(
    string RequestingPlayerID, string TargetPlayerID, string GuildID, GuildMemberRole Role) : NotifyingGuildRequest;

/// <summary>For developers: sets any member's role.</summary>
public sealed record EditGuildMemberRequest(
    bool IsCSR, string GuildID, string RequestingPlayerID, string TargetPlayerID, GuildMemberRole Role) : NotifyingGuildRequest;

/// <summary>Replaces a master who has been inactive for a long time with the sender.</summary>
public sealed record SeizeGuildMasterRequest(string GuildID, string PlayerID) : NotifyingGuildRequest;

/// <summary>For developers: sets how long a master must have been inactive.</summary>
/// <param name="m_csrInactiveTimeSpan">The time until another member can take over.</param>
/// <param name="m_csrRemoveLeaderTimeSpan">The time until the service appoints a new master itself.</param>
public sealed record CSRSetSeizeTimeSpansRequest(TimeSpan m_csrInactiveTimeSpan, TimeSpan m_csrRemoveLeaderTimeSpan);
