namespace MORV.Client;

/// <summary>A shelf of a <see cref="FilteredSectionPanel"/>: a heading, and the tiles of the items that have its descriptor.</summary>
public sealed class FilteredSectionMarker : Component
{
    private readonly CullToRect? m_entryList;
    private readonly SceneObject? m_contentsAnchor;
    private readonly DescriptorVisual? m_descriptorVisual;
    private readonly Label? m_count;
    private readonly Image? m_arrow;

    private Action? m_onHeadingClicked;

    public int DescriptorTID { get; private set; }

    public int ItemCount => m_entryList?.NodeCount ?? 0;

    /// <summary>How many items the filter lets through.</summary>
    public int ShownCount => m_entryList?.CullNodes.Count(node => node.IsActive) ?? 0;

    public Box ObjectTransform => Owner.Box!;

    public void Initialize(Box? cullRect, int descriptorTID)
    {
        SetOverrideCullRect(cullRect);
        DescriptorTID = descriptorTID;
        m_descriptorVisual?.Initialize(descriptorTID);
        SetFolded(false, null);
    }

    /// <summary>Folds or unfolds the shelf. A folded one shows only its heading.</summary>
    public void SetFolded(bool folded, Action? onHeadingClicked)
    {
        m_onHeadingClicked = onHeadingClicked;
        m_arrow?.Style = folded ? "icon next" : "icon down";
        m_contentsAnchor?.IsActive = !folded;
    }

    public void SetOverrideCullRect(Box? cullRect) => m_entryList?.SetOverrideCullRect(cullRect);

    public void AddEntry(CullNodeData node)
    {
        m_entryList?.AddCullNode(node);
        m_count.SetNumber(ItemCount);
    }

    public void ForceCullCheck() => m_entryList?.ForceCullCheck();

    public void ClearEntries() => m_entryList?.Clear();

    /// <summary>Hides the tiles that the filter rejects, and the whole shelf if it rejects all of them.</summary>
    public void ApplyItemFilter(Predicate<InventoryItemEntry.EntryInitData>? filter)
    {
        if (m_entryList is null || filter is null || ItemCount == 0)
            return;

        foreach (var node in m_entryList.GetCullNodes<InventoryItemCullNodeData>())
            m_entryList.SetCullNodeActive(node, filter(node.InitData));
        m_count.SetNumber(ShownCount);
        Owner.IsActive = ShownCount > 0;
    }

    private void OnHeadingClicked() => m_onHeadingClicked?.Invoke();
}
