namespace MORV.Shared;

/// <summary>Buys a new fight card.</summary>
/// <param name="useCardRefreshCost">Whether to pay the alternative price, for players who can't afford the entry cost.</param>
public sealed class GetTournamentOpponentsRequest(int hostTID, bool useCardRefreshCost)
{
    public GetTournamentOpponentsRequest() : this(tid.NULL, false) { }

    public int HostTID { get; set; } = hostTID;
    public bool UseCardRefreshCost { get; set; } = useCardRefreshCost;
}

public sealed class GetTournamentOpponentsResponse : InventoryModifyingResponseMessage
{
    /// <summary>In the order of the fight card.</summary>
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
