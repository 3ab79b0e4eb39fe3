namespace MORV.Shared;

public sealed partial class GameSettings
{
    public TalentPointTierDescriptor? GetTalentTierDescriptorForSKU(string sku, AssetLoader loader) =>
        m_talentTierDescriptorTIDs.Select(loader.LoadAsset<TalentPointTierDescriptor>).FirstOrDefault(
            tier => tier?.ProductID == sku);

    /// <summary>
    /// Returns how many points of a kind a single hero can spend. This is calculated from the first tree, because all trees are alike.
    /// Ordinary nodes count once for each tree that a hero can have, and the first talent of each tier as often as the tier allows.
    /// </summary>
    public int GetTalentPointMaximum(string? skuID, GameSession session)
    {
        var total = 0;
        HashSet<TalentPointTierDescriptor> counted = [];
        foreach (var node in session.Loader.LoadAsset<TalentTreeTemplate>(m_talentTreeTIDs.FirstOrDefault())?.m_graph ?? [])
        {
            if (node.Costs.Count == 0 || session.Loader.LoadAsset<TalentTemplate>(node.m_talentTID) is not { } talent)
                continue;
            var times = talent.GetTier(session) is not { } tier
                ? m_maxNumTalentTreesSelected
                : counted.Add(tier) ? tier.m_tierTalentLimit : 0;
            total += times * node.Costs.Where(cost => cost.ID == skuID).Sum(cost => cost.Amount);
        }
        return total;
    }
}
