namespace MORV.Shared;

/// <summary>The player's leaderboard, and the teams of everybody on it.</summary>
public sealed class GetPvPLeaderboardResponseMessage : PvPResponse
{
    public Leaderboard? Leaderboard { get; set; }

    /// <summary>By player id.</summary>
    public Dictionary<string, PvPDefenseTeam> OpponentTable { get; set; } = [];

    public PvPModifications? Mods { get; set; }

    /// <returns>Null if the player's team is unknown.</returns>
    public PvPDefenseTeam? GetTeamForEntry(Leaderboard.Entry? entry) =>
        string.IsNullOrEmpty(entry?.PlayerID) ? null : OpponentTable?.GetValueOrDefault(entry.PlayerID);

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.UpdatePvP(Mods);
        base.Apply(session, call);
    }
}
