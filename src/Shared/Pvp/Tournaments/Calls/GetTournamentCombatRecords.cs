namespace MORV.Shared;

/// <summary>The player's latest fights, including those in which they were attacked.</summary>
public sealed class GetTournamentCombatRecordsResponse : PlayerDataResponseMessage
{
    public TournamentCombatRecordContainer? CombatContainer { get; set; }
}
