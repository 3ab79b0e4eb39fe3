namespace MORV.Shared;

/// <summary>Starts a fight against one of the three opponents.</summary>
/// <param name="team">The heroes' inventory ids, by position.</param>
public sealed class AttackPvPOpponentRequestMessage(int opponentIndex, List<string>? team)
{
    public AttackPvPOpponentRequestMessage() : this(0, null) { }

    public int OpponentIndex { get; set; } = opponentIndex;
    public List<string>? Team { get; set; } = team;
}

/// <summary>Contains the price, the id and the random seed of the fight that has been started.</summary>
public sealed class AttackPvPOpponentResponseMessage : PvPResponse
{
    /// <summary>Identifies the attack when the result of the battle is reported.</summary>
    public string? AttackID { get; set; }

    [PublicAPI]
    [JsonIgnore] public CurrencyModifications? CurrencyMods
    {
        get => Modifications?.CurrencyMods;
        set => (Modifications ??= new()).CurrencyMods = value;
    }

    /// <summary>Null for no change.</summary>
    public string? LeaderboardID { get; set; }

    /// <summary>Null for no change.</summary>
    public string? SeasonID { get; set; }

    // The power of both teams as calculated by the service; -1 if unknown.
    public int ExpectedPlayerPower { get; set; } = -1;
    public int ExpectedOpponentPower { get; set; } = -1;

    /// <summary>0 to keep the stored seed.</summary>
    public int Seed { get; set; } = -1;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        base.Apply(session, call);
        if (call.Request is AttackPvPOpponentRequestMessage asked)
            Begin(session, asked);
    }

    /// <summary>Updates the player's data for the fight. The price isn't included, because the service charges it separately.</summary>
    public void Begin(GameSession session, AttackPvPOpponentRequestMessage asked)
    {
        session.TeamsSaveData.SetPvPTeam(asked.Team);
        session.TeamsSaveData.UpdateSeed(Seed);
        var pvp = session.PvPSaveData;
        pvp.UpdateOpponentAttackID(asked.OpponentIndex, AttackID);
        if (!string.IsNullOrEmpty(LeaderboardID))
            pvp.LeaderboardID = LeaderboardID;
        if (!string.IsNullOrEmpty(SeasonID))
            pvp.UpdateSeason(SeasonID);
    }
}
