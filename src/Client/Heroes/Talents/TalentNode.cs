namespace MORV.Client;

/// <summary>One place in a talent tree.</summary>
public sealed record TalentNode(TalentTreeTemplate Tree, int Index)
{
    /// <summary>The nodes of all trees, tree by tree, each from its root.</summary>
    public static IEnumerable<TalentNode> All => GameManager.Session.GameSettings.m_talentTreeTIDs
        .Select(GameManager.Session.Loader.Require<TalentTreeTemplate>)
        .SelectMany(tree => Enumerable.Range(0, tree.NumNodes).Select(index => new TalentNode(tree, index)));

    public PlayerDataResponseStatus StatusFor(CombatantSaveData hero) =>
        InventoryHelpers.CanBuyTalent(GameManager.Session, hero, Tree, Tree.m_graph[Index], Index);
}
