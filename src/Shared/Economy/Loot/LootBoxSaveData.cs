namespace MORV.Shared;

/// <summary>Loot boxes that the service opens instead of others, each once. Tutorials use this to decide what the player finds.</summary>
public sealed class LootBoxSaveData : CGSSaveData
{
    private readonly Dictionary<string, List<string>> m_replacements = [];

    public override string PersistObjectName => "LootBoxes";

    public void QueueReplacement(string lootBoxSKU, string replacementSKU) =>
        m_replacements[lootBoxSKU] = [.. m_replacements.GetValueOrDefault(lootBoxSKU, []), replacementSKU];

    public string? TakeReplacement(string lootBoxSKU) =>
        m_replacements.GetValueOrDefault(lootBoxSKU) is { Count: > 0 } queued ? queued.PopFront() : null;
}
