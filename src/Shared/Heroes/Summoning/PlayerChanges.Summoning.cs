namespace MORV.Shared;

/// <summary>Performs summons on the service.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>Buys one of the portal's offers. If the call is refused, nothing changes.</summary>
    public PlayerDataResponseStatus Summon(SummoningTemplate portal, int costRewardIndex, int costTypeIndex)
    {
        if (portal.CanSummon(Session, costRewardIndex, costTypeIndex) is not PlayerDataResponseStatus.None and var refusal)
            return refusal;

        var offer = portal.CostRewardsSet[costRewardIndex];
        var saved = Session.SummoningSaveData;
        this.Charge(offer.GetCosts(costTypeIndex)!, AccountingHelpers.SUMMONING_REWARD);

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

        // Unlock heroes who have enough shards now. The response must not contain any other heroes, because the screen shows all of them as new.
        foreach (var hero in Session.Combatants.Where(hero => !hero.m_unlocked).ToList())
            BuyUnlock(hero);
        return PlayerDataResponseStatus.None;
    }
}
