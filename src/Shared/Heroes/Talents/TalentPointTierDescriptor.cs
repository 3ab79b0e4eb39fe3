namespace MORV.Shared;

/// <summary>
/// A tier of talents and its points. The product id is the SKU of the points. Those of the first tier are a currency; all others belong to
/// individual heroes.
/// </summary>
[CreateETLObjectType("talentpointtierdescriptor")]
public sealed class TalentPointTierDescriptor : DescriptorTemplate
{
    public int m_tierIndex;

    /// <summary>How many talents of this tier a hero can have.</summary>
    public int m_tierTalentLimit;

    /// <summary>The price of all points that a hero can spend.</summary>
    public CurrencyAmount? m_purchaseAllNeededCost;

    [TemplateIDField(typeof(RequirementListTemplate))] public int m_purchaseAllNeededRequirementsTID;

    /// <summary>Returns the tier of the first SKU whose points belong to individual heroes.</summary>
    public static TalentPointTierDescriptor? GetTalentPointTier2Or3Descriptor(GameSession? session, IEnumerable<SKUAmount>? skus) =>
        skus?.Select(amount => session?.ItemFactory.GetCreator<TalentPointCreator>(amount.ID)?.GetTemplate(session.Loader))
            .FirstOrDefault(tier => tier is not null);

    public static bool IsCombatantTalentPointsMaxed(GameSession session, string combatantID, TalentPointTierDescriptor tier) =>
        session.GetCombatantSaveData(combatantID) is { IsMercenary: false } hero && tier.GetPointsNeeded(session, hero) == 0;

    public bool CanPurchaseAllNeeded(GameSession session) =>
        RequirementsHelper.TestRequirement(m_purchaseAllNeededRequirementsTID, new EventParticipant(session));

    /// <summary>
    /// Returns how many points the hero still needs for all talents of the tier. If the points are a currency, the player's balance counts
    /// as the hero's.
    /// </summary>
    public int GetPointsNeeded(GameSession session, CombatantSaveData hero)
    {
        var owned = (long)hero.GetTotalNumTalentPointsOwned(this) + (session.GetCurrencySaveData(ProductID)?.Balance ?? 0);
        return (int)Math.Max(session.GameSettings.GetTalentPointMaximum(ProductID, session) - owned, 0);
    }

    /// <summary>Returns the price of the needed points as a share of the full price, but at least 1, or null if the tier isn't for sale.</summary>
    public CurrencyAmount? GetPurchaseCost(GameSession session, int pointsNeeded)
    {
        if (m_purchaseAllNeededCost is not { } full)
            return null;
        var share = (float)pointsNeeded / Math.Max(session.GameSettings.GetTalentPointMaximum(ProductID, session), 1);
        return new CurrencyAmount(full.ID, (int)MathF.Ceiling(Math.Min(Math.Max(share * full.Amount, 1), full.Amount)));
    }
}
