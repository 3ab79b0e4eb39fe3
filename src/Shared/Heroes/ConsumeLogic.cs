namespace MORV.Shared;

/// <summary>Determines when a currency can be consumed, and what that does.</summary>
public class ConsumeLogic : PolymorphicObject
{
    public virtual PlayerDataResponseStatus CanConsume(EventParticipant? participant, CurrencyTemplate? currencyTemplate)
    {
        if (string.IsNullOrEmpty(currencyTemplate?.ProductID))
            return PlayerDataResponseStatus.InvalidCurrency;
        if (currencyTemplate.ConsumeCost < 1)
            return PlayerDataResponseStatus.InvalidConsumeCost;
        if (participant?.Session is not { } session)
            return PlayerDataResponseStatus.NoGameSession;
        return session.CanSpendAmount(currencyTemplate.ProductID, currencyTemplate.ConsumeCost)
            ? PlayerDataResponseStatus.None
            : PlayerDataResponseStatus.CantAfford;
    }

    /// <summary>Whether the currency has reached its limit of uses, so that having more of it wouldn't help.</summary>
    public virtual bool IsUsedUp(GameSession session, CurrencyTemplate currencyTemplate) => false;

    /// <summary>Called by the service after it has charged the cost.</summary>
    /// <param name="heroes">The affected heroes, as records that will be sent to the game.</param>
    public virtual void Consume(
        EventParticipant participant, CurrencyTemplate currencyTemplate, IEnumerable<CombatantSaveData> heroes) { }
}

/// <summary>Heals the wounded heroes of the team, but doesn't revive the dead.</summary>
public sealed class HealHeroesConsumeLogic : ConsumeLogic
{
    /// <summary>The fraction of full health that is restored.</summary>
    public float m_healPerc;

    /// <summary>How many times it can be used in a single run of the tower; 0 for no limit.</summary>
    public int m_maxUses;

    public override PlayerDataResponseStatus CanConsume(EventParticipant? participant, CurrencyTemplate? currencyTemplate)
    {
        if (base.CanConsume(participant, currencyTemplate) is not PlayerDataResponseStatus.None and var refusal)
            return refusal;
        return IsUsedUp(participant!.Session!, currencyTemplate!)
            ? PlayerDataResponseStatus.ConsumeUsageExhausted
            : PlayerDataResponseStatus.None;
    }

    public override bool IsUsedUp(GameSession session, CurrencyTemplate currencyTemplate) =>
        m_maxUses > 0 && session.BoardSaveData.GetConsumableUseCount(currencyTemplate.ProductID) >= m_maxUses;

    public override void Consume(
        EventParticipant participant, CurrencyTemplate currencyTemplate, IEnumerable<CombatantSaveData> heroes)
    {
        foreach (var hero in heroes.Where(hero => hero.m_remainingHealthPerc > 0))
            hero.m_remainingHealthPerc = hero.m_remainingHealthPerc + m_healPerc is < 1 and var healed
                ? healed
                : CombatantSaveData.FULL_HEALTH;
    }
}
