namespace MORV.Client;

/// <summary>One of the ways in which the shop lays out a store.</summary>
public sealed class ShopLayoutInfo : Component
{
    private readonly CullToRect m_entriesAnchorCullRect = null!;
    private readonly ScrollView? m_scrollRect;

    /// <summary>Switched on only for stores that are laid out so.</summary>
    public SceneObject Anchor => Owner;

    public CullToRect EntriesAnchorCullRect => m_entriesAnchorCullRect;

    /// <summary>Null: it doesn't scroll.</summary>
    public ScrollView? ScrollRect => m_scrollRect;
}
