namespace MORV.Client;

/// <summary>A complete talent tree, drawn as a piece of cloth. Its layout defines where each node sits and how the seams run between them.</summary>
public sealed class TalentTreeEntry : Component
{
    [FromLayout] private readonly List<TalentTreeNodeAnchor> m_treeNodeAnchors = [];

    /// <summary>The seam that leads to the first node.</summary>
    [FromLayout] private readonly Animator m_rootPathAnimator = null!;

    [FromLayout, TemplateIDField(typeof(TalentTreeTemplate))] private readonly int m_treeTemplateTID;

    [FromLayout] private readonly Label? m_name;

    private readonly List<TalentTreeNodeEntry> m_nodeEntries = [];
    private CombatantSaveData? m_combatant;

    public TalentTreeTemplate? TreeTemplate => Session.Loader.LoadAsset<TalentTreeTemplate>(m_treeTemplateTID);

    public void Initialize(CombatantSaveData hero)
    {
        if (TreeTemplate is not { } tree)
            return;
        m_combatant = hero;
        Owner.Name = tree.name;
        m_name.SetText(tree.Appearance?.Name);
        ReleaseNodeEntries();
        CreateNodeEntries(tree);
    }

    public void Refresh()
    {
        RefreshNodeStates();
        RefreshRootState();
    }

    /// <param name="hero">The hero's record after a purchase. Null if nothing was bought.</param>
    public void RefreshCombatant(CombatantSaveData? hero)
    {
        if (hero is null)
            return;
        m_combatant = hero;
        Refresh();
    }

    /// <summary>Opens the inspector with the hero's current record, which changes when the player buys talent points next to the tree.</summary>
    public void OnNodeEntryClicked(int nodeIndex) => TalentNodeInspectorUI.OpenUI(
        TreeTemplate, nodeIndex, Session.GetCombatantSaveData(m_combatant?.InventoryID), RefreshCombatant);

    protected override void OnDeactivated() => ReleaseNodeEntries();

    private void ReleaseNodeEntries() => GameObjectPool.ReleaseAllToPool(m_nodeEntries);

    private void CreateNodeEntries(TalentTreeTemplate tree)
    {
        // All seams are reset here, because after a talent reset nothing else would do it.
        foreach (var seam in m_treeNodeAnchors.SelectMany(anchor => anchor.PathAnimators).Append(m_rootPathAnimator))
        {
            seam.SetBool(TalentTreeNodeEntry.ACTIVE_BOOL, false);
            seam.SetBool(TalentTreeNodeEntry.LOCKED_BOOL, true);
        }

        foreach (var anchor in m_treeNodeAnchors)
        {
            if (tree.GetNode(anchor.NodeIndex) is not { } node
                || Session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID) is not { m_talentBehavior: { } behavior })
                continue;

            var entryTID = behavior is StatTalentComponent
                ? MORVUISettings.Instance.GetTalentTreeNodeForStatScaled(tree.TID)
                : MORVUISettings.Instance.GetTalentTreeNodeForTalentScaled(tree.TID);
            if (GameObjectPool.GetFromPool<TalentTreeNodeEntry>(entryTID, anchor.NodeEntryAnchor) is not { } entry)
                continue;

            m_nodeEntries.Add(entry);
            entry.ObjectTransform.FullReset(resetAnchor: true);
            entry.Initialize(node, OnNodeEntryClicked, anchor.NodeIndex, anchor.PathAnimators);
            entry.Owner.IsActive = true;
        }
        Refresh();
    }

    private TalentTreeNodeEntry? EntryOf(int nodeIndex) => m_nodeEntries.Find(entry => entry.NodeIndex == nodeIndex);

    private void RefreshNodeStates()
    {
        if (TreeTemplate is not { } tree || m_combatant is not { } hero)
            return;

        List<int> owned = [];
        var next = tree.FindGraphLeafIndices(hero, owned);
        foreach (var index in owned)
        {
            EntryOf(index)?.SetAsActiveNode();
            foreach (var previous in tree.FindPreviousNodeIndices(index))
                EntryOf(previous)?.SetEdgeAsActive(tree.GetEdgeIndex(previous, index));
        }

        foreach (var index in next)
        {
            var isFull = InventoryHelpers.CanBuyTalent(Session, hero, tree, tree.GetNode(index)!, index)
                == PlayerDataResponseStatus.FailedTierTalentLimitRequirement;
            EntryOf(index)?.SetAsLeafNode(!isFull);
            foreach (var previous in isFull ? tree.FindPreviousNodeIndices(index) : [])
                EntryOf(previous)?.SetEdgeAsLocked(tree.GetEdgeIndex(previous, index));
        }
    }

    private void RefreshRootState()
    {
        if (TreeTemplate is not { } tree || m_combatant is not { } hero)
            return;

        if (!hero.CanPurchaseTalentFromTree(Session.GameSettings, tree.TID))
        {
            EntryOf(0)?.SetAsLeafNode(false);
            return;
        }
        m_rootPathAnimator.SetBool(TalentTreeNodeEntry.LOCKED_BOOL, false);
        if (hero.Talents.Any(talent => talent.m_talentTreeTID == tree.TID && talent.m_nodeIndex == 0))
            m_rootPathAnimator.SetBool(TalentTreeNodeEntry.ACTIVE_BOOL, true);
    }
}
