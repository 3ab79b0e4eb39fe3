namespace MORV.Shared;

/// <summary>Met while the player's guild has an active ziggurat run.</summary>
public sealed class IsZigguratActiveRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.Identity.ZigguratActivityData is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.Identity.ZigguratActivityData is { IsActive: true };
}
