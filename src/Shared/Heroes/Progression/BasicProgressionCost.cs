namespace MORV.Shared;

/// <summary>One step of progress: when it begins, what it costs and what it brings.</summary>
[DataSheetObject(AllFields = true)]
public class BasicProgressionCost
{
    /// <summary>The total experience at which the step begins.</summary>
    public int m_xpRequired;

    public List<CurrencyAmount> m_additionalCosts = [];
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

    public CurrencyAmount? GetCostAtIndex(int index) => m_additionalCosts.ElementAtOrDefault(index);

    public CurrencyAmount? GetCurrencyAmount(string currencyID) => m_additionalCosts.Find(cost => cost.ID == currencyID);

    /// <summary>The costs in real currencies: the placeholders become the hero's own shards and those of its class.</summary>
    public IEnumerable<CurrencyAmount> ResolveCosts(string? ownShards, string? classShards = null) =>
        m_additionalCosts.Where(cost => !string.IsNullOrEmpty(cost.ID)).Select(cost => cost.ID switch
        {
            AccountingHelpers.COMBATANT_SHARD_HOTSWAP_SKU when ownShards is not null => new(ownShards, cost.Amount),
            AccountingHelpers.GENERIC_SHARD_HOTSWAP_SKU when classShards is not null => new(classShards, cost.Amount),
            _ => cost,
        });

    /// <param name="xpValue">The buyer's experience; null: it isn't tested.</param>
    /// <param name="insufficentCurrency">Told the first currency that is short, and the amount asked of it.</param>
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

        var lacking = ResolveCosts(ownShards, classShards)
            .FirstOrDefault(cost => cost.ID != ignoreCurrency && !session.CanSpendAmount(cost.ID, cost.Amount));
        if (lacking is not null)
            insufficentCurrency?.Invoke(lacking.ID, lacking.Amount);
        return lacking is null;
    }
}

/// <summary>A level of a skill.</summary>
[DataSheetObject(AllFields = true)]
public sealed class SkillProgressionCost : BasicProgressionCost
{
    /// <summary>How many of the skill's dice slots must be bought first.</summary>
    public int m_unlockedSlotsRequired;
}

/// <summary>A level of an item.</summary>
[DataSheetObject(AllFields = true)]
public sealed class UpgradeProgressionCost : BasicProgressionCost
{
    public List<CurrencyAmount> m_sellRewards = [];

    public IReadOnlyList<CurrencyAmount> SellRewards => m_sellRewards;

    public CurrencyAmount? GetSellRewardAmount(string currencyID) => m_sellRewards.Find(reward => reward.ID == currencyID);
}

/// <summary>A level of the player.</summary>
[DataSheetObject(AllFields = true)]
public sealed class PlayerProgressionCost : BasicProgressionCost
{
    public List<CurrencyAmount> m_capacities = [];

    /// <summary>What the level-up screen lists as new.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_levelUpDescriptors = [];

    public IReadOnlyList<CurrencyAmount> Capacities => m_capacities;
    public IReadOnlyList<int> LevelUpDescriptors => m_levelUpDescriptors;

    public int GetCapacity(string currencyID) => m_capacities.Find(capacity => capacity.ID == currencyID)?.Amount ?? 0;
}
