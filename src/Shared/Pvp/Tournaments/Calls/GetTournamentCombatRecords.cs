namespace MORV.Shared;

/// <summary>The player's last fights, also those in which they were attacked.</summary>
public sealed class GetTournamentCombatRecordsResponse : PlayerDataResponseMessage
{
    public TournamentCombatRecordContainer? CombatContainer { get; set; }
}
