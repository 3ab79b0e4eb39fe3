using Platform.Store;

namespace MORV.Client;

/// <summary>The game's catalogue manager. Its stores bring their own bundles, so there are no categories to build.</summary>
public sealed class MORVCatalogManager : CatalogManager
{
    public static new MORVCatalogManager? Instance => CatalogManager.Instance as MORVCatalogManager;

    /// <summary>Fills the gap ITEM with the item's name in the shop.</summary>
    public static MadlibBlock FillMadlibWithItemName(Item item, MadlibBlock madlib)
    {
        var entry = Session.ShopSettings.GetCatalogFromItem(Session.Loader, item.Sku)?.GetCatalogEntry(item.Sku);
        var definition = Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry?.GameItemID ?? tid.NULL);
        return new MORVShopItem(item, entry, definition).GetShopName() is { } name
            ? madlib.AddArg("ITEM", name)
            : madlib.AddVerbatim("ITEM", item.Title);
    }

    public override void LogCatalogContents()
    {
    }

    protected override void BuildCategories()
    {
    }

    protected override void LoadSkuTemplateIDs()
    {
    }
}
