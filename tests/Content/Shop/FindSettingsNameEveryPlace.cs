namespace MORV.Tests;

/// <summary>
/// "Where to look" lists each store that sells a currency or a card, the summoning of a hero's faction for the hero's shards, and a place
/// for each descriptor that stands for a product. Of several entries with the same position it lists only one, so stores that sell the same
/// product need different positions for it.
/// </summary>
public sealed class FindSettingsNameEveryPlace : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = new GameSession(new AssetLoader(content), TimeProvider.System);
        var settings = content.All<FindSettings>("settings").Single();

        foreach (var store in content.All<MORVStoreTemplate>())
        {
            foreach (var ware in store.m_configurations.SelectMany(config => content.Find<CatalogDefinitionTemplate>(config.CatalogDefinitionID)!.Contents))
            {
                if (content.Find<MORVItemDefinitionTemplate>(ware.GameItemID) is { } item and (CurrencyTemplate or InventoryCardTemplate))
                    Expect(item.ProductID, store);
            }
        }

        foreach (var portal in content.All<SummoningTemplate>().Where(portal => portal.m_summoningType == SummoningSubType.Banner))
        {
            var people = portal.GetFactionFromFeaturedHero(session);
            foreach (var hero in content.All<CombatantTemplate>("heroes").Where(hero => hero.DescriptorTIDs.Contains(people)))
                Expect(hero.m_associatedCurrency, portal);
        }

        foreach (var descriptor in content.All<DescriptorTemplate>().Where(descriptor => descriptor.ProductID != ""))
        {
            if (settings.GetFindInfo(descriptor.ProductID) is null)
                report.Error(settings, "m_findInfos", $"nothing says where {descriptor.ContentPath} comes from");
        }

        foreach (var info in settings.FindInfos)
        {
            var entries = info.AllFindLocations.Select(place => (place.LocationType, place.FindLocation, Position: PositionOf(place)));
            foreach (var shared in entries.Where(entry => entry.Position is not null).GroupBy(entry => (entry.LocationType, entry.Position)))
            {
                if (shared.DistinctBy(entry => entry.FindLocation).Count() > 1)
                    report.Error(settings, "m_findInfos",
                        $"{info.ItemID} has position {shared.Key.Position} in several stores, so only one of them is listed: change m_positionOverride");
            }
        }

        int? PositionOf(FindLocationInfo place) => content.Find<MORVStoreTemplate>(place.FindLocation)?.m_configurations
            .Select(config => content.Find<CatalogDefinitionTemplate>(config.CatalogDefinitionID)?.GetCatalogEntry(place.LocationData))
            .FirstOrDefault(entry => entry is not null)?.PositionOverride;

        void Expect(string productID, TemplateObject place)
        {
            if (settings.GetFindInfo(productID)?.AllFindLocations.Any(known => known.FindLocation == place.TID) != true)
                report.Error(settings, "m_findInfos", $"{productID} is missing its place {place.ContentPath}");
        }
    }
}
