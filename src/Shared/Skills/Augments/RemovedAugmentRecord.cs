namespace MORV.Shared;

/// <summary>How many effects of each kind one use has taken off; its later actions can grow with that.</summary>
public sealed class RemovedAugmentRecord : EventData
{
    private Dictionary<int, int> m_removedAugments = [];

    public void AddRecordForAugment(AugmentInstance augment)
    {
        var kinds = augment.Template.Descriptors;
        for (int i = 0; i < kinds.Count; i++)
            m_removedAugments[kinds[i]] = GetCount(kinds[i]) + 1;
    }

    public int GetCount(int descriptorTID) => m_removedAugments.GetValueOrDefault(descriptorTID);

    public override EventData Clone() => new RemovedAugmentRecord { m_removedAugments = new(m_removedAugments) };
}
