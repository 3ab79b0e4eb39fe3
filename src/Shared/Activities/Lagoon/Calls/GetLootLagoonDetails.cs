namespace MORV.Shared;

/// <summary>Requests the period's party requirements, and the loot of each goblin.</summary>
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

    /// <summary>Descriptors that the party must have. One that is listed twice needs two heroes.</summary>
    public List<int> Requirements { get; set; } = [];

    /// <summary>The loot, by the goblin's index.</summary>
    public List<SKUAmount> Rewards { get; set; } = [];
}
