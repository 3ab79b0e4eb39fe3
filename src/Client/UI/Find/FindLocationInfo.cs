namespace MORV.Client;

public enum FindLocationTypes
{
    None, Store, Market, SpecialMarket, GenericStore, GenericMarket, Goal, Journey, Dungeon, Guild, PvP, Tower, LootLagoon, VIP,
    Summoning, Offer, TwilightHalls, BountyBoards, BuildAnOffer, TieredSpender, PvPTournaments,
}

/// <summary>A place where a product can be found.</summary>
public class FindLocationInfo(int location, string locationData, FindLocationTypes locationType, bool useAlternativeName = false)
    : SingleLineAutoProperty
{
    [TemplateIDField] private readonly int m_findLocation = location;

    /// <summary>Which part of the place is meant, such as a bundle of a store, a board of the map, or "Daily" for goals.</summary>
    private readonly string m_locationData = locationData;

    private readonly FindLocationTypes m_locationType = locationType;
    private readonly bool m_useAlternativeName = useAlternativeName;

    public FindLocationInfo() : this(tid.NULL, "", FindLocationTypes.None)
    {
    }

    public int FindLocation => m_findLocation;
    public string LocationData => m_locationData;
    public FindLocationTypes LocationType => m_locationType;
    public bool UseAlternativeName => m_useAlternativeName;

    /// <summary>Returns the place itself. Null if its template is missing or isn't a place.</summary>
    public virtual IFindUILocation? LoadLocation()
    {
        var template = Session.Loader.LoadAsset<TemplateObject>(m_findLocation);
        return template as IFindUILocation ?? OnScreen.Of<IFindUILocation>(template);
    }
}
