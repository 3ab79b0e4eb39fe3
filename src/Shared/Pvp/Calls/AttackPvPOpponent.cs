namespace MORV.Shared;

/// <summary>Begins a fight against one of the three opponents.</summary>
/// <param name="team">The heroes' inventory ids, place by place.</param>
public sealed class AttackPvPOpponentRequestMessage(int opponentIndex, List<string>? team)
{
    public int OpponentIndex { get; set; } = opponentIndex;
    public List<string>? Team { get; set; } = team;
}

/// <summary>The fight has begun: its price, its id and its seed.</summary>
public sealed class AttackPvPOpponentResponseMessage : PvPResponse
{
    /// <summary>The battle's report names it.</summary>
    public string? AttackID { get; set; }

    [JsonIgnore] public CurrencyModifications? CurrencyMods => Modifications?.CurrencyMods;

    /// <summary>Null: no change.</summary>
    public string? LeaderboardID { get; set; }

    /// <summary>Null: no change.</summary>
    public string? SeasonID { get; set; }

    // As the service rates the two teams; -1: it hasn't.
    public int ExpectedPlayerPower { get; set; } = -1;
    public int ExpectedOpponentPower { get; set; } = -1;

    /// <summary>0 keeps the stored one.</summary>
    public int Seed { get; set; } = -1;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is AttackPvPOpponentRequestMessage asked)
            Begin(session, asked);
    }

    /// <summary>All but the price, which the service charges on its way.</summary>
    public void Begin(GameSession session, AttackPvPOpponentRequestMessage asked)
    {
        session.TeamsSaveData.SetPvPTeam(asked.Team);
        session.TeamsSaveData.UpdateSeed(Seed);
        var pvp = session.PvPSaveData;
        pvp.UpdateOpponentAttackID(asked.OpponentIndex, AttackID);
        if (!string.IsNullOrEmpty(LeaderboardID))
            pvp.m_leaderboardID = LeaderboardID;
        if (!string.IsNullOrEmpty(SeasonID))
            pvp.UpdateSeason(SeasonID);
    }
}
