namespace MORV.Tests;

/// <summary>Every product has a creator. Without one it could be shown, but never granted.</summary>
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

        // Loot tables use the creator's descriptors, and slots use the item's. If both have a kind, it must be the same.
        var settings = content.Get<GameSettings>("settings/game");
        foreach (var creator in factory.AllCreators.OfType<MORVInventoryItemCreator>())
        {
            var item = content.Find<InventoryItemTemplate>(creator.TemplateTID);
            var promised = settings.GetRarityDescriptor(creator.DescriptorTIDs);
            if (item is not null && promised != 0 && !item.ContainsDescriptor(promised))
                report.Error(item, nameof(item.m_descriptors), "its creator in content/skus gives it another rarity");
        }
    }
}
