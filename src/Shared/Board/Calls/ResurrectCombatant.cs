namespace MORV.Shared;

/// <summary>Revives a dead hero.</summary>
public sealed class ResurrectCombatantRequestMessage : BoardRequestMessage
{
    /// <summary>Null to revive nobody.</summary>
    public string? CombatantInvID { get; set; }
}
