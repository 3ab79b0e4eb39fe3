using static MORV.Client.FindLocationTypes;

namespace MORV.Client;

/// <summary>The places where a product can be found, and the choice of those that are listed at present.</summary>
public sealed class FindInfo : AutoPropertyBase
{
    private const int MAX_SHOP_PLACES = 3;
    private const string GUILD_BOSS = "GuildBossFight", GUILD_CHEST = "GuildChest", ZIGGURAT = "Ziggurat";

    private readonly string m_itemID = "";
    [ReorderableListField] public List<FindLocationInfo> m_findLocations = [];

    private static readonly List<FindLocationInfo> sm_locationsWork = [];

    public string ItemID => m_itemID;

    public IReadOnlyList<FindLocationInfo> AllFindLocations => m_findLocations;

    public static bool ShouldDisplay(FindLocationInfo? location) =>
        location?.LoadLocation()?.GetShowInFindUI(location.LocationData, location.LocationType) == true;

    /// <summary>Whether the product can be found anywhere, including in offers and in places that are never listed.</summary>
    public bool HasDisplayableLocations() =>
        m_findLocations.Exists(place => place is { LocationType: not None } && ShouldDisplay(place))
        || CoreManagers.FindManager<IFindUIOffers>()?.HasOfferOf(m_itemID) == true;

    /// <summary>Whether the player can go to one of the places now, or buy the product in an offer.</summary>
    public bool HasOpenLocations() =>
        m_findLocations.Exists(place => ShouldDisplay(place) && place.LoadLocation()!.CanGoToLocation(place.LocationData, place.LocationType))
        || CoreManagers.FindManager<IFindUIOffers>()?.HasOfferOf(m_itemID) == true;

    /// <summary>Fills the list with the places to show. Those where the product can be won come first, those where it is sold last.</summary>
    public void GetDisplayableLocationsForFindAnyItemUI(List<FindLocationInfo> list)
    {
        list.Clear();
        FindDisplayableGoalLocations(list);
        FindDisplayableBountyBoardLocations(list);
        FindDisplayableJourneyLocations(list);
        FindDisplayableDungeonLocations(list);
        FindDisplayableGuildBossAndChestLocations(list);
        FindDisplayablePvPLocations(list);
        FindDisplayablePvPTournamentLocations(list);
        FindDisplayableTowerLocations(list);
        FindDisplayableTwilightHallsLocations(list);
        FindDisplayableLootLagoonLocations(list);
        FindDisplayableZigguratLocations(list);
        FindDisplayableSummonLocations(list);
        list.AddRange(FindDisplayableMarketLocations());
        list.AddRange(FindDisplayableSpecialMarketLocations());
        FindDisplayableTieredSpenderLocations(list);
        FindDisplayableBuildAnOfferLocations(list);
        list.AddRange(FindDisplayableStoreLocations());
    }

    public IEnumerable<FindLocationInfo> GetLocationInfosOfType(FindLocationTypes locationType)
    {
        var places = m_findLocations.Where(place => place?.LocationType == locationType);
        return locationType switch
        {
            Store or Market or SpecialMarket => FilterOutCatalogEntriesWithSamePosition(places),
            BuildAnOffer => FilterOutEntriesWithSameLocationTemplate(places),
            _ => places,
        };
    }

    /// <summary>Adds the goals. Those with the same location data count as one place.</summary>
    public void FindDisplayableGoalLocations(List<FindLocationInfo> list)
    {
        foreach (var goal in Displayable(Goal))
        {
            if (!list.Exists(listed => listed.LocationData == goal.LocationData))
                list.Add(goal);
        }
    }

    public void FindDisplayableJourneyLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(Journey).Take(1));

    public void FindDisplayableGuildBossAndChestLocations(List<FindLocationInfo> list) =>
        list.AddRange(Displayable(FindLocationTypes.Guild).Where(place => place.LocationData is GUILD_BOSS or GUILD_CHEST));

    public void FindDisplayableZigguratLocations(List<FindLocationInfo> list) =>
        list.AddRange(Displayable(FindLocationTypes.Guild).Where(place => place.LocationData == ZIGGURAT));

    public void FindDisplayableBountyBoardLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(BountyBoards));

    public void FindDisplayableDungeonLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(Dungeon));

    public void FindDisplayablePvPLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(PvP));

    public void FindDisplayablePvPTournamentLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(PvPTournaments));

    public void FindDisplayableTowerLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(Tower));

    public void FindDisplayableTwilightHallsLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(TwilightHalls));

    public void FindDisplayableLootLagoonLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(LootLagoon));

    public void FindDisplayableSummonLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(Summoning));

    public void FindDisplayableBuildAnOfferLocations(List<FindLocationInfo> list) => list.AddRange(Displayable(BuildAnOffer));

    /// <summary>Adds the activity that is running, or else the one that starts next.</summary>
    public void FindDisplayableTieredSpenderLocations(List<FindLocationInfo> list)
    {
        var next = (FindLocationInfo?)null;
        var nextStart = DateTime.MaxValue;
        foreach (var place in Displayable(TieredSpender))
        {
            if (place.LoadLocation() is not IFindUIActivity activity)
                continue;
            if (activity.IsActiveNow)
            {
                list.Add(place);
                return;
            }

            var start = activity.GetNextStartTime(Session.UtcNow);
            if (start < nextStart)
            {
                next = place;
                nextStart = start;
            }
        }
        if (next is not null)
            list.Add(next);
    }

    public List<FindLocationInfo> FindDisplayableMarketLocations() => FindDisplayableShopLocations(Market);

    public List<FindLocationInfo> FindDisplayableSpecialMarketLocations() => FindDisplayableShopLocations(SpecialMarket);

    public List<FindLocationInfo> FindDisplayableStoreLocations() => FindDisplayableShopLocations(Store);

    /// <summary>Returns the places of a shop type. If there are too many stores or plain markets, one generic place represents them.</summary>
    /// <returns>A shared list, which the next call overwrites.</returns>
    public List<FindLocationInfo> FindDisplayableShopLocations(FindLocationTypes locationType)
    {
        var places = Displayable(locationType);
        sm_locationsWork.Clear();
        sm_locationsWork.AddRange(locationType == Store ? places : FilterOutEntriesWithSameLocationTemplate(places));
        if (locationType == SpecialMarket || sm_locationsWork.Count <= MAX_SHOP_PLACES)
            return sm_locationsWork;

        var first = sm_locationsWork[0];
        var generic = locationType == Store ? GenericStore : GenericMarket;
        sm_locationsWork.Clear();
        sm_locationsWork.Add(new(first.FindLocation, first.LocationData, generic, first.UseAlternativeName));
        return sm_locationsWork;
    }

    /// <summary>If several entries share a position, keeps the first with the highest priority, even if they are in different stores.</summary>
    private static IEnumerable<FindLocationInfo> FilterOutCatalogEntriesWithSamePosition(IEnumerable<FindLocationInfo> places)
    {
        OrderedDictionary<int, (FindLocationInfo Place, int Priority)> kept = [];
        foreach (var place in places)
        {
            if (place.LoadLocation() is not IFindUIStore store
                || store.GetCatalogEntry(place.LocationData, place.LocationType) is not { } entry || store.ReachedPurchaseLimit(entry))
                continue;

            if (!kept.TryGetValue(entry.PositionOverride, out var rival) || entry.Priority > rival.Priority)
                kept[entry.PositionOverride] = (place, entry.Priority);
        }
        return kept.Values.Select(winner => winner.Place);
    }

    private static IEnumerable<FindLocationInfo> FilterOutEntriesWithSameLocationTemplate(IEnumerable<FindLocationInfo> places) =>
        places.DistinctBy(place => place.FindLocation);

    private IEnumerable<FindLocationInfo> Displayable(FindLocationTypes locationType) => GetLocationInfosOfType(locationType).Where(ShouldDisplay);
}
