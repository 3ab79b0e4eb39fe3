namespace MORV.Shared;

/// <summary>Buys a new fight card.</summary>
/// <param name="useCardRefreshCost">At the price for those who can't pay the entry.</param>
public sealed class GetTournamentOpponentsRequest(int hostTID, bool useCardRefreshCost)
{
    public int HostTID { get; set; } = hostTID;
    public bool UseCardRefreshCost { get; set; } = useCardRefreshCost;
}

public sealed class GetTournamentOpponentsResponse : InventoryModifyingResponseMessage
{
    /// <summary>In the order in which they stand on the card.</summary>
    public List<TournamentOpponentData> RequestedOpponents { get; set; } = [];

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is GetTournamentOpponentsRequest asked)
            StoreOpponents(session, asked);
    }

    public void StoreOpponents(GameSession session, GetTournamentOpponentsRequest asked)
    {
        session.TournamentSaveData.SetRequestedOpponents(asked.HostTID, RequestedOpponents);
        if (asked.UseCardRefreshCost)
            session.TournamentSaveData.FightCardRefreshUsed();
    }
}
