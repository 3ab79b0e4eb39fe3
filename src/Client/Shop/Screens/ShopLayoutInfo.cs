namespace MORV.Client;

/// <summary>One of the layouts in which the shop can show a store.</summary>
public sealed class ShopLayoutInfo : Component
{
    [FromLayout] private readonly CullToRect m_entriesAnchorCullRect = null!;
    [FromLayout] private readonly ScrollView? m_scrollRect;

    /// <summary>Only active for stores with this layout.</summary>
    public SceneObject Anchor => Owner;

    public CullToRect EntriesAnchorCullRect => m_entriesAnchorCullRect;

    /// <summary>Null if the layout doesn't scroll.</summary>
    public ScrollView? ScrollRect => m_scrollRect;
}
