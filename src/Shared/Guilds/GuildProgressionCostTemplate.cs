namespace MORV.Shared;

/// <summary>The levels of a guild, starting with level 0.</summary>
[CreateETLObjectType("guildprogressioncost")]
public sealed class GuildProgressionCostTemplate : BaseProgressionCostTemplate<GuildProgressionCost>;

/// <summary>One level of a guild.</summary>
[DataSheetObject(AllFields = true)]
public sealed class GuildProgressionCost : BasicProgressionCost
{
    public int m_maxMembers;

    /// <summary>The most activity points that the guild can hold.</summary>
    public int m_activityPointBankSize;

    /// <summary>What each member gets from the guild's chest.</summary>
    public SKUAmount? m_guildChestReward;

    public LocalizationText m_benefitsDesc = new();
}
