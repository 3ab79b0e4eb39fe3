using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Sells talents and talent points, and resets a hero's talents.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class TalentCalls(Call call)
{
    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage BuyTalent(BuyTalentRequestMessage asked)
    {
        var hero = call.OwnHero(asked.CombatantInvID);
        var (tree, node) = FindNode(Session, asked);
        Refusal.IfError(InventoryHelpers.CanBuyTalent(Session, hero, tree, node, asked.NodeIndex));

        var costs = node.m_costs.FindAll(cost => cost.Amount > 0);
        Refusal.IfError(call.Changes.Charge(costs.FindAll(cost => HeroTierOf(cost.ID) is null), AccountingHelpers.TALENT_PURCHASE));
        foreach (var cost in costs)
        {
            if (HeroTierOf(cost.ID) is { } tier)
                hero.AddTalentPoints(tier.m_tierIndex, -cost.Amount);
        }
        hero.m_talents.Add(new(tree.TID, asked.NodeIndex, costs));
        call.Changes.Update(hero, AccountingHelpers.TALENT_PURCHASE);
        return new();
    }

    /// <summary>Refunds talent points to wherever they were taken from. Other currencies aren't refunded.</summary>
    public InventoryModifyingResponseMessage ResetTalents(ResetTalentsRequestMessage asked)
    {
        var hero = call.OwnHero(asked.CombatantInvID);
        Refusal.Unless(hero.Talents.Count > 0, InvalidRequest);
        if (Session.GameSettings.TalentsResetCost is { } price)
            Refusal.IfError(call.Changes.Charge([price], AccountingHelpers.TALENT_RESET));

        foreach (var paid in hero.Talents.SelectMany(talent => talent.m_costsPaid).GroupBy(cost => cost.ID, cost => cost.Amount))
        {
            if (HeroTierOf(paid.Key) is { } tier)
                hero.AddTalentPoints(tier.m_tierIndex, paid.Sum());
            else if (Session.GameSettings.GetTalentTierDescriptorForSKU(paid.Key, Session.Loader) is not null)
                call.Changes.Grant([new SKUAmount(paid.Key, paid.Sum())], AccountingHelpers.TALENT_RESET);
        }
        hero.m_talents.Clear();
        call.Changes.Update(hero, AccountingHelpers.TALENT_RESET);
        return new();
    }

    public InventoryModifyingResponseMessage BuyTalentPoints(BuyTalentPointsRequestMessage asked)
    {
        const string SOURCE = AccountingHelpers.PURCHASE_TALENT_POINTS;
        var hero = call.OwnHero(asked.CombatantInvID);
        var tier = Session.Loader.LoadAsset<TalentPointTierDescriptor>(asked.TalentPointTierTID)
            ?? throw new Refusal(InvalidTalentPointTier);
        var needed = tier.GetPointsNeeded(Session, hero);
        var price = tier.GetPurchaseCost(Session, needed) ?? throw new Refusal(InvalidPurchaseAllPointsNeededCost);
        Refusal.Unless(tier.CanPurchaseAllNeeded(Session) && needed > 0, InvalidRequest);
        Refusal.IfError(call.Changes.Charge([price], SOURCE));

        if (HeroTierOf(tier.ProductID) is null)
            call.Changes.Grant([new SKUAmount(tier.ProductID, needed)], SOURCE);
        else
            call.Changes.AddTalentPoints(hero, tier, needed, SOURCE);
        return new();
    }

    internal static (TalentTreeTemplate Tree, TalentTreeTemplate.TalentGraphNode Node) FindNode(
        GameSession session, BuyTalentRequestMessage asked)
    {
        Refusal.Unless(session.GameSettings.TalentTreeTIDs.Contains(asked.TalentTreeTID), InvalidTalentTreeTemplate);
        var tree = session.Loader.Require<TalentTreeTemplate>(asked.TalentTreeTID);
        return (tree, tree.GetNode(asked.NodeIndex) ?? throw new Refusal(InvalidTalentIndex));
    }

    /// <summary>Returns the tier of a hero's own talent points; null for any other SKU.</summary>
    private TalentPointTierDescriptor? HeroTierOf(string sku) =>
        Session.ItemFactory.GetCreator<TalentPointCreator>(sku)?.GetTemplate(Session.Loader);
}
