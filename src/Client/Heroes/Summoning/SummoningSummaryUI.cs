namespace MORV.Client;

/// <summary>All that a summon brought, and how far it moved the pity meter. From here the player collects, or writes again.</summary>
public sealed class SummoningSummaryUI : Component
{
    private readonly DisplayInfoListVisual m_displayInfoListVisual = null!;
    private readonly SummoningCostVisual m_summonAgainBtn = null!;
    private readonly SceneObject m_summonAgainBtnAnchor = null!, m_pityPanelAnchor = null!;
    private readonly SummoningPityPanel m_pityPanel = null!;
    private readonly Label m_collectText = null!;
    private readonly float m_delayAnimateTime = 0.75f;

    private SummoningTemplate? m_summoningTemplate;
    private SummoningDisplayInfos m_displayInfos = new();
    private SummoningInfo m_summonInfo;

    private bool HasPityReward => m_displayInfos.PityRewardsUngrouped.Count > 0;

    public static void OpenUI(SummoningDisplayInfos displayInfos, SummoningInfo info) =>
        UIManager.OpenTracked<SummoningSummaryUI>(MORVUISettings.Instance.m_summoningSummaryUITID)?.Initialize(displayInfos, info);

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), RefreshPrice);

    protected override void OnDeactivated() => ResourcesUI.PopResourcesState(this);

    private void Initialize(SummoningDisplayInfos displayInfos, SummoningInfo info)
    {
        var portal = Session.Loader.Require<SummoningTemplate>(info.TemplateTID);
        (m_summoningTemplate, m_displayInfos, m_summonInfo) = (portal, displayInfos, info);
        ResourcesUI.PushResourcesState(this, portal.m_summoningResourcesState);
        m_displayInfoListVisual.Initialize(displayInfos.NormalRewardsGrouped, "SummoningSummary");
        if (m_displayInfoListVisual.EntryCount > 0)
            m_displayInfoListVisual.Owner.Get<CardFan>()!.Deal();

        m_collectText.SetText(HasPityReward ? "SUMMON_ONE_MORE" : "REWARDS_COLLECT");
        m_summonAgainBtnAnchor.IsActive = !HasPityReward;
        RefreshPrice();

        m_pityPanelAnchor.IsActive = portal.m_pityMeterMaxValue > 0;
        m_pityPanel.Initialize(portal);
        int to = Session.GetPityValue(info.PityTID) + (HasPityReward ? portal.m_pityMeterMaxValue : 0);
        if (to != info.PrevPityValue)
            m_pityPanel.AnimateValueFromTo(info.PrevPityValue, to, m_delayAnimateTime);
    }

    private void RefreshPrice() =>
        m_summonAgainBtn.Initialize(m_summoningTemplate!, m_summonInfo.CostRewardIndex, info => SummoningUI.DoSummoning(info, this));

    private void OnCollectBtnPressed()
    {
        // First, because the pity rewards may come straight back to this screen.
        UIManager.CloseUI(this);
        var counted = m_summonInfo with { PrevPityValue = Session.GetPityValue(m_summonInfo.PityTID) };
        if (HasPityReward)
            SummoningRevealUI.OpenUI(m_displayInfos.PityRewards, counted);
        else
            SummoningUI.OpenUI(m_summonInfo.TemplateTID);
    }
}
