using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Shared;

public static partial class InventoryHelpers
{
    /// <summary>Used for the state of a node's button, and for the service's decision.</summary>
    public static PlayerDataResponseStatus CanBuyTalent(
        GameSession session, CombatantSaveData combatant, TalentTreeTemplate? treeTemplate,
        TalentTreeTemplate.TalentGraphNode treeNode, int nodeIndex)
    {
        if (session.Loader.LoadAsset<TalentTemplate>(treeNode.m_talentTID) is not { } talent)
            return InvalidTalentTemplate;
        if (treeTemplate is null)
            return InvalidTalentTreeTemplate;
        if (combatant.Talents.Contains(new TalentSaveData(treeTemplate.TID, nodeIndex)))
            return TalentAlreadyOwned;
        if (!combatant.CanPurchaseTalentFromTree(session.GameSettings, treeTemplate.TID))
            return FailedNumTalentTreeLimitRequirement;
        if (!treeTemplate.IsLeafNode(combatant, nodeIndex))
            return InvalidTalentIndex;
        if (combatant.Progress.m_stars < treeNode.m_rankRequired)
            return TalentFailedCombatantRankRequirement;

        if (talent.GetTier(session) is { } tier
            && combatant.Talents.Count(owned => owned.GetTemplate(session.Loader)?.GetTier(session) == tier) is > 0 and int count
            && count >= tier.m_tierTalentLimit)
        {
            return FailedTierTalentLimitRequirement;
        }

        bool CanPay(IGrouping<string, int> cost) => session.ItemFactory.GetCreator(cost.Key) switch
        {
            MORVCurrencyCreator => session.CanSpendAmount(cost.Key, cost.Sum()),
            TalentPointCreator points => combatant.CanSpendTalentTierPoints(points.GetTier(session.Loader), cost.Sum()),
            _ => true,
        };
        return treeNode.Costs.Where(cost => cost.Amount > 0).GroupBy(cost => cost.ID, cost => cost.Amount).All(CanPay)
            ? None
            : CantAfford;
    }
}
