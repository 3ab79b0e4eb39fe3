namespace MORV.Shared;

/// <summary>Takes one offer of a portal, paid in one of its ways.</summary>
public sealed class PerformSummoningRequestMessage
{
    public int SummoningTID { get; set; }
    public int CostRewardIndex { get; set; }
    public int CostTypeIndex { get; set; }
}

/// <summary>
/// A summon as the screen asks for it, handed back with the answer so that the pity meter can move from its old value.
/// </summary>
public readonly record struct SummoningInfo(
    int TemplateTID, int PityTID, int CostRewardIndex, int CostTypeIndex, int PrevPityValue);
