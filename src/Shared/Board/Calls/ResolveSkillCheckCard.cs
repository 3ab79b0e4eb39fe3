namespace MORV.Shared;

/// <summary>Rolls for a skill check. The outcome in the answer is 1 for success and 0 for failure.</summary>
public sealed class ResolveSkillCheckCardRequestMessage : OutcomeTableRollRequestMessage
{
    /// <summary>The hero's inventory id.</summary>
    public string? CombatantSelected { get; set; }
}
