using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Explains one talent of a tree: what it does, what it costs, and the button that buys it or the reason why it can't be bought.</summary>
public class TalentNodeInspectorUI : Component
{
    [FromLayout] private readonly Label m_nameText = null!, m_descText = null!;
    [FromLayout] private readonly Label? m_tierNumText;
    [FromLayout] private readonly SceneObject m_entryAnchor = null!, m_augmentsPanel = null!;
    [FromLayout] private readonly EntryListElement m_augmentsAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_augmentEntryTID;

    /// <summary>One for each cost, in the order of the costs.</summary>
    [FromLayout] private readonly List<TalentPointTierVisual> m_tierPointVisuals = [];

    [FromLayout] private readonly SceneObject m_requirementsPanel = null!, m_ownedAnchor = null!;
    [FromLayout] private readonly SceneObject m_purchaseButton = null!, m_cantPurchaseButton = null!;
    [FromLayout] private readonly TooltipArea m_cantPurchaseTooltip = null!;
    [FromLayout] private readonly Label m_increaseRankText = null!, m_treeLockedText = null!, m_firstPurchaseText = null!;

    private TalentTreeTemplate m_treeTemplate = null!;
    private TalentTreeTemplate.TalentGraphNode m_talentNode = null!;
    private int m_nodeIndex;
    private Action<CombatantSaveData?>? m_onClose;
    private TalentTreeNodeEntry? m_nodeEntry;

    protected TalentTemplate Talent { get; private set; } = null!;

    protected CombatantSaveData Combatant { get; private set; } = null!;

    /// <param name="onClose">Receives the hero's new record after a purchase, otherwise null.</param>
    public static TalentNodeInspectorUI? OpenUI(
        TalentTreeTemplate? tree, int nodeIndex, CombatantSaveData? hero, Action<CombatantSaveData?>? onClose)
    {
        if (hero is null || tree?.GetNode(nodeIndex) is not { } node)
            return null;

        var settings = MORVUISettings.Instance;
        var talent = Session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID);
        var hasTier = talent?.GetTalentTierNumber(Session.GameSettings) > 0;
        var screen = UIManager.OpenTracked<TalentNodeInspectorUI>(
            hasTier ? settings.TalentTierNodeInspectorUITID : settings.TalentStatNodeInspectorUITID);
        screen?.Initialize(tree, node, nodeIndex, hero, onClose);
        return screen;
    }

    public void Initialize(
        TalentTreeTemplate tree, TalentTreeTemplate.TalentGraphNode node, int nodeIndex, CombatantSaveData hero,
        Action<CombatantSaveData?>? onClose)
    {
        m_onClose = onClose;
        m_treeTemplate = tree;
        m_talentNode = node;
        m_nodeIndex = nodeIndex;
        Combatant = hero;
        if (Session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID) is not { } talent)
        {
            CloseUI(null);
            return;
        }
        Talent = talent;
        Refresh();
    }

    public void Refresh()
    {
        RefreshDisplayPanel();
        CreateAugmentEntries();
        RefreshPurchasePanel();
    }

    public void CloseUI(CombatantSaveData? newRecord)
    {
        var onClose = m_onClose;
        m_onClose = null;
        onClose?.Invoke(newRecord);
        UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnPurchaseButtonClicked()
    {
        if (HeroPurchases.CanImprove(Combatant, nameof(PlayerDataManager.BuyTalent)))
            DoBuyTalent();
    }

    [FromLayout]
    public void OnCloseButtonClicked() => CloseUI(null);

    public void DoBuyTalent() => PlayerDataManager.Instance.BuyTalent(
        Combatant.InventoryID, m_treeTemplate.TID, m_nodeIndex, _ => OnBought(), new AlwaysReloadNetworkErrorHandler(DoBuyTalent));

    protected virtual void RefreshDisplayPanel()
    {
        m_nameText.SetText(Talent.Appearance?.Name);
        m_descText.SetWords(() => EffectGlossary.WithExplanations(Talent.Appearance?.Desc.Text));
        var isStat = Talent.m_talentBehavior is StatTalentComponent;
        if (!isStat)
            m_tierNumText.SetMadlibArgs("AMT", Talent.GetTalentTierNumber(Session.GameSettings));

        ReleaseNodeEntry();
        m_nodeEntry = GameObjectPool.GetFromPool<TalentTreeNodeEntry>(
            isStat
                ? MORVUISettings.Instance.GetTalentTreeNodeForStatScaled(m_treeTemplate.TID)
                : MORVUISettings.Instance.GetTalentTreeNodeForTalentScaled(m_treeTemplate.TID),
            m_entryAnchor);
        if (m_nodeEntry is not { } entry)
            return;
        entry.Owner.IsActive = true;
        entry.ObjectTransform.FullReset(resetAnchor: true);
        entry.Initialize(m_talentNode, onClicked: null, MORVConsts.INVALID_INDEX, pathAnimators: null);
        entry.SetAsActiveNode();
    }

    /// <returns>Why the hero can't buy the talent, or <see cref="None"/> if it can.</returns>
    protected virtual PlayerDataResponseStatus RefreshPurchasePanel()
    {
        var texts = Session.LocSettings;
        var status = InventoryHelpers.CanBuyTalent(Session, Combatant, m_treeTemplate, m_talentNode, m_nodeIndex);
        m_cantPurchaseTooltip.Madlibs.AddArg("AMT", Talent.GetTalentTierNumber(Session.GameSettings));
        m_cantPurchaseTooltip.Text = status switch
        {
            InvalidTalentIndex => texts.TalentNodeLocked,
            TalentFailedCombatantRankRequirement => texts.FailedTalentRankRequirement,
            FailedTierTalentLimitRequirement => texts.TalentTierLimit,
            FailedNumTalentTreeLimitRequirement => null,
            _ => texts.NotEnoughResources,
        };

        m_requirementsPanel.IsActive = status != TalentAlreadyOwned;
        m_ownedAnchor.IsActive = status == TalentAlreadyOwned;
        m_purchaseButton.IsActive = status == None;
        m_cantPurchaseButton.IsActive = status is not (None or TalentFailedCombatantRankRequirement
            or FailedNumTalentTreeLimitRequirement or TalentAlreadyOwned);

        m_increaseRankText.Owner.IsActive = status == TalentFailedCombatantRankRequirement;
        m_increaseRankText.SetMadlibArgs("REQ", m_talentNode.m_rankRequired + 1, refresh: false);
        m_increaseRankText.SetMadlibArgs("CUR", Combatant.Progress.HeroRankDisplay);
        m_treeLockedText.Owner.IsActive = status == FailedNumTalentTreeLimitRequirement;
        m_treeLockedText.SetText(texts.TalentTreeLocked);

        m_firstPurchaseText.Owner.IsActive = status == None && m_nodeIndex == 0;
        m_firstPurchaseText.SetText("LINING_FIRST_STITCH", MadlibBlock
            .With("CUR", Combatant.Talents.Select(talent => talent.m_talentTreeTID).Distinct().Count(tree => tree != tid.NULL))
            .AddArg("MAX", Session.GameSettings.MaxNumTalentTreesSelected).AddArg("NAME", m_treeTemplate.Appearance?.Name));

        if (status != TalentAlreadyOwned)
            RefreshCosts();
        return status;
    }

    protected override void OnDeactivated()
    {
        m_augmentsAnchor.ClearEntries();
        ReleaseNodeEntry();
    }

    private void ReleaseNodeEntry()
    {
        GameObjectPool.ReleaseToPool(m_nodeEntry);
        m_nodeEntry = null;
    }

    private void CreateAugmentEntries()
    {
        List<int> augmentTIDs = Talent.m_hideAugmentsInInspector ? [] : [.. Talent.GetAffectedAugments()];
        m_augmentsPanel.IsActive = augmentTIDs.Count > 0;
        m_augmentsAnchor.ClearEntries();
        foreach (var augmentTID in augmentTIDs)
        {
            if (Session.Loader.LoadAsset<AugmentTemplate>(augmentTID) is { } augment)
                m_augmentsAnchor.AddEntry<AugmentEntry>(m_augmentEntryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));
        }
    }

    private void RefreshCosts()
    {
        // Unused visuals are hidden: the screen is reused, so they would still show the cost of another talent.
        foreach (var (index, visual) in m_tierPointVisuals.Index())
        {
            var cost = m_talentNode.Costs.ElementAtOrDefault(index);
            visual.Owner.IsActive = cost is { Amount: > 0 } && !string.IsNullOrEmpty(cost.ID);
            if (visual.Owner.IsActive)
                visual.Initialize(Combatant, cost!, isCost: true);
        }
    }

    private void OnBought()
    {
        AudioManager.PlaySound(Talent.GetTalentTierNumber(Session.GameSettings) > 0 ? "star" : "upgrade");
        CloseUI(Session.GetCombatantSaveData(Combatant.InventoryID));
    }

    [FromLayout]
    private void OnCantPurchaseButtonClicked() => m_cantPurchaseTooltip.ShowTooltip();
}
