namespace MORV.Shared;

/// <summary>Buys all points of a tier that a hero still needs.</summary>
public sealed class BuyTalentPointsRequestMessage
{
    public string CombatantInvID { get; set; } = "";
    public int TalentPointTierTID { get; set; }
}
