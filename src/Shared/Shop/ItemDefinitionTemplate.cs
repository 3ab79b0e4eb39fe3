namespace MORV.Shared;

/// <summary>An item that can be sold in a catalogue.</summary>
[DataSheetObject("itemID")]
[CreateETLObjectType("itemdefinition")]
public abstract class ItemDefinitionTemplate : TemplateObject, IShopAssetTemplate, ITaggedItem
{
    [DataSheetField("tags")] private readonly List<string> m_tags = [];

    /// <summary>The SKU of the product, which identifies the player's balance.</summary>
    [DataSheetField("productId")] public string m_productID = "";

    public string ProductID => m_productID;

    public IReadOnlyList<string>? Tags => m_tags;

    /// <summary>Always null, because the catalogue entry defines how often the item can be bought.</summary>
    [PublicAPI] public PurchaseLimits? PurchaseLimits => null;
}
