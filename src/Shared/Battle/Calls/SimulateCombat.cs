namespace MORV.Shared;

/// <summary>The console asks the service to fight an encounter many times over.</summary>
public sealed class SimulateCombatRequestMessage
{
    public int EncounterTID { get; set; }

    /// <summary>A <see cref="CombatOverrideSettings"/> whose team fights; 0: the player's own.</summary>
    public int PlayerTeamOverrideTID { get; set; }

    public int NumberOfSimulations { get; set; }
}
