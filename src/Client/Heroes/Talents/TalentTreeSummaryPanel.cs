namespace MORV.Client;

/// <summary>One of a hero's talent trees in short: the tier talents that the hero has, and the number of stat talents.</summary>
public sealed class TalentTreeSummaryPanel : Component
{
    [FromLayout, TemplateIDField(typeof(TalentTreeTemplate))] private readonly int m_talentTreeTemplateTID;
    [FromLayout] private readonly Label m_name = null!, m_numStatNodesText = null!;
    [FromLayout] private readonly EntryListElement m_nodeAnchor = null!;
    [FromLayout] private readonly SceneObject m_noTalentsOwnedObject = null!;

    /// <summary>The picture of the tree.</summary>
    [FromLayout] private readonly Image m_emblem = null!;

    /// <summary>Shown once the hero has begun the tree.</summary>
    [FromLayout] private readonly SceneObject m_unlockedAnchor = null!;

    /// <summary>Shown until the hero begins the tree.</summary>
    [FromLayout] private readonly SceneObject m_lockedAnchor = null!;

    /// <summary>Shown if the hero can't begin this tree, because it has already begun as many others as it may.</summary>
    [FromLayout] private readonly SceneObject m_lockObject = null!;

    [FromLayout] private readonly Label m_numTreesUnlockedText = null!;

    private CombatantSaveData? m_combatant;

    private TalentTreeTemplate? Tree => Session.Loader.LoadAsset<TalentTreeTemplate>(m_talentTreeTemplateTID);

    /// <summary>The hero's talents in this tree, in the order in which they were bought.</summary>
    private IEnumerable<(int NodeIndex, TalentTemplate Talent)> Owned =>
        from owned in m_combatant!.Talents
        where owned.m_talentTreeTID == m_talentTreeTemplateTID
        let talent = owned.GetTemplate(Session.Loader)
        where talent is not null
        select (owned.m_nodeIndex, talent);

    public void Initialize(CombatantSaveData? hero)
    {
        m_combatant = hero;
        if (hero is not null && Tree is not null)
            Refresh();
    }

    public void Refresh()
    {
        RefreshDisplay();
        CreateTalentEntries();
    }

    public void OnNodeEntryClicked(int nodeIndex) => TalentNodeInspectorUI.OpenUI(Tree, nodeIndex, m_combatant, onClose: null);

    protected override void OnDeactivated() => m_nodeAnchor.ClearEntries();

    private static bool IsStatNode(TalentTemplate talent) => talent.GetTalentTierNumber(Session.GameSettings) == 0;

    private void RefreshDisplay()
    {
        var statNodes = Owned.Count(owned => IsStatNode(owned.Talent));
        var isBegun = statNodes > 0;
        Owner.Name = $"{Tree!.name}Summary";
        m_name.SetText(Tree.Appearance?.Name);
        m_emblem.ApplySprite(Tree.Appearance?.SpriteTID ?? tid.NULL);
        m_unlockedAnchor.IsActive = isBegun;
        m_lockedAnchor.IsActive = !isBegun;

        var allStatNodes = Tree.m_graph.Select(node => Session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID))
            .Count(talent => talent is not null && IsStatNode(talent));
        m_numStatNodesText.SetMadlibArgs("CUR", statNodes, refresh: false);
        m_numStatNodesText.SetMadlibArgs("MAX", allStatNodes);

        var trees = m_combatant!.Talents.Select(talent => talent.m_talentTreeTID).Where(tree => tree != tid.NULL).Distinct().Count();
        var treesAllowed = Session.GameSettings.MaxNumTalentTreesSelected;
        m_numTreesUnlockedText.SetMadlibArgs("CUR", trees, refresh: false);
        m_numTreesUnlockedText.SetMadlibArgs("MAX", treesAllowed);
        var isLocked = !isBegun && trees >= treesAllowed;
        m_lockObject.IsActive = isLocked;

        var animator = Owner.Get<Animator>();
        UIUtils.SetBool(animator, TalentTreeNodeEntry.ACTIVE_BOOL, isBegun);
        UIUtils.SetBool(animator, TalentTreeNodeEntry.LOCKED_BOOL, isLocked);
    }

    private void CreateTalentEntries()
    {
        m_nodeAnchor.ClearEntries();
        foreach (var (nodeIndex, _) in Owned.Where(owned => !IsStatNode(owned.Talent)))
        {
            var entry = m_nodeAnchor.AddEntry<TalentTreeNodeEntry>(MORVUISettings.Instance.GetTalentTreeNodeForTalentFixed(m_talentTreeTemplateTID));
            entry?.Initialize(Tree!.GetNode(nodeIndex)!, OnNodeEntryClicked, nodeIndex, pathAnimators: null);
            entry?.SetAsActiveNode();
        }
        m_noTalentsOwnedObject.IsActive = m_nodeAnchor.EntryCount == 0;
    }
}
