using MORV.Shared;

namespace Platform.Accounting;

/// <summary>The category under which the ledger records a product.</summary>
[ETLObject("itemtype")]
public sealed record ItemType
{
    [ETLData] private readonly string m_category;
    [ETLData] private readonly PurchaseType m_type;

    public ItemType() : this("", PurchaseType.Unknown) { }

    public ItemType(string category, PurchaseType type)
    {
        m_category = category;
        m_type = type;
    }

    public static ItemType None { get; } = new("", PurchaseType.Consumable);

    public string Category => m_category;
    public PurchaseType Type => m_type;

    /// <summary>Returns the type of the first product in this category.</summary>
    [PublicAPI]
    public static ItemType GetItemType(ItemFactory factory, string category) =>
        factory.AllCreators.Select(creator => creator.ItemType).FirstOrDefault(type => type.Category == category, None);

    public override string ToString() => m_category;
}

public enum PurchaseType { Consumable, Resource, Durable, Subscription, Unknown }
