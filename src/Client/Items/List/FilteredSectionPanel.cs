namespace MORV.Client;

/// <summary>One shelf of the inventory: a heading that folds it away, and its tiles.</summary>
public sealed class FilteredSectionPanel : Component
{
    private readonly Label m_heading = null!, m_count = null!;
    private readonly Image m_arrow = null!;
    private readonly CullToRect m_tiles = null!;

    private Action? m_onHeadingClicked;

    public int DescriptorTID { get; private set; }

    public void Initialize(
        DescriptorTemplate descriptor, List<InventoryItemCullNodeData> rows, bool collapsed, Action onHeadingClicked)
    {
        (DescriptorTID, m_onHeadingClicked) = (descriptor.TID, onHeadingClicked);
        m_heading.SetText(descriptor.DisplayName);
        m_count.SetNumber(rows.Count);
        m_arrow.Style = collapsed ? "icon next" : "icon down";
        m_tiles.Owner.IsActive = !collapsed;
        if (!collapsed)
            rows.ForEach(m_tiles.AddCullNode);
    }

    public void ForceCullCheck() => m_tiles.ForceCullCheck();

    protected override void OnDeactivated() => m_tiles.Clear();

    private void OnHeadingClicked() => m_onHeadingClicked?.Invoke();
}
