namespace MORV.Shared;

/// <summary>How many augments of each type have been removed during a single use. Later actions of that use can depend on it.</summary>
public sealed class RemovedAugmentRecord : EventData
{
    /// <summary>Created for the first removed augment, because most uses don't remove any.</summary>
    private Dictionary<int, int>? m_removedAugments;

    public RemovedAugmentRecord() { }

    /// <param name="removedAugments">The number of removed augments by descriptor. The record uses a copy.</param>
    public RemovedAugmentRecord(IReadOnlyDictionary<int, int> removedAugments) => m_removedAugments = new(removedAugments);

    public void AddRecordForAugment(AugmentInstance augment)
    {
        var kinds = augment.Template.Descriptors;
        for (var i = 0; i < kinds.Count; i++)
            (m_removedAugments ??= [])[kinds[i]] = GetCount(kinds[i]) + 1;
    }

    public int GetCount(int descriptorTID) => m_removedAugments?.GetValueOrDefault(descriptorTID) ?? 0;

    public override EventData Clone() => m_removedAugments is null ? new RemovedAugmentRecord() : new(m_removedAugments);
}
