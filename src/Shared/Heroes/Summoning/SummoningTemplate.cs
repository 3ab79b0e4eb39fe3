namespace MORV.Shared;

public enum SummoningSubType { Normal, Premium, Banner }

/// <summary>A portal where players pay for random rewards, mostly shards of heroes.</summary>
[CreateETLObjectType("summoning")]
public sealed class SummoningTemplate : TemplateObject, IHasAppearance
{
    public SummoningAppearance? m_appearance;

    /// <summary>In Unix seconds. The start is inclusive, the end exclusive.</summary>
    public double m_startTime;

    public double m_endTime = double.MaxValue;

    /// <summary>Higher values come first.</summary>
    public int m_priority;

    public SummoningSubType m_summoningType;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_showRequirementsTID;
    [ReorderableListField] private readonly List<SummoningCostRewardsSet> m_costRewardsSet = [];

    /// <summary>0 for no pity meter.</summary>
    public int m_pityMeterMaxValue;

    public SKUAmount? m_pityMeterReward;

    /// <summary>The portal whose pity meter is used; 0 for the portal's own.</summary>
    [TemplateIDField(typeof(SummoningTemplate))] public int m_pityMeterValueSourceOverride;

    [TemplateIDField(typeof(CombatantTemplate))] public int m_featuredUIHeroTID;
    [TemplateIDField] public int m_infoUITID;
    public string m_tutorialTabName = "";
    public ResourcesState m_summoningResourcesState = new();

    public AppearanceComponent? Appearance => m_appearance;
    public IReadOnlyList<SummoningCostRewardsSet> CostRewardsSet => m_costRewardsSet;
    public int PityMeterValueSourceTID => m_pityMeterValueSourceOverride != 0 ? m_pityMeterValueSourceOverride : TID;

    public bool IsActive(DateTime utcNow) =>
        (utcNow - DateTime.UnixEpoch).TotalSeconds is var now && now >= m_startTime && now < m_endTime;

    public bool MeetsRequirements(EventParticipant participant) =>
        RequirementsHelper.TestRequirement(m_showRequirementsTID, participant);

    public SummoningCostRewardsSet? GetCostRewardsSet(int index) => m_costRewardsSet.ElementAtOrDefault(index);

    public int GetFactionFromFeaturedHero(GameSession session) =>
        session.GameSettings.GetFactionDescriptor(
            session.Loader.LoadAsset<CombatantTemplate>(m_featuredUIHeroTID)?.DescriptorTIDs);

    /// <summary>Returns why the player can't summon here in this way, or <see cref="PlayerDataResponseStatus.None"/>.</summary>
    public PlayerDataResponseStatus CanSummon(GameSession session, int costRewardIndex, int costTypeIndex)
    {
        if (!IsActive(session.UtcNow))
            return PlayerDataResponseStatus.SummoningEnded;
        if (!MeetsRequirements(new EventParticipant(session)))
            return PlayerDataResponseStatus.SummoningFailedRequirements;
        if (GetCostRewardsSet(costRewardIndex) is not { } offer)
            return PlayerDataResponseStatus.SummoningInvalidCostReward;
        if (offer.GetCosts(costTypeIndex) is not { } costs)
            return PlayerDataResponseStatus.SummoningInvalidCost;
        return GrantHelpers.CanCharge(session, costs) ? PlayerDataResponseStatus.None : PlayerDataResponseStatus.CantAfford;
    }

    public override void Check(ContentReport report)
    {
        if (m_endTime < m_startTime)
            report.Error(this, nameof(m_endTime), "it ends before it starts");
        if (m_pityMeterMaxValue > 0 && m_pityMeterReward is null)
            report.Error(this, nameof(m_pityMeterReward), "a pity meter needs a reward");
        if (m_pityMeterMaxValue > 0 && m_costRewardsSet.Exists(offer => offer.m_pityMeterIncrement > m_pityMeterMaxValue))
            report.Error(
                this, nameof(m_costRewardsSet), $"a set raises the pity meter by more than its maximum, {m_pityMeterMaxValue}");
        if (m_costRewardsSet.Exists(offer => offer.m_rewards.Count == 0))
            report.Error(this, nameof(m_costRewardsSet), "a set has no rewards");
    }
}

/// <summary>The parts of the summoning screen that are specific to a portal. The inherited visual is the portal's scroll.</summary>
public sealed class SummoningAppearance : AppearanceComponent
{
    [TemplateIDField] public int m_uiToggleTabTID;
    [TemplateIDField] public int m_uiCenterPanelTID;
    [TemplateIDField] public int m_offscreenRendererTID;
}
