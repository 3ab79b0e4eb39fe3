namespace MORV.Shared;

/// <summary>Stands a fallen hero up.</summary>
public sealed class ResurrectCombatantRequestMessage : BoardRequestMessage
{
    public string? CombatantInvID { get; set; }
}
