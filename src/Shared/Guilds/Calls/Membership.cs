using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Invites a player into the sender's guild.</summary>
public record GuildInviteRequest(string? GuildID, string PlayerID) : NotifyingGuildRequest;

/// <summary>Joins an open guild, or asks to join one that only admits players on request.</summary>
public sealed record RequestMembershipRequest(string? GuildID, string PlayerID)
    : GuildInviteRequest(GuildID, PlayerID);

public sealed class MORVRequestMembershipResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime), IHasModifications
{
    public MORVRequestMembershipResponse() : this(GuildErrorCode.None, 0) { }

    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }
}

/// <summary>Answers an invitation.</summary>
public record UpdateInviteRequest(string GuildID, string PlayerID, GuildMembershipAction Action, GuildMemberRole Role) : NotifyingGuildRequest;

/// <summary>Answers a player who has asked to join.</summary>
public sealed record UpdateMembershipRequestRequest(
    string GuildID, string PlayerID, GuildMembershipAction Action, GuildMemberRole Role)
    : UpdateInviteRequest(GuildID, PlayerID, Action, Role);

public sealed record LeaveGuildRequest(string GuildID, string PlayerID) : NotifyingGuildRequest;

/// <summary>Removes a member from a guild.</summary>
public sealed record RemoveGuildMemberRequest(
    string GuildID, string ToRemovePlayerID, string PlayerIDRemoving, bool DeleteRequests, bool IsCSR) : NotifyingGuildRequest;

/// <summary>For developers: adds a player to a guild without asking anybody.</summary>
public sealed record AddGuildMemberRequest(string GuildID, string PlayerID, GuildMemberRole Role, bool IsCSR) : NotifyingGuildRequest;

/// <summary>Dissolves a guild.</summary>
public sealed record DeleteGuildRequest(string GuildID, string PlayerID, bool IsCSR);
