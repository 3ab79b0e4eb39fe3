namespace MORV.Shared;

/// <summary>A few wares for sale. The service rolls what each ware is when the card is drawn.</summary>
[CreateETLObjectType("merchantcard")]
public sealed class MerchantCardTemplate : CardTemplate
{
    [ReorderableListField] public List<MerchantWare> m_merchantWares = [];

    /// <summary>Two wares may be rolled as the same thing.</summary>
    public bool m_allowDuplicates = true;

    [TemplateIDField] public int m_overrideUITID;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentMerchantAction(this);

    public sealed class MerchantWare
    {
        /// <summary>For a loot box, what it gives is on sale.</summary>
        public SKUAmount? m_sku;

        public MerchantWareCostCalculator? m_costCalculator;

        /// <returns>Null: not for sale.</returns>
        public CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) =>
            m_costCalculator?.CalculateCost(session, rolledSKU);
    }
}

/// <summary>Puts a price on a ware.</summary>
public abstract class MerchantWareCostCalculator : PolymorphicObject
{
    public abstract CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU);
}

public sealed class MerchantWareCostCalculatorFixed : MerchantWareCostCalculator
{
    public CurrencyAmount? m_cost;

    public override CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) => m_cost;
}

/// <summary>A hero for hire costs by level and rank.</summary>
public sealed class MerchantWareCostCalculatorMercenary : MerchantWareCostCalculator
{
    public override CurrencyAmount? CalculateCost(GameSession session, RolledSKUSaveData rolledSKU) =>
        rolledSKU is SKURolledCombatantSaveData { Combatant.Progress: var progress }
            ? session.MercenarySettings.CalculateCost(progress.m_level, progress.HeroRank)
            : null;
}
