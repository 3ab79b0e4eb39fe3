namespace MORV.Shared;

/// <summary>A product that is opened when it is granted: each of its entries draws from a table of rewards.</summary>
public sealed class LootBoxBase : MORVItemDefinitionTemplate
{
    public LootBoxEntryList m_lootEntries = [];

    public IReadOnlyList<LootBoxEntryBase> LootEntries => m_lootEntries;

    /// <summary>Draws with the participant's generator, or else with that of its session.</summary>
    public static List<LootBoxRollResult> PreRollLootBoxResults(LootBoxBase lootBox, EventParticipant participant)
    {
        var random = participant.GetDataByType<RNGEventData>()?.RNG ?? participant.Session?.RNG.SystemRNG
            ?? throw new ArgumentException("a box needs a session or a generator to be rolled", nameof(participant));
        return [.. lootBox.m_lootEntries.SelectMany(entry => entry.Roll(participant, random))];
    }

    /// <summary>The SKU of a row that is a reward.</summary>
    public static string? GetKey(WeightedList.Entry? entry) => (entry as LootEntryReward)?.Key;

    /// <summary>How many tiles its contents take to show.</summary>
    public int LootEntryCount() => m_lootEntries.Sum(entry => entry.m_displayIconDescriptorTID != 0 ? 1 : entry.m_table.Count);

    public LootBoxEntryBase? GetFirstLootBoxEntry() => m_lootEntries.FirstOrDefault();

    public void PrintLootBox(LogSubSystem log) => log.Status($"{name}: {string.Join("; ", m_lootEntries)}");
}

/// <summary>One reward out of a box.</summary>
public sealed record LootBoxRollResult(LootEntryReward Entry, int Quantity, bool Bonus)
{
    public string SKU => Entry.Key;
}

/// <summary>The look of a box that promises a range of stars; -1: no promise.</summary>
public sealed class LootBoxAppearance : AppearanceComponent
{
    public int m_minStars = -1;
    public int m_maxStars = -1;
}
