namespace MORV.Client;

/// <summary>One place in a talent tree.</summary>
public sealed record TalentNode(TalentTreeTemplate Tree, int Index)
{
    public TalentTreeTemplate.TalentGraphNode Node => Tree.m_graph[Index];

    public TalentTemplate Talent => GameManager.Session.Loader.Require<TalentTemplate>(Node.m_talentTID);

    /// <summary>Counted from 1; 0 for a node that only raises a stat.</summary>
    public int TierNumber => Talent.GetTalentTierNumber(GameManager.Session.GameSettings);

    /// <summary>The nodes of all trees, each tree from its root on.</summary>
    public static IEnumerable<TalentNode> All => GameManager.Session.GameSettings.m_talentTreeTIDs
        .Select(GameManager.Session.Loader.Require<TalentTreeTemplate>).SelectMany(AllOf);

    public static IEnumerable<TalentNode> AllOf(TalentTreeTemplate tree) =>
        Enumerable.Range(0, tree.NumNodes).Select(index => new TalentNode(tree, index));

    public PlayerDataResponseStatus StatusFor(CombatantSaveData hero) =>
        InventoryHelpers.CanBuyTalent(GameManager.Session, hero, Tree, Node, Index);
}
