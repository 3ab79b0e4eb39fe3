namespace MORV.Shared;

/// <summary>Rolls for a trial. The answer's outcome is 1 for success, 0 for failure.</summary>
public sealed class ResolveSkillCheckCardRequestMessage : OutcomeTableRollRequestMessage
{
    /// <summary>The hero's inventory id.</summary>
    public string? CombatantSelected { get; set; }
}
