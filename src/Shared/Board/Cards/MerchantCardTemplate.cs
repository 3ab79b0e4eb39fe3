namespace MORV.Shared;

/// <summary>A merchant with several wares. The service rolls what each ware is when the card is drawn.</summary>
[CreateETLObjectType("merchantcard")]
public sealed class MerchantCardTemplate : CardTemplate
{
    [ReorderableListField] private readonly List<MerchantWare> m_merchantWares = [];

    /// <summary>Whether two wares can turn out to be the same.</summary>
    private readonly bool m_allowDuplicates = true;

    [TemplateIDField] private readonly int m_overrideUITID;

    public IReadOnlyList<MerchantWare> Wares => m_merchantWares;
    public bool AllowDuplicates => m_allowDuplicates;
    public int OverrideUITID => m_overrideUITID;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentMerchantAction(this);

    public sealed class MerchantWare : AutoPropertyBase
    {
        /// <summary>The ware. If this is a loot box, its content is sold.</summary>
        private readonly SKUAmount? m_sku;

        private readonly MerchantWareCostCalculator? m_costCalculator;

        public SKUAmount? SKU => m_sku;
        public MerchantWareCostCalculator? CostCalculator => m_costCalculator;

        /// <returns>Null if the ware isn't for sale.</returns>
        public CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) =>
            m_costCalculator?.CalculateCost(session, rolledSKU);
    }
}

/// <summary>Calculates the price of a ware.</summary>
public abstract class MerchantWareCostCalculator : PolymorphicObject
{
    public abstract CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU);
}

public sealed class MerchantWareCostCalculatorFixed : MerchantWareCostCalculator
{
    public CurrencyAmount? m_cost;

    public override CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) => m_cost;
}

/// <summary>The price of a mercenary, which depends on level and rank.</summary>
public sealed class MerchantWareCostCalculatorMercenary : MerchantWareCostCalculator
{
    public override CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) =>
        rolledSKU is SKURolledCombatantSaveData { Combatant.Progress: var progress }
            ? session.MercenarySettings.CalculateCost(progress.m_level, progress.HeroRank)
            : null;
}
