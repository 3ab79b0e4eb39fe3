namespace MORV.Shared;

/// <summary>Takes all gear, or all dice, off a hero: the call's name says which.</summary>
public sealed class UnequipAllRequestMessage
{
    public string CombatantInvID { get; set; } = "";
}
