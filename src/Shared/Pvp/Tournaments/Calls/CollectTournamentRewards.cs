namespace MORV.Shared;

/// <summary>The rewards of finished tournaments. The keys of all dictionaries are hosts, or 0 for the whole season.</summary>
public sealed class CollectTournamentRewardsResponse : InventoryModifyingResponseMessage
{
    /// <summary>The rewards for leagues that were reached for the first time, by host and by league.</summary>
    public Dictionary<int, Dictionary<int, List<SKUAmount>>> FirstTimeRewards { get; set; } = [];

    public Dictionary<int, List<SKUAmount>> CompletionRewards { get; set; } = [];

    /// <summary>The final ranks, starting with 0; -1 for unranked.</summary>
    public Dictionary<int, long> Placement { get; set; } = [];

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        Conclude(session.TournamentSaveData);
    }

    /// <summary>Removes the rewards that have been paid out from those that are owed.</summary>
    public void Conclude(TournamentSaveData tournaments)
    {
        foreach (var (hostTID, leagues) in FirstTimeRewards)
            tournaments.ClaimFirstTimeRewards(hostTID, leagues.Keys);
        tournaments.TournamentStatus?.AvailableRewards?.RemoveAll(reward => Placement.ContainsKey(reward.HostTID));
    }
}
