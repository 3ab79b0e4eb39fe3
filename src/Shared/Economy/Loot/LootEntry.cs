namespace MORV.Shared;

/// <summary>A row of a loot table: a reward, or something that leads to further rows.</summary>
public abstract class LootEntry : WeightedList.Entry
{
    public RequirementList m_requirements = [];

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant) && m_requirements.TestRequirement(participant);

    /// <summary>Returns the rows from which to draw next, or null if this row is a reward.</summary>
    public virtual IReadOnlyList<WeightedList.Entry>? GenerateEntries(EventParticipant participant) => null;
}

/// <summary>A row that is a reward.</summary>
public abstract class LootEntryReward : LootEntry
{
    /// <summary>The SKU of the reward.</summary>
    public abstract string Key { get; }

    /// <summary>Whether the reward is displayed as a bonus.</summary>
    public virtual bool StoreBonus => false;

    public abstract int RollQuantity(RandomGenerator random);

    public override void Check(ContentReport report) => ItemFactory.CheckSKU<ItemCreator>(report, this, "m_sku", Key);
}

/// <summary>A fixed amount.</summary>
public abstract class LootEntryItem : LootEntryReward
{
    public int m_quantity = 1;

    public override int RollQuantity(RandomGenerator random) => m_quantity;
}

/// <summary>A fixed amount of a SKU.</summary>
public class LootEntrySKU : LootEntryItem
{
    public string m_sku = "";

    public override string Key => m_sku;

    public override string ToString() => $"{m_sku} x{m_quantity}";
}

/// <summary>A fixed amount of a SKU, which the shop can display as a bonus.</summary>
public sealed class MORVLootEntrySKU : LootEntrySKU
{
    private readonly bool m_storeBonus;

    public override bool StoreBonus => m_storeBonus;
}

/// <summary>A random amount of a SKU between two numbers, both included.</summary>
public sealed class LootEntryMinMaxSKU : LootEntryReward
{
    public string m_sku = "";
    public int m_minAmount = 1;
    public int m_maxAmount = 1;
    public bool m_storeBonus;

    public override string Key => m_sku;
    public override bool StoreBonus => m_storeBonus;

    public override int RollQuantity(RandomGenerator random) =>
        m_maxAmount > m_minAmount ? random.Next(m_minAmount, m_maxAmount + 1) : m_minAmount;

    public override string ToString() => $"{m_sku} x{m_minAmount}-{m_maxAmount}";
}
