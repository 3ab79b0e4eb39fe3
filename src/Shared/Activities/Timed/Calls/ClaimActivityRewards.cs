namespace MORV.Shared;

/// <summary>Claims the rewards of all levels that are complete and not yet paid.</summary>
public sealed record ClaimActivityRewardsRequest(int ActivityTID);

public class ClaimActivityRewardsResponse : ActivityResponse
{
    public ClaimActivityRewardsResponse()
    {
    }

    public ClaimActivityRewardsResponse(int activityTID, int startProgress, int endProgress)
    {
        ActivityTID = activityTID;
        StartProgress = startProgress;
        EndProgress = endProgress;
    }

    public int ActivityTID { get; set; }

    /// <summary>The progress that the player had seen before.</summary>
    public int StartProgress { get; set; }

    public int EndProgress { get; set; }
}

public sealed class MORVClaimActivityRewardsResponse : ClaimActivityRewardsResponse
{
    public MORVClaimActivityRewardsResponse()
    {
    }

    public MORVClaimActivityRewardsResponse(int activityTID, int startProgress, int endProgress) : base(activityTID, startProgress, endProgress)
    {
    }
}
