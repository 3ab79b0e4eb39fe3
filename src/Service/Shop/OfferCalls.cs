namespace MORV.Service;

/// <summary>The calls for limited-time offers, and for bundles that the player puts together.</summary>
[Api(VADIV_EDA_API)]
internal sealed class OfferCalls(Call call)
{
    /// <summary>Starts limited-time offers. One that has already started keeps its start time, however often it is shown.</summary>
    public TriggerLimitedTimeOffersResponse TriggerLimitedTimeOffers(TriggerLimitedTimeOffersRequest asked)
    {
        Refusal.Unless(asked.IsValid, VadivEdaServiceErrorCode.InvalidRequest);
        Dictionary<string, DateTime> startTimes = [];
        foreach (var (storeID, bundleSKU) in asked.m_offers!)
        {
            if (ServiceShop.TryOpen(call, storeID, out _) is not { } shop || shop.Catalog.GetCatalogEntry(bundleSKU) is not { } entry
                || shop.CanPurchase(entry, 1) != CanPurchaseResult.PurchaseAllowed)
                continue;
            shop.SetOfferStartTimes([entry]);
            if (shop.GetOfferStartTime(bundleSKU) is { } start)
                startTimes[bundleSKU] = start;
        }
        return new(startTimes);
    }

    /// <summary>Returns the bundles with their choices. A bundle is left out if one of its slots has nothing to choose from.</summary>
    public BuildOfferBundleListResponse BuildOfferBundleList(BuildOfferBundleListRequest asked)
    {
        Refusal.Unless(asked.IsValid, VadivEdaServiceErrorCode.InvalidRequest);
        var shop = new ServiceShop(call);
        Dictionary<int, List<BuildOfferBundleListResponse.Slot>> offerBundles = [];
        foreach (var bundleID in asked.m_offerBundleIDList!.Distinct())
        {
            if (ChoicesOf(shop, bundleID) is not { } offered)
                continue;
            offerBundles[bundleID] = offered.Choices.ConvertAll(entries =>
                new BuildOfferBundleListResponse.Slot(entries.Select(entry => entry.BundleSKU)));
        }
        return new(offerBundles);
    }

    public SetOfferCheckCooldownResponse SetOfferCheckCooldown(SetOfferCheckCooldownRequest _)
    {
        call.Session.NextOfferCheckTime = call.UtcNow.AddSeconds(call.Session.GameSettings.OfferSettings.DisplayCooldown);
        return new(call.Session.NextOfferCheckTime);
    }

    /// <summary>Returns what the player can choose from in each slot, or null if there is no such bundle or a slot would be empty.</summary>
    /// <returns>The choices, and the catalogue entry that the bundle itself is sold as.</returns>
    internal static (CatalogEntry Bundle, List<List<CatalogEntry>> Choices)? ChoicesOf(ServiceShop shop, int bundleID)
    {
        var template = shop.LoadAsset<OfferBundleTemplate>(bundleID);
        var bundle = shop.LoadAsset<CatalogDefinitionTemplate>(template?.CatalogDefinitionID ?? tid.NULL)?.Contents.FirstOrDefault();
        if (bundle is null || !IsAvailable(shop.Session, bundleID))
            return null;
        List<List<CatalogEntry>> choices = [.. (template!.Slots ?? []).Select(slot => Choices(shop, slot.CatalogDefinitionID))];
        return choices.TrueForAll(entries => entries.Count > 0) ? (bundle, choices) : null;
    }

    /// <summary>Whether a bundle is available. Those that belong to an activity are available only while it runs.</summary>
    private static bool IsAvailable(GameSession session, int bundleID)
    {
        var owners = session.ActivityState.Activities
            .Where(activity => activity.Template is BuildAnOfferActivityTemplate builder && builder.OfferBundleList.Contains(bundleID)).ToList();
        return owners.Count == 0 || owners.Exists(activity => activity.IsRunning(session.UtcNow));
    }

    private static List<CatalogEntry> Choices(ServiceShop shop, int catalogID) =>
    [
        .. (shop.LoadAsset<CatalogDefinitionTemplate>(catalogID)?.Contents ?? [])
            .Where(entry => shop.CanHave(entry)),
    ];
}
