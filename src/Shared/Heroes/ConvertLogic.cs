namespace MORV.Shared;

/// <summary>Determines how much of a currency is kept before the rest is converted into another.</summary>
public abstract class ConvertLogic : PolymorphicObject
{
    public abstract int GetConversionLimit(GameSession session, CurrencyTemplate currencyTemplate);
}

/// <summary>Keeps as much of a hero's currency as can still be spent on that hero.</summary>
public abstract class HeroConvertLogic : ConvertLogic
{
    public sealed override int GetConversionLimit(GameSession session, CurrencyTemplate currencyTemplate)
    {
        var heroTID = currencyTemplate.AssociatedCombatant;
        if (session.Loader.LoadAsset<CombatantTemplate>(heroTID) is not { } template
            || session.GetCombatantSaveDataByTID(heroTID) is not { } hero)
            return 0;
        return GetOpenCosts(session, template, hero)
            .SelectMany(cost => cost?.ResolveCosts(template.m_associatedCurrency) ?? [])
            .Where(cost => cost.ID == currencyTemplate.ProductID)
            .Sum(cost => cost.Amount);
    }

    protected abstract IEnumerable<BasicProgressionCost?> GetOpenCosts(
        GameSession session, CombatantTemplate template, CombatantSaveData hero);
}

/// <summary>Keeps the shards that are needed to unlock the hero and to buy its missing ranks and passive talents.</summary>
public sealed class ShardConvertLogic : HeroConvertLogic
{
    protected override IEnumerable<BasicProgressionCost?> GetOpenCosts(
        GameSession session, CombatantTemplate template, CombatantSaveData hero) =>
    [
        hero.m_unlocked ? null : template.GetUnlockCost(session.Loader),
        .. from skill in Enumerable.Range(0, MORVConsts.MAX_NUM_SKILLS)
           from slot in Enumerable.Range(0, HeroRankFlags_Extensions.SLOTS_PER_SKILL)
           select ProgressionHelpers.GetHeroRankProgressionCost(
               hero.Progress, skill, slot, template.m_progressionMappingTID, session),
        template.GetPassiveUnlockCost(hero.Progress),
    ];
}

/// <summary>For a currency that can only buy the passive talents of one hero.</summary>
public sealed class PassiveCurrencyConvertLogic : HeroConvertLogic
{
    protected override IEnumerable<BasicProgressionCost?> GetOpenCosts(
        GameSession session, CombatantTemplate template, CombatantSaveData hero) =>
        [template.GetPassiveUnlockCost(hero.Progress)];
}
