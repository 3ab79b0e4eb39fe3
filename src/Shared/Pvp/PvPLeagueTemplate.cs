namespace MORV.Shared;

/// <summary>A league: how many players are promoted and demoted, how strong the opponents are, and the rewards.</summary>
[CreateETLObjectType("pvpleague")]
public sealed class PvPLeagueTemplate : TemplateObject, IHasAppearance
{
    private readonly AppearanceComponent? m_appearance;

    /// <summary>How many players at the top of a leaderboard are promoted.</summary>
    private readonly int m_memberPromotionAmount;

    /// <summary>How many players at the bottom of a full leaderboard are demoted.</summary>
    private readonly int m_memberDemotionAmount;

    private readonly DifficultyInfo? m_easyOpponent, m_mediumOpponent, m_hardOpponent;

    /// <summary>For players who reach the league for the first time.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_oneTimeRewards = [];

    /// <summary>For all players at the end of every season.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_repeatingRewards = [];

    // The equipment of generated teams. Each item must have one of these descriptors.
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_gearDescriptorTIDs = [];
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_dieDescriptorTIDs = [];

    private readonly PvPTeamGenerator m_easyTeam = new(), m_mediumTeam = new(), m_hardTeam = new();

    public int MemberPromotionAmount => m_memberPromotionAmount;
    public int MemberDemotionAmount => m_memberDemotionAmount;
    public DifficultyInfo? EasyOpponent => m_easyOpponent;
    public DifficultyInfo? MediumOpponent => m_mediumOpponent;
    public DifficultyInfo? HardOpponent => m_hardOpponent;
    public IReadOnlyList<SKUAmount> OneTimeRewards => m_oneTimeRewards;
    public IReadOnlyList<SKUAmount> RepeatingRewards => m_repeatingRewards;
    public IReadOnlyList<int> GearDescriptorTIDs => m_gearDescriptorTIDs;
    public IReadOnlyList<int> DieDescriptorTIDs => m_dieDescriptorTIDs;
    public PvPTeamGenerator EasyTeam => m_easyTeam;
    public PvPTeamGenerator MediumTeam => m_mediumTeam;
    public PvPTeamGenerator HardTeam => m_hardTeam;
    public AppearanceComponent? Appearance => m_appearance;
    public LocalizationText? DisplayName => m_appearance?.Name;
    public int SpriteTID => m_appearance?.SpriteTID ?? 0;

    /// <summary>Converts the league into the format of the service's configuration.</summary>
    [PublicAPI]
    public PvP.Group ExportGroup() => new()
    {
        GroupID = $"{TID}",
        PromoteAmount = m_memberPromotionAmount,
        DemoteAmount = m_memberDemotionAmount,
        EasyOpponent = m_easyOpponent?.Export(),
        MediumOpponent = m_mediumOpponent?.Export(),
        HardOpponent = m_hardOpponent?.Export(),
    };

    public DifficultyInfo? GetOpponentRange(PvPDifficultyGroup difficulty) => difficulty switch
    {
        PvPDifficultyGroup.Easy => m_easyOpponent,
        PvPDifficultyGroup.Medium => m_mediumOpponent,
        PvPDifficultyGroup.Hard => m_hardOpponent,
        _ => null,
    };

    public PvPTeamGenerator? GetTeamGenerator(PvPDifficultyGroup difficulty) => difficulty switch
    {
        PvPDifficultyGroup.Easy => m_easyTeam,
        PvPDifficultyGroup.Medium => m_mediumTeam,
        PvPDifficultyGroup.Hard => m_hardTeam,
        _ => null,
    };

    /// <summary>The power of an opponent, as a percentile of all players.</summary>
    public sealed class DifficultyInfo : BoxFoldoutAutoProperty
    {
        private readonly PowerRange? m_powerRange;

        public PowerRange? PowerRange => m_powerRange;

        public bool Contains(int powerPercentile) => m_powerRange?.Contains(powerPercentile) ?? false;

        internal PvP.Range Export() => new(m_powerRange?.Min ?? 0, m_powerRange?.Max ?? 0);
    }

    /// <summary>A range that includes both ends.</summary>
    public sealed class PowerRange : AutoPropertyBase
    {
        private readonly int m_min, m_max;

        public int Min => m_min;
        public int Max => m_max;

        public bool Contains(int value) => m_min <= value && value <= m_max;
    }
}
