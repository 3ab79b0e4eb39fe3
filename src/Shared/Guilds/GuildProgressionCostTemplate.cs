namespace MORV.Shared;

/// <summary>The levels of a guild, starting with level 0.</summary>
[CreateETLObjectType("guildprogressioncost")]
public sealed class GuildProgressionCostTemplate : BaseProgressionCostTemplate<GuildProgressionCost>;

/// <summary>One level of a guild.</summary>
[DataSheetObject(AllFields = true)]
public sealed class GuildProgressionCost : BasicProgressionCost
{
    private readonly int m_maxMembers;

    /// <summary>The most activity points that the guild can hold.</summary>
    private readonly int m_activityPointBankSize;

    /// <summary>What each member gets from the guild's chest.</summary>
    private readonly SKUAmount? m_guildChestReward;

    private readonly LocalizationText m_benefitsDesc = new();

    public int MaxMembers => m_maxMembers;
    public int ActivityPointBankSize => m_activityPointBankSize;
    public SKUAmount? GuildChestReward => m_guildChestReward;
    public LocalizationText BenefitsDesc => m_benefitsDesc;
}
