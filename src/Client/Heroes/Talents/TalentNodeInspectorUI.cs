using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>The tag of the chosen talent: what it does, what it takes, and the button that sews it in or the reason why not.</summary>
public sealed class TalentNodeInspectorUI : Component
{
    [TemplateIDField] private readonly int m_augmentEntryTID;
    private readonly TalentTreeNodeEntry m_nodeEntry = null!;
    private readonly Label m_nameText = null!, m_tierNumText = null!, m_descText = null!, m_statText = null!, m_noteText = null!;
    private readonly EntryListElement m_augmentsAnchor = null!;
    private readonly SceneObject m_requirementsPanel = null!, m_ownedAnchor = null!;
    private readonly List<TalentPointTierVisual> m_costVisuals = [];
    private readonly ButtonObjects m_purchaseButton = null!;

    private TalentNode? m_node;
    private CombatantSaveData? m_combatant;

    public void Initialize(TalentNode node, CombatantSaveData hero)
    {
        (m_node, m_combatant) = (node, hero);
        var status = node.StatusFor(hero);
        m_nodeEntry.Initialize(node, null);
        m_nodeEntry.Show(status, isChosen: false);
        RefreshDisplayPanel(node.Talent);
        RefreshStatDisplay(node.Talent, hero, status);
        RefreshPurchasePanel(node, hero, status);
    }

    protected override void OnCreated() => m_purchaseButton.Initialize(interactable: DoBuyTalent, nonInteractable: OnPurchaseRefused);

    private void RefreshDisplayPanel(TalentTemplate talent)
    {
        var tier = talent.GetTier(Session);
        m_nameText.SetText(talent.Appearance?.Name);
        m_descText.SetText(talent.Appearance?.Desc);
        m_tierNumText.SetText(tier is null ? "LINING_SMALL_TALENT" : "LINING_GREAT_TALENT", MadlibBlock.With("NAME", tier?.DisplayName));

        m_augmentsAnchor.ClearEntries();
        foreach (int augmentTID in talent.m_hideAugmentsInInspector ? [] : talent.GetAffectedAugments())
        {
            if (Session.Loader.LoadAsset<AugmentTemplate>(augmentTID) is { } augment)
                m_augmentsAnchor.AddEntry<AugmentEntry>(m_augmentEntryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));
        }
    }

    /// <summary>The stat that it raises, before and after.</summary>
    private void RefreshStatDisplay(TalentTemplate talent, CombatantSaveData hero, PlayerDataResponseStatus status)
    {
        List<StatModification> mods = [];
        talent.GetStatMods(mods, null, null, StatModification.Source.Talent);
        mods.RemoveAll(mod => mod.StatTID == Session.CombatSettings.m_powerRatingStatTID);
        m_statText.Owner.IsActive = mods.Count > 0 && status != TalentAlreadyOwned;
        if (!m_statText.Owner.IsActive)
            return;

        var stat = Session.Loader.Require<StatTemplate>(mods[0].StatTID);
        var fighter = CombatantInstance.CreateUICombatant(Session, hero, inventory: Session.ItemSaveDatas)!;
        float now = fighter.StatsContainer!.GetStatValue(stat.TID);
        m_statText.SetText(
            "LINING_STAT_RISES",
            MadlibBlock.With("CUR", StatEntry.Write(stat, now)).AddArg("AMT", StatEntry.Write(stat, now + mods[0].Modification)));
    }

    private void RefreshPurchasePanel(TalentNode node, CombatantSaveData hero, PlayerDataResponseStatus status)
    {
        (m_ownedAnchor.IsActive, m_requirementsPanel.IsActive) = (status == TalentAlreadyOwned, status != TalentAlreadyOwned);
        m_purchaseButton.SetInteractable(status == None);

        var costs = node.Node.m_costs.FindAll(cost => cost.Amount > 0);
        foreach (var (index, visual) in m_costVisuals.Index())
        {
            visual.Owner.IsActive = index < costs.Count;
            if (index < costs.Count)
                visual.Initialize(hero, costs[index], isCost: true);
        }

        int treesAllowed = Session.GameSettings.m_maxNumTalentTreesSelected;
        var (note, current, limit) = status switch
        {
            None when node.Index == 0 =>
                ("LINING_FIRST_STITCH", hero.Talents.DistinctBy(owned => owned.m_talentTreeTID).Count() + 1, treesAllowed),
            None => ("", 0, 0),
            InvalidTalentIndex => ("LINING_OUT_OF_REACH", 0, 0),
            TalentFailedCombatantRankRequirement => ("LINING_NEEDS_STARS", hero.Progress.HeroRankDisplay, node.Node.m_rankRequired + 1),
            FailedTierTalentLimitRequirement => ("LINING_TIER_FULL", 0, node.Talent.GetTier(Session)!.m_tierTalentLimit),
            FailedNumTalentTreeLimitRequirement => ("LINING_TREES_FULL", 0, treesAllowed),
            _ => ("LINING_NEEDS_THREAD", 0, 0),
        };
        m_noteText.SetText(note, MadlibBlock.With("CUR", current).AddArg("MAX", limit));
        m_noteText.Color = Theme.Color(status == None ? "inkSoft" : "danger");
    }

    private void OnPurchaseRefused()
    {
        if (m_node!.StatusFor(m_combatant!) == CantAfford)
            PurchaseTalentPointsUI.OpenUI(m_combatant!);
    }

    private void DoBuyTalent() => PlayerDataManager.Instance.BuyTalent(
        m_combatant!.InventoryID, m_node!.Tree.TID, m_node.Index,
        _ => AudioManager.PlaySound(m_node.TierNumber > 0 ? "star" : "upgrade"),
        new AlwaysReloadNetworkErrorHandler(DoBuyTalent));
}
