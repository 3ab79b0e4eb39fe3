namespace MORV.Shared;

/// <summary>How many effects of each kind one use has taken off; its later actions can grow with that.</summary>
public sealed class RemovedAugmentRecord : EventData
{
    /// <summary>Null until the first removal: most uses that ask for a record find nothing to take.</summary>
    private Dictionary<int, int>? m_removedAugments;

    public void AddRecordForAugment(AugmentInstance augment)
    {
        var kinds = augment.Template.Descriptors;
        for (var i = 0; i < kinds.Count; i++)
            (m_removedAugments ??= [])[kinds[i]] = GetCount(kinds[i]) + 1;
    }

    public int GetCount(int descriptorTID) => m_removedAugments?.GetValueOrDefault(descriptorTID) ?? 0;

    public override EventData Clone() =>
        new RemovedAugmentRecord { m_removedAugments = m_removedAugments is null ? null : new(m_removedAugments) };
}
