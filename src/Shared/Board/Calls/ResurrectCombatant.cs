namespace MORV.Shared;

/// <summary>Stands a fallen hero up.</summary>
public sealed class ResurrectCombatantRequestMessage : BoardRequestMessage
{
    /// <summary>Null: nobody.</summary>
    public string? CombatantInvID { get; set; }
}
