namespace MORV.Client;

/// <summary>Met while the scores of the last season are being counted.</summary>
public sealed class PvPSeasonUpdateInProgressRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => PvPManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) => PvPManager.Instance.IsSeasonUpdateInProgress;
}
