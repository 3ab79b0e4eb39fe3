namespace MORV.Shared;

/// <summary>The levels of a guild, from level 0 up.</summary>
public sealed class GuildProgressionCostTemplate : BaseProgressionCostTemplate<GuildProgressionCost>;

/// <summary>One level of a guild.</summary>
[DataSheetObject(AllFields = true)]
public sealed class GuildProgressionCost : BasicProgressionCost
{
    /// <summary>The most activity points that the guild can hold.</summary>
    public int m_activityPointBankSize;
}
