namespace MORV.Shared;

/// <summary>The VIP levels, from level 0 up.</summary>
public sealed class VipProgressionCostTemplate : BaseProgressionCostTemplate<VipProgressionCost>;

/// <summary>One VIP level and its perks.</summary>
[DataSheetObject(AllFields = true)]
public sealed class VipProgressionCost : BasicProgressionCost
{
    public int m_bountyBoardExtraAttempts;
}
