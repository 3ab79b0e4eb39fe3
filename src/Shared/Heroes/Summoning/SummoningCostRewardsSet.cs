namespace MORV.Shared;

/// <summary>One offer of a portal, such as one summoning or ten, and the ways to pay for it.</summary>
public sealed class SummoningCostRewardsSet
{
    public List<SummoningCosts> m_costTypes = [];
    public List<SKUAmount> m_rewards = [];
    public List<OverrideRewards> m_overrideRewards = [];
    public int m_pityMeterIncrement;

    public IReadOnlyList<SummoningCosts> CostTypes => m_costTypes;

    public IReadOnlyList<CurrencyAmount>? GetCosts(int costTypeIndex) => m_costTypes.ElementAtOrDefault(costTypeIndex)?.m_costs;

    /// <param name="count">The summons already made at the portal.</param>
    public IReadOnlyList<SKUAmount> GetRewards(int count) =>
        m_overrideRewards.Find(row => row.m_count == count)?.m_rewards ?? m_rewards;

    /// <summary>Fixed rewards for the summon that follows so many others: 0 is the first.</summary>
    public sealed class OverrideRewards
    {
        public int m_count;
        public List<SKUAmount> m_rewards = [];
    }
}

/// <summary>One way to pay: all of its costs are taken.</summary>
public sealed class SummoningCosts
{
    public List<CurrencyAmount> m_costs = [];
}
