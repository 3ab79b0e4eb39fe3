namespace MORV.Client;

/// <summary>A section of the inventory that can be collapsed. It sorts its items into shelves, one for each of its descriptors.</summary>
public abstract class FilteredSectionPanel : Component
{
    private static readonly Quaternion ZERO_ROT = Quaternion.Identity;
    private static readonly Quaternion ONEEIGHTY_ROT = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);

    [FromLayout, TemplateIDField] private readonly int m_descriptorTID, m_markerTID;
    [FromLayout] private readonly SceneObject m_contentsAnchor = null!;
    [FromLayout] private readonly SceneObject? m_bottomLine, m_toggleBtnIcon;
    [FromLayout] private readonly CoreButton? m_toggleBtn;
    [FromLayout] private readonly DescriptorVisual? m_descriptorVisual;

    private readonly List<FilteredSectionMarker> m_markers = [];
    private readonly List<CullNodeData> m_addedItems = [];
    private bool m_collapsed;

    /// <summary>The descriptor of the whole section.</summary>
    public int DescriptorTID => m_descriptorTID;

    public bool Equippable { get; private set; }

    /// <summary>All items that were added, even those that fit no shelf.</summary>
    public IEnumerable<CullNodeData> ItemData => m_addedItems;

    public int ItemCount => m_addedItems.Count;

    /// <param name="cullRect">The visible area of the list. Only items inside it get a tile.</param>
    public void Initialize(Box? cullRect)
    {
        SetCollapsed(false);
        m_bottomLine?.IsActive = false;
        m_descriptorVisual?.Initialize(m_descriptorTID);
        RecreateMarkers(cullRect);
    }

    public void Deinitialize()
    {
        SetCollapsed(false);
        SetOverrideCullRect(null);
        DestroyMarkers();
    }

    public void RecreateMarkers(Box? cullRect)
    {
        DestroyMarkers();
        CreateMarkers(cullRect);
    }

    public void CreateMarkers(Box? cullRect)
    {
        foreach (var descriptorTID in GetMarkerDescriptorTIDs() ?? [])
            CreateMarker(cullRect, descriptorTID);
    }

    public void CreateMarker(Box? cullRect, int descriptorTID)
    {
        if (GameObjectPool.GetFromPool<FilteredSectionMarker>(m_markerTID, m_contentsAnchor) is not { } marker)
            return;

        marker.Owner.ResetPlacement();
        marker.Owner.IsActive = true;
        marker.Initialize(cullRect, descriptorTID);
        m_markers.Add(marker);
    }

    public void DestroyMarkers()
    {
        ClearEntries();
        DestroyEmptyMarkers();
    }

    public void DestroyEmptyMarkers()
    {
        foreach (var empty in m_markers.FindAll(marker => marker.ItemCount < 1))
        {
            m_markers.Remove(empty);
            GameObjectPool.ReleaseToPool(empty);
        }
    }

    public void AddEntry(InventoryItemCullNodeData node)
    {
        m_addedItems.Add(node);
        FindMarkerForItem(node)?.AddEntry(node);
    }

    public void AllItemsAdded() => DestroyEmptyMarkers();

    public FilteredSectionMarker? FindMarkerForItem(InventoryItemCullNodeData? node) =>
        node is null ? null : m_markers.Find(marker => node.ContainsDescriptor(marker.DescriptorTID));

    public FilteredSectionMarker? FindMarkerForDescriptors(IReadOnlyList<int>? descriptorTIDs) =>
        descriptorTIDs is null ? null : m_markers.Find(marker => descriptorTIDs.Contains(marker.DescriptorTID));

    /// <summary>Returns the place of the shelf with one of these descriptors. The first shelf begins with the heading of the section.</summary>
    public Box? FindShelf(IReadOnlyList<int>? descriptorTIDs)
    {
        var marker = FindMarkerForDescriptors(descriptorTIDs);
        return marker is not null && marker == m_markers[0] ? Owner.Box : marker?.ObjectTransform;
    }

    public void ClearEntries()
    {
        m_markers.ForEach(marker => marker.ClearEntries());
        m_addedItems.Clear();
    }

    public void ApplyItemFilter(Predicate<InventoryItemEntry.EntryInitData>? filter) =>
        m_markers.ForEach(marker => marker.ApplyItemFilter(filter));

    public void SetOverrideCullRect(Box? cullRect) => m_markers.ForEach(marker => marker.SetOverrideCullRect(cullRect));

    public void SetCollapsed(bool value)
    {
        if (value == m_collapsed)
            return;

        m_collapsed = value;
        m_contentsAnchor.IsActive = !value;
        m_toggleBtnIcon?.LocalRotation = value ? ONEEIGHTY_ROT : ZERO_ROT;
    }

    public void OnCollapseButtonClicked() => SetCollapsed(!m_collapsed);

    public void SetEquippable(bool value) => Equippable = value;

    public void TurnOnBottomLine() => m_bottomLine?.IsActive = true;

    /// <summary>Returns the descriptor of each shelf, from top to bottom.</summary>
    public abstract IReadOnlyList<int>? GetMarkerDescriptorTIDs();

    protected override void OnCreated() => m_toggleBtn?.Clicked += OnCollapseButtonClicked;

    protected override void OnDeactivated() => Deinitialize();
}
