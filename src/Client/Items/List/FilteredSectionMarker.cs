namespace MORV.Client;

/// <summary>A shelf of a <see cref="FilteredSectionPanel"/>: a heading, and the tiles of the items that have its descriptor.</summary>
public sealed class FilteredSectionMarker : Component
{
    [FromLayout] private readonly CullToRect? m_entryList;
    [FromLayout] private readonly DescriptorVisual? m_descriptorVisual;

    public int DescriptorTID { get; private set; }

    public int ItemCount => m_entryList?.NodeCount ?? 0;

    public Box ObjectTransform => Owner.Box!;

    public void Initialize(Box? cullRect, int descriptorTID)
    {
        SetOverrideCullRect(cullRect);
        DescriptorTID = descriptorTID;
        m_descriptorVisual?.Initialize(descriptorTID);
    }

    public void SetOverrideCullRect(Box? cullRect) => m_entryList?.SetOverrideCullRect(cullRect);

    public void AddEntry(CullNodeData node) => m_entryList?.AddCullNode(node);

    [PublicAPI]
    public void ForceCullCheck() => m_entryList?.ForceCullCheck();

    public void ClearEntries() => m_entryList?.Clear();

    /// <summary>Hides the tiles that the filter rejects, and the whole shelf if it rejects all of them.</summary>
    public void ApplyItemFilter(Predicate<InventoryItemEntry.EntryInitData>? filter)
    {
        if (m_entryList is null || filter is null || ItemCount == 0)
            return;

        foreach (var node in m_entryList.GetCullNodes<InventoryItemCullNodeData>())
            m_entryList.SetCullNodeActive(node, filter(node.InitData));
        Owner.IsActive = m_entryList.CullNodes.Any(node => node.IsActive);
    }
}
