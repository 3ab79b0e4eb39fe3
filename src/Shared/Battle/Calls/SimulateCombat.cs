namespace MORV.Shared;

/// <summary>Lets the service simulate an encounter many times, for the console.</summary>
public sealed class SimulateCombatRequestMessage
{
    public int EncounterTID { get; set; }

    /// <summary>The <see cref="CombatOverrideSettings"/> whose team fights; 0 for the player's own team.</summary>
    public int PlayerTeamOverrideTID { get; set; }

    public int NumberOfSimulations { get; set; }
}
