namespace MORV.Shared;

/// <summary>Met if the player is in a guild.</summary>
public sealed class PlayerInGuildRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.Identity.GuildID is { Length: > 0 };
}
