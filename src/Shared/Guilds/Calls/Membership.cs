using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Asks a player into the guild of who sends it.</summary>
public record GuildInviteRequest(string? GuildID, string PlayerID) : NotifyingGuildRequest;

/// <summary>Joins an open guild, or asks a closed one to be let in.</summary>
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

/// <summary>A member is shown the door.</summary>
public sealed record RemoveGuildMemberRequest(
    string GuildID, string ToRemovePlayerID, string PlayerIDRemoving, bool DeleteRequests, bool IsCSR) : NotifyingGuildRequest;

/// <summary>For developers: puts a player into a guild without asking anybody.</summary>
public sealed record AddGuildMemberRequest(string GuildID, string PlayerID, GuildMemberRole Role, bool IsCSR) : NotifyingGuildRequest;

/// <summary>Ends a guild. Members go their ways.</summary>
public sealed record DeleteGuildRequest(string GuildID, string PlayerID, bool IsCSR);
