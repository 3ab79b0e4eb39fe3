namespace MORV.Shared;

/// <summary>Drops all talents of a hero and returns their points.</summary>
public sealed class ResetTalentsRequestMessage
{
    public string CombatantInvID { get; set; } = "";
}
