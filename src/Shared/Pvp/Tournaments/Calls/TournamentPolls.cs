namespace MORV.Shared;

/// <summary>Tells whether the number of fight cards that can be bought with gems has been reset.</summary>
public sealed class TournamentFightCardRefreshLimitResetPollResponse : PlayerDataResponseMessage
{
    /// <summary>When the number is next reset, in Unix seconds. Only set if it has just been reset, otherwise 0.</summary>
    public long NextResetTime { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NextResetTime > 0)
            session.TournamentSaveData.UpdateFightCardRefreshLimitResetTime(NextResetTime);
    }
}

/// <summary>The state of the season and its hosts.</summary>
public sealed class TournamentStatusUpdatePollResponse : InventoryModifyingResponseMessage
{
    /// <summary>Null for no change.</summary>
    public TournamentStatus? NewStatus { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NewStatus is not null)
            session.TournamentSaveData.UpdateTournamentStatus(NewStatus);
        base.Apply(session, call);
    }
}
