namespace MORV.Shared;

/// <summary>Asks for the demands of the period and for what each goblin sits on.</summary>
public sealed record GetLootLagoonDetailsRequest(int ActivityTID);

public sealed class GetLootLagoonDetailsResponse : MORVActivityResponse
{
    public GetLootLagoonDetailsResponse()
    {
    }

    public GetLootLagoonDetailsResponse(PlayerDataResponseStatus status) : base(status)
    {
    }

    public GetLootLagoonDetailsResponse(int activityTID, IEnumerable<int> requirements, IEnumerable<SKUAmount> rewards)
    {
        ActivityTID = activityTID;
        Requirements = [.. requirements];
        Rewards = [.. rewards];
    }

    public int ActivityTID { get; set; }

    /// <summary>Descriptors; what stands here twice needs two heroes.</summary>
    public List<int> Requirements { get; set; } = [];

    /// <summary>By the index of the goblin.</summary>
    public List<SKUAmount> Rewards { get; set; } = [];
}
