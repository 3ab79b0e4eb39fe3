namespace MORV.Shared;

/// <summary>A table that several loot boxes can share.</summary>
[CreateETLObjectType("loottable")]
public sealed class LootTable : TemplateObject
{
    public WeightedList m_table = [];
}

/// <summary>A row that leads on to a shared table.</summary>
public sealed class LootTableLootEntry : LootEntry
{
    [TemplateIDField(typeof(LootTable), Required = true)] public int m_lootTableTID;

    public WeightedList? GetNestedEntries(GameSession? session) => session?.Loader.LoadAsset<LootTable>(m_lootTableTID)?.m_table;

    public override IReadOnlyList<WeightedList.Entry> GenerateEntries(EventParticipant participant) =>
        GetNestedEntries(participant.Session) ?? [];

    public override bool IsAvailable(EventParticipant participant)
    {
        // Prevents endless recursion if a table contains itself. It counts as available here, and the error is reported when it is rolled.
        var path = participant.GetOrCreateDataByType<VisitedTables>().TIDs;
        if (!base.IsAvailable(participant))
            return false;
        if (!path.Add(m_lootTableTID))
            return true;

        var isAvailable = GenerateEntries(participant).Any(entry => entry.IsAvailable(participant));
        path.Remove(m_lootTableTID);
        return isAvailable;
    }

    public override string ToString() => $"table {tid.ToString(m_lootTableTID)}";

    private sealed class VisitedTables : EventData
    {
        public HashSet<int> TIDs { get; } = [];
    }
}
