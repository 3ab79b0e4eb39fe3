namespace MORV.Shared;

/// <summary>Removes all talents of a hero and refunds their points.</summary>
public sealed class ResetTalentsRequestMessage
{
    public string CombatantInvID { get; set; } = "";
}
