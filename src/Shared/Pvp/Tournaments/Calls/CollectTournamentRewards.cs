namespace MORV.Shared;

/// <summary>What was paid for tournaments that are over. All maps are by host; 0 stands for the whole season.</summary>
public sealed class CollectTournamentRewardsResponse : InventoryModifyingResponseMessage
{
    /// <summary>For leagues that were reached for the first time, by league.</summary>
    public Dictionary<int, Dictionary<int, List<SKUAmount>>> FirstTimeRewards { get; set; } = [];

    public Dictionary<int, List<SKUAmount>> CompletionRewards { get; set; } = [];

    /// <summary>The final places, from 0; -1: unranked.</summary>
    public Dictionary<int, long> Placement { get; set; } = [];

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        Conclude(session.TournamentSaveData);
    }

    /// <summary>What has been paid is no longer owed.</summary>
    public void Conclude(TournamentSaveData tournaments)
    {
        foreach (var (hostTID, leagues) in FirstTimeRewards)
            tournaments.ClaimFirstTimeRewards(hostTID, leagues.Keys);
        tournaments.TournamentStatus?.AvailableRewards?.RemoveAll(reward => Placement.ContainsKey(reward.HostTID));
    }
}
