namespace MORV.Shared;

/// <summary>Unequips all gear or all dice of a hero, depending on the name of the call.</summary>
public sealed class UnequipAllRequestMessage
{
    public string CombatantInvID { get; set; } = "";
}
