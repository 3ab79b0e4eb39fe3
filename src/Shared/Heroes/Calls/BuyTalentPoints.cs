namespace MORV.Shared;

/// <summary>Buys all the points of one tier that a hero still lacks.</summary>
public sealed class BuyTalentPointsRequestMessage
{
    public string CombatantInvID { get; set; } = "";
    public int TalentPointTierTID { get; set; }
}
