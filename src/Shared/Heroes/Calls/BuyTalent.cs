namespace MORV.Shared;

/// <summary>Buys a node of a talent tree for a hero.</summary>
public sealed class BuyTalentRequestMessage
{
    public string CombatantInvID { get; set; } = "";
    public int TalentTreeTID { get; set; }
    public int NodeIndex { get; set; }
}
