namespace MORV.Tests;

/// <summary>A product that no creator stands behind can be shown, but never given.</summary>
public sealed class ProductsCanBeGranted : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var factory = content.Get<ItemFactory>("settings/item-factory").Indexed(content);
        foreach (var product in content.All<MORVItemDefinitionTemplate>().Where(product => product.ProductID != ""))
        {
            if (factory.GetCreator(product.ProductID) is null)
                report.Error(product, nameof(product.m_productID), $"add a creator for \"{product.ProductID}\" to content/skus");
        }

        // Loot tables go by the creator's descriptors, slots by the item's: where both name a kind, they must agree.
        var settings = content.Get<GameSettings>("settings/game");
        foreach (var creator in factory.AllCreators.OfType<MORVInventoryItemCreator>())
        {
            var item = content.Find<InventoryItemTemplate>(creator.m_itemTID);
            var promised = settings.GetRarityDescriptor(creator.DescriptorTIDs);
            if (item is not null && promised != 0 && !item.ContainsDescriptor(promised))
                report.Error(item, nameof(item.m_descriptors), "its creator in content/skus gives it another rarity");
        }
    }
}
