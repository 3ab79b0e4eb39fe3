namespace MORV.Client;

/// <summary>
/// The summary of a summoning: all rewards, and how far the pity meter has moved. From here the player collects them or summons again.
/// </summary>
public sealed class SummoningSummaryUI : Component
{
    private const string INV_ITEM_UI_MARKER = "SummoningSummary";

    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoListVisual = null!;
    [FromLayout] private readonly SummoningCostVisual m_summonAgainBtn = null!;
    [FromLayout] private readonly SceneObject m_summonAgainBtnAnchor = null!, m_pityPanelAnchor = null!;
    [FromLayout] private readonly SummoningPityPanel m_pityPanel = null!;
    [FromLayout] private readonly Label m_collectText = null!;
    [FromLayout] private readonly float m_delayAnimateTime = 0.75f;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    /// <summary>The records of new heroes that haven't been revealed yet.</summary>
    private readonly List<CombatantModification> m_combatantMods = [];

    private SummoningTemplate? m_summoningTemplate;
    private SummoningDisplayInfos m_displayInfos = new();
    private SummoningInfo m_summonInfo;

    private bool HasPityReward => m_displayInfos.PityRewardsUngrouped.Count > 0;

    public static SummoningSummaryUI? OpenUI(
        SummoningDisplayInfos? displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info)
    {
        var screen = displayInfos is null
            ? null
            : UIManager.OpenTracked<SummoningSummaryUI>(MORVUISettings.Instance.SummoningSummaryUITID);
        screen?.Initialize(displayInfos!, combatantMods, info);
        return screen;
    }

    public void Initialize(SummoningDisplayInfos displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo info)
    {
        m_summoningTemplate = Session.Loader.LoadAsset<SummoningTemplate>(info.TemplateTID);
        m_displayInfos = displayInfos;
        m_summonInfo = info;
        m_combatantMods.Clear();
        m_combatantMods.AddRange(combatantMods ?? []);
        if (m_summoningTemplate is not { } portal)
            return;

        ResourcesUI.PushResourcesState(this, portal.m_summoningResourcesState);
        m_displayInfoListVisual.Initialize(displayInfos.NormalRewardsGrouped, INV_ITEM_UI_MARKER);
        if (m_displayInfoListVisual.EntryCount > 0)
            m_displayInfoListVisual.Owner.Get<CardFan>()!.Deal();

        m_collectText.SetText(HasPityReward ? "SUMMON_ONE_MORE" : "REWARDS_COLLECT");
        m_summonAgainBtn.Initialize(portal, info.CostRewardIndex, Session.GetPityValue(info.PityTID), OnSummoningBtnPressed);
        m_summonAgainBtnAnchor.IsActive = !HasPityReward;
        m_pityPanelAnchor.IsActive = portal.m_pityMeterMaxValue > 0;
        RefreshPityPanel(portal);
    }

    public void RefreshPityPanel(SummoningTemplate portal)
    {
        if (portal.m_pityMeterMaxValue < 1)
            return;

        m_pityPanel.Initialize(portal, portal.PityReward(), INV_ITEM_UI_MARKER);
        var to = Session.GetPityValue(portal.PityMeterValueSourceTID) + (HasPityReward ? portal.m_pityMeterMaxValue : 0);
        if (to != m_summonInfo.PrevPityValue)
            m_pityPanel.AnimateValueFromTo(m_summonInfo.PrevPityValue, to, m_delayAnimateTime);
    }

    [FromLayout]
    public void OnCollectBtnPressed()
    {
        if (HasPityReward)
        {
            // This screen is closed first because the reveal may lead straight back to it.
            UIManager.CloseUI(this);
            SummoningRevealUI.OpenUI(
                m_displayInfos.PityRewards, m_combatantMods.ToList(), m_summonInfo with { PrevPityValue = Session.GetPityValue(m_summonInfo.PityTID) });
        }
        else
        {
            if (m_summoningTemplate is { } portal)
                SummoningUI.OpenUI(portal.TID);
            UIManager.CloseBehind(this);
        }
        UnloadSummonedResources();
    }

    public void OnSummoningBtnPressed(SummoningInfo info)
    {
        UnloadSummonedResources();
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        SummoningUI.DoSummoning(info, this);
    }

    /// <summary>Frees the pictures of the heroes that were shown, of whom there may be ten.</summary>
    public static void UnloadSummonedResources() => SpriteHelpers.UnloadUnused();

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnDeactivated()
    {
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        ResourcesUI.PopResourcesState(this);
        m_displayInfoListVisual.Clear();
        m_combatantMods.Clear();
        m_summoningTemplate = null;
        m_displayInfos = new();
    }
}
