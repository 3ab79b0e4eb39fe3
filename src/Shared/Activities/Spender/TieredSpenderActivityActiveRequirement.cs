namespace MORV.Shared;

/// <summary>Passes while a tiered spender event is running.</summary>
public sealed class TieredSpenderActivityActiveRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.ActivityState is not null;

    public override bool TestRequirement(EventParticipant participant)
    {
        List<MORVActivityInstance> spenders = [];
        participant.Session!.ActivityState.GetActivities<TieredSpenderActivityBase, MORVActivityInstance>(spenders);
        return spenders.Exists(activity => activity.IsActive);
    }
}
