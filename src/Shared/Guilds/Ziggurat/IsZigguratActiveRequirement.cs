namespace MORV.Shared;

/// <summary>The player's guild is on its ziggurat.</summary>
public sealed class IsZigguratActiveRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.Identity.ZigguratActivityData is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.Identity.ZigguratActivityData is { IsActive: true };
}
