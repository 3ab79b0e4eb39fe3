namespace MORV.Shared;

/// <summary>Buys one of a portal's offers with one of its payment options.</summary>
public sealed class PerformSummoningRequestMessage
{
    public int SummoningTID { get; set; }
    public int CostRewardIndex { get; set; }
    public int CostTypeIndex { get; set; }
}

/// <summary>
/// The summon that a screen has requested. The screen gets it back with the response, so that it can animate the pity meter from its
/// previous value.
/// </summary>
public readonly record struct SummoningInfo(
    int TemplateTID, int PityTID, int CostRewardIndex, int CostTypeIndex, int PrevPityValue);
