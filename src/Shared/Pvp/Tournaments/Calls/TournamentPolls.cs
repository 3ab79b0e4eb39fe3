namespace MORV.Shared;

/// <summary>Whether the player may buy cards for amber again.</summary>
public sealed class TournamentFightCardRefreshLimitResetPollResponse : PlayerDataResponseMessage
{
    /// <summary>In Unix seconds, when the count will begin again: it has just done so. 0: it hasn't.</summary>
    public long NextResetTime { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NextResetTime > 0)
            session.TournamentSaveData.UpdateFightCardRefreshLimitResetTime(NextResetTime);
    }
}

/// <summary>Where the season and its hosts stand.</summary>
public sealed class TournamentStatusUpdatePollResponse : InventoryModifyingResponseMessage
{
    /// <summary>Null: no change.</summary>
    public TournamentStatus? NewStatus { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (NewStatus is not null)
            session.TournamentSaveData.UpdateTournamentStatus(NewStatus);
        base.Apply(session, call);
    }
}
