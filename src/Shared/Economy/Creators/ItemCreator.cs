using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Represents one SKU. It knows how to display an amount of it, and how the service grants it.</summary>
public abstract class ItemCreator : PolymorphicListEntry
{
    [ETLData(Name = "id")] public string m_productID = "";
    public string m_debugName = "";
    public string m_releasedVersion = "unset";
    public ItemType? m_itemType;

    public string ProductID => m_productID;
    public string DebugName => m_debugName != "" ? m_debugName : ETLCategory;
    public ItemType ItemType => m_itemType ?? ItemType.None;

    /// <summary>The id of the template or, if there is none, a hash of the SKU.</summary>
    public virtual uint ID => (uint)HashAlgorithms.DJBHash(m_productID);

    public virtual string ETLCategory => m_productID != "" ? m_productID : GetType().Name;
    public virtual PurchaseType ETLPurchaseType => PurchaseType.Durable;

    /// <summary>For creators that have to prepare for being written. Nothing calls it, because creators are only read.</summary>
    [PublicAPI]
    public virtual void OnBeforeSerialize()
    {
    }

    /// <summary>Called after the creator was read. If it has no item type, it gets the default for its SKU.</summary>
    /// <exception cref="ContentException">The item type isn't valid for the ledger.</exception>
    public virtual void OnAfterDeserialize()
    {
        m_itemType ??= new(ETLCategory, ETLPurchaseType);
        if (m_itemType.Category == "")
            throw new ContentException("ItemType requires a category for ETL lookup of ledger entries");
        if (m_itemType.Type == PurchaseType.Unknown)
            throw new ContentException("ItemType requires a valid PurchaseType for ledger entries");
    }

    /// <summary>Returns an empty list if there is nothing to display.</summary>
    public virtual IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) => [];

    /// <summary>Returns what to display for a purchase. Its parameters can matter in addition to the quantity.</summary>
    public virtual IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, ItemCreateParams createParams) =>
        CreateDisplayInfo(session, createParams.Quantity);

    public void BuildDisplayInfo(GameSession session, int quantity, ICollection<DisplayInfo> displayList)
    {
        foreach (var info in CreateDisplayInfo(session, quantity))
            displayList.Add(info);
    }

    /// <summary>Grants an amount to the player. Only the service calls this.</summary>
    /// <param name="amount">At least 1.</param>
    public abstract void Grant(GrantContext context, int amount);

    public override void Check(ContentReport report)
    {
        try
        {
            OnAfterDeserialize();
        }
        catch (ContentException fault)
        {
            report.Error(this, nameof(m_itemType), fault.Message);
        }
        if (report.Templates.Find<ItemFactory>(ItemFactory.ROOT_TID)?.Indexed(report.Templates).GetCreator(m_productID) is { } first
            && first != this)
        {
            report.Error(this, nameof(m_productID), $"another creator has the SKU \"{m_productID}\" too");
        }
        if (this is IHasMORVItemDefinition defined && defined.GetItemDefinition(new AssetLoader(report.Templates)) is { } product
            && this is not RefillRegeneratingCurrencyCreator && product.ProductID != m_productID)
        {
            report.Error(this, nameof(m_productID),
                $"it is \"{m_productID}\" here, but \"{product.ProductID}\" in {product.ContentPath}");
        }
    }

    protected static IReadOnlyList<DisplayInfo> Show(ICreatesDisplayInfo? template, int quantity) =>
        template?.CreateDisplayInfo(quantity, BalanceDisplayType.Default) is { } info ? [info] : [];
}

/// <summary>A SKU that only marks something: granting it changes nothing.</summary>
public class NullCreator : ItemCreator
{
    public override PurchaseType ETLPurchaseType => PurchaseType.Consumable;

    public override void Grant(GrantContext context, int amount) { }
}

/// <summary>A creator whose SKU represents a product with a template.</summary>
public interface IHasMORVItemDefinition
{
    MORVItemDefinitionTemplate? GetItemDefinition(AssetLoader loader);
}
