namespace MORV.Shared;

/// <summary>A product that is opened when it is granted: each of its entries draws from a table of rewards.</summary>
public sealed class LootBoxBase : MORVItemDefinitionTemplate
{
    public LootBoxEntryList m_lootEntries = [];

    public IReadOnlyList<LootBoxEntryBase> LootEntries => m_lootEntries;

    private IEnumerable<LootBoxEntryBase> PresentEntries => m_lootEntries.OfType<LootBoxEntryBase>();

    /// <summary>Draws the contents, with the participant's random generator or, if there is none, that of its session.</summary>
    public static List<LootBoxRollResult> PreRollLootBoxResults(LootBoxBase lootBox, EventParticipant participant)
    {
        var random = participant.GetDataByType<RNGEventData>()?.RNG ?? participant.Session?.RNG.SystemRNG
            ?? throw new ArgumentException("rolling a box needs a session or a random number generator", nameof(participant));
        return [.. lootBox.PresentEntries.SelectMany(entry => entry.Roll(participant, random))];
    }

    /// <summary>Returns the SKU of a row, or null if it isn't a reward.</summary>
    public static string? GetKey(WeightedList.Entry? entry) => (entry as LootEntryReward)?.Key;

    /// <summary>Returns how many icons are needed to display the contents.</summary>
    public int LootEntryCount() => PresentEntries.Sum(entry => entry.m_displayIconDescriptorTID != 0 ? 1 : entry.RowCount);

    public LootBoxEntryBase? GetFirstLootBoxEntry() => PresentEntries.FirstOrDefault();

    public void PrintLootBox(LogSubSystem log) => log.Status($"{name}: {string.Join("; ", PresentEntries)}");
}

/// <summary>One reward out of a box.</summary>
public sealed record LootBoxRollResult(LootEntryReward Entry, int Quantity, bool Bonus)
{
    public string SKU => Entry.Key;
}

/// <summary>The appearance of a loot box, with the range of stars that it guarantees; -1 for none.</summary>
public sealed class LootBoxAppearance : AppearanceComponent
{
    public int m_minStars = -1;
    public int m_maxStars = -1;
}
