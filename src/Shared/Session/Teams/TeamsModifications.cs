namespace MORV.Shared;

/// <summary>Changes to the player's teams and the next battle. Null means no change.</summary>
public sealed class TeamsModifications
{
    public List<string>? NewBoardTeam { get; set; }
    public List<string>? NewPvPTeam { get; set; }
    public Dictionary<int, List<string>>? NewTeamsByType { get; set; }
    public Dictionary<int, List<string>>? NewTournamentDefenseTeams { get; set; }
    public Dictionary<int, List<string>>? NewTournamentAttackTeams { get; set; }

    /// <summary>0 to keep the stored seed.</summary>
    public int Seed { get; set; }

    public OptionalFlag? IsPracticeCombatMod { get; set; }

    /// <summary>Adds a later change, so that this object has the effect of both.</summary>
    public void Merge(TeamsModifications later)
    {
        NewBoardTeam = later.NewBoardTeam ?? NewBoardTeam;
        NewPvPTeam = later.NewPvPTeam ?? NewPvPTeam;
        NewTeamsByType = Merge(NewTeamsByType, later.NewTeamsByType);
        NewTournamentDefenseTeams = Merge(NewTournamentDefenseTeams, later.NewTournamentDefenseTeams);
        NewTournamentAttackTeams = Merge(NewTournamentAttackTeams, later.NewTournamentAttackTeams);
        Seed = later.Seed != 0 ? later.Seed : Seed;
        IsPracticeCombatMod = later.IsPracticeCombatMod ?? IsPracticeCombatMod;
    }

    private static Dictionary<int, List<string>>? Merge(Dictionary<int, List<string>>? teams, Dictionary<int, List<string>>? later)
    {
        foreach (var (key, team) in later ?? [])
            (teams ??= [])[key] = team;
        return teams;
    }
}

/// <summary>An optional flag in the format that is sent over the network.</summary>
/// <param name="Item1">Whether there is a value.</param>
/// <param name="Item2">The value.</param>
public sealed record OptionalFlag(bool Item1, bool Item2);
