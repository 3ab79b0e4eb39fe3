using Platform.Store;

namespace MORV.Client;

/// <summary>The game's own. Its stores bring their bundles themselves, so there is nothing to build.</summary>
public sealed class MORVCatalogManager : CatalogManager
{
    public static new MORVCatalogManager? Instance => CatalogManager.Instance as MORVCatalogManager;

    /// <summary>Fills the gap ITEM with what the shop calls it.</summary>
    public static MadlibBlock FillMadlibWithItemName(Item item, MadlibBlock madlib)
    {
        var entry = Session.ShopSettings.GetCatalogFromItem(Session.Loader, item.Sku)?.GetCatalogEntry(item.Sku);
        var definition = Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry?.m_gameItemID ?? tid.NULL);
        return new MORVShopItem(item, entry, definition).GetShopName() is { } name
            ? madlib.AddArg("ITEM", name)
            : madlib.AddVerbatim("ITEM", item.Title);
    }

    protected override void BuildCategories()
    {
    }

    protected override void LoadSkuTemplateIDs()
    {
    }

    protected override void LogCatalogContents()
    {
    }
}
