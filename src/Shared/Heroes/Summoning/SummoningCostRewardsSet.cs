namespace MORV.Shared;

/// <summary>An offer of a portal, such as one or ten summons, with its payment options.</summary>
public sealed class SummoningCostRewardsSet : AutoPropertyBase
{
    private readonly List<SummoningCosts> m_costTypes = [];
    public List<SKUAmount> m_rewards = [];
    public List<OverrideRewards> m_overrideRewards = [];
    public int m_pityMeterIncrement;

    public IReadOnlyList<SummoningCosts> CostTypes => m_costTypes;

    public IReadOnlyList<CurrencyAmount>? GetCosts(int costTypeIndex) => m_costTypes.ElementAtOrDefault(costTypeIndex)?.m_costs;

    /// <param name="count">How many summons the player has already made at this portal.</param>
    public IReadOnlyList<SKUAmount> GetRewards(int count) =>
        m_overrideRewards.Find(row => row.m_count == count)?.m_rewards ?? m_rewards;

    /// <summary>Fixed rewards for a particular summon. The first one has the count 0.</summary>
    public sealed class OverrideRewards : AutoPropertyBase
    {
        public int m_count;
        public List<SKUAmount> m_rewards = [];
    }
}

/// <summary>A payment option. All of its costs are charged.</summary>
public sealed class SummoningCosts : AutoPropertyBase
{
    public List<CurrencyAmount> m_costs = [];
}
