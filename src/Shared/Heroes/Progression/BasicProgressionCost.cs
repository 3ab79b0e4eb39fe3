namespace MORV.Shared;

/// <summary>A step of progress: when it is reached, what it costs, and its rewards.</summary>
[DataSheetObject(AllFields = true)]
public class BasicProgressionCost : AutoPropertyBase
{
    /// <summary>The total experience needed to reach the step.</summary>
    public int m_xpRequired;

    private List<CurrencyAmount> m_additionalCosts = [];
    public List<SKUAmount> m_rewardPlayer = [];

    public BasicProgressionCost() { }

    public BasicProgressionCost(int xpRequired, IEnumerable<CurrencyAmount>? costs, IEnumerable<SKUAmount>? rewards = null)
    {
        m_xpRequired = xpRequired;
        m_additionalCosts = [.. costs ?? []];
        m_rewardPlayer = [.. rewards ?? []];
    }

    public IReadOnlyList<CurrencyAmount> AdditionalCosts => m_additionalCosts;
    public int CostCount => m_additionalCosts.Count;

    [PublicAPI]
    public CurrencyAmount? GetCostAtIndex(int index) => m_additionalCosts.ElementAtOrDefault(index);

    public CurrencyAmount? GetCurrencyAmount(string currencyID) => m_additionalCosts.Find(cost => cost?.ID == currencyID);

    /// <summary>Returns the actual costs, with placeholder currencies replaced by the shards of the hero and its class.</summary>
    /// <param name="ignoreCurrency">A currency to leave out, by its name in the table.</param>
    public IEnumerable<CurrencyAmount> ResolveCosts(string? ownShards, string? classShards = null, string? ignoreCurrency = null) =>
        m_additionalCosts.Where(cost => !string.IsNullOrEmpty(cost?.ID) && cost.ID != ignoreCurrency).Select(cost => cost.ID switch
        {
            AccountingHelpers.COMBATANT_SHARD_HOTSWAP_SKU when ownShards is not null => new(ownShards, cost.Amount),
            AccountingHelpers.GENERIC_SHARD_HOTSWAP_SKU when classShards is not null => new(classShards, cost.Amount),
            _ => cost,
        });

    /// <param name="xpValue">The buyer's experience, or null to skip this check.</param>
    /// <param name="insufficentCurrency">Called with the first currency that the player lacks, and its required amount.</param>
    public bool CanPurchase(
        GameSession? session,
        int? xpValue = null,
        string? ownShards = null,
        string? classShards = null,
        string? ignoreCurrency = null,
        Action<string, int>? insufficentCurrency = null)
    {
        if (session is null || (m_xpRequired > 0 && xpValue < m_xpRequired))
            return false;

        var lacking = ResolveCosts(ownShards, classShards, ignoreCurrency)
            .FirstOrDefault(cost => !session.CanSpendAmount(cost.ID, cost.Amount));
        if (lacking is not null)
            insufficentCurrency?.Invoke(lacking.ID, lacking.Amount);
        return lacking is null;
    }
}

/// <summary>The cost of a skill level.</summary>
[DataSheetObject(AllFields = true)]
public sealed class SkillProgressionCost : BasicProgressionCost
{
    /// <summary>How many of the skill's dice slots must have been bought.</summary>
    public int m_unlockedSlotsRequired;
}

/// <summary>The cost of an item level.</summary>
[DataSheetObject(AllFields = true)]
public sealed class UpgradeProgressionCost : BasicProgressionCost
{
    private readonly List<CurrencyAmount> m_sellRewards = [];

    public IReadOnlyList<CurrencyAmount> SellRewards => m_sellRewards;

    public CurrencyAmount? GetSellRewardAmount(string currencyID) => m_sellRewards.Find(reward => reward.ID == currencyID);
}

/// <summary>The requirements and rewards of a player level.</summary>
[DataSheetObject(AllFields = true)]
public sealed class PlayerProgressionCost : BasicProgressionCost
{
    private readonly List<CurrencyAmount> m_capacities = [];

    /// <summary>New features to list on the level-up screen.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_levelUpDescriptors = [];

    public IReadOnlyList<CurrencyAmount> Capacities => m_capacities;
    public IReadOnlyList<int> LevelUpDescriptors => m_levelUpDescriptors;

    public int GetCapacity(string currencyID) => m_capacities.Find(capacity => capacity.ID == currencyID)?.Amount ?? 0;
}
