namespace MORV.Shared;

/// <summary>The service's side of a summon.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>Nothing changes on a refusal.</summary>
    public PlayerDataResponseStatus Summon(SummoningTemplate portal, int costRewardIndex, int costTypeIndex)
    {
        if (portal.CanSummon(Session, costRewardIndex, costTypeIndex) is not PlayerDataResponseStatus.None and var refusal)
            return refusal;

        var (offer, saved) = (portal.m_costRewardsSet[costRewardIndex], Session.SummoningSaveData);
        this.Charge(offer.GetCosts(costTypeIndex)!, AccountingHelpers.STORE_PURCHASE);

        var before = Answer.CurrencyMods?.Mods?.Count ?? 0;
        this.Grant(offer.GetRewards(saved.GetSummonCount(portal.TID)), AccountingHelpers.SUMMONING_REWARD);
        if (saved.RaisePity(portal, offer.m_pityMeterIncrement))
            this.Grant([portal.m_pityMeterReward!], AccountingHelpers.SUMMONING_PITY_REWARD);
        saved.AddSummon(new()
        {
            m_summoningTID = portal.TID,
            m_summoningTime = Session.UtcNow,
            m_currencyMods = [.. Answer.CurrencyMods?.Mods?.Skip(before) ?? []],
        });
        Answer.SummoningSaveData = saved;

        // Whoever has enough shards now stands up. No other hero may be in this answer: the screen shows each as new.
        foreach (var hero in Session.Combatants.Where(hero => !hero.m_unlocked).ToList())
            BuyUnlock(hero);
        return PlayerDataResponseStatus.None;
    }
}
