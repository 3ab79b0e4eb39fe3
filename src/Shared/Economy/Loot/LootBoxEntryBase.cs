using System.Globalization;

namespace MORV.Shared;

/// <summary>Draws a number of rewards from one table.</summary>
public sealed class LootBoxEntryBase : PolymorphicListEntry
{
    private const int MAX_STEPS = 16;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(LootBoxEntryBase));

    public int m_pullCount = 1;

    /// <summary>Whether the same SKU can be drawn more than once per box.</summary>
    public bool m_allowDuplicates = true;

    /// <summary>The descriptor that is displayed instead of the rows; 0 for none.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_displayIconDescriptorTID;

    public bool m_storeBonus;
    public WeightedList m_table = [];

    public WeightedList Table => m_table;

    /// <summary>The number of rows, without empty ones.</summary>
    public int RowCount => PresentRows.Count();

    private IEnumerable<WeightedList.Entry> PresentRows => m_table.OfType<WeightedList.Entry>();

    public List<LootBoxRollResult> Roll(EventParticipant participant, RandomGenerator random)
    {
        List<LootBoxRollResult> results = [];
        if (!m_allowDuplicates)
        {
            var outer = participant.GetDataByType<WeightedList.Validator>();
            participant = new EventParticipant(participant);
            participant.RemoveDataByType<WeightedList.Validator>();
            participant.AddData(new WeightedList.Validator((row, context) =>
                outer?.Accepts(row, context) != false && !results.Exists(given => given.SKU == LootBoxBase.GetKey(row))));
        }

        for (var pull = 0; pull < m_pullCount; pull++)
        {
            if (Pull(participant, random) is { } reward && reward.RollQuantity(random) is > 0 and var quantity)
                results.Add(new LootBoxRollResult(reward, quantity, m_storeBonus || reward.StoreBonus));
        }
        return results;
    }

    public override string ToString()
    {
        var total = PresentRows.Sum(row => row.Weight);
        var rows = PresentRows.Select(row => string.Create(CultureInfo.InvariantCulture, $"{100 * row.Weight / total:0.#}% {row}"));
        return $"{m_pullCount} of {string.Join(", ", rows)}";
    }

    private LootEntryReward? Pull(EventParticipant participant, RandomGenerator random)
    {
        var row = m_table.Roll(participant, random);
        var holder = row;
        for (var step = 0; step < MAX_STEPS; step++)
        {
            if (row is DescriptorLootEntry { m_successRate: < 1 } chancy && random.NextDouble() >= chancy.m_successRate)
                return null;
            if ((row as LootEntry)?.GenerateEntries(participant) is not { } further)
                return row as LootEntryReward;
            holder = row;
            row = WeightedList.Roll(further, participant, random);
        }
        var table = participant.Session?.Loader.LoadAsset<LootTable>((holder as LootTableLootEntry)?.m_lootTableTID ?? tid.NULL);
        sm_log.Error($"The loot table {table?.ContentPath} contains itself");
        return null;
    }
}

public sealed class LootBoxEntryList : PolymorphicListBase<LootBoxEntryBase>;
