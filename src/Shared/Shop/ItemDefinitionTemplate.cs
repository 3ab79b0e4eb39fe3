namespace MORV.Shared;

/// <summary>An item that a catalogue can sell.</summary>
[DataSheetObject("itemID")]
[CreateETLObjectType("itemdefinition")]
public abstract class ItemDefinitionTemplate : TemplateObject, IShopAssetTemplate, ITaggedItem
{
    [DataSheetField("tags")] public List<string> m_tags = [];

    /// <summary>The SKU of the product, by which the player's balance of it is kept.</summary>
    [DataSheetField("productId")] public string m_productID = "";

    public string ProductID => m_productID;

    public IReadOnlyList<string>? Tags => m_tags;

    /// <summary>None: the entry of a catalogue says how often it sells the item.</summary>
    public PurchaseLimits? PurchaseLimits => null;
}
