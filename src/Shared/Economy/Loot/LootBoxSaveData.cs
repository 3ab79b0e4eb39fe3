namespace MORV.Shared;

/// <summary>Boxes that the service opens in place of others, each once: how a tutorial arranges what is found.</summary>
public sealed class LootBoxSaveData : CGSSaveData
{
    private readonly Dictionary<string, List<string>> m_replacements = [];

    public override string PersistObjectName => "LootBoxes";

    public void QueueReplacement(string lootBoxSKU, string replacementSKU) =>
        m_replacements[lootBoxSKU] = [.. m_replacements.GetValueOrDefault(lootBoxSKU, []), replacementSKU];

    public string? TakeReplacement(string lootBoxSKU) =>
        m_replacements.GetValueOrDefault(lootBoxSKU) is { Count: > 0 } queued ? queued.PopFront() : null;
}
