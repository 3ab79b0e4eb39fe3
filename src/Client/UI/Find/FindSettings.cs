namespace MORV.Client;

/// <summary>Where each product can be found, as written in <c>content/settings/find.json</c>.</summary>
[CreateETLObjectType("findsettings")]
public sealed class FindSettings : TemplateObject
{
    /// <summary>The location data that stands for a whole store.</summary>
    public const string GENERIC_LOCATION_DATA = "Generic";

    private readonly FindLocationInfo? m_genericStoreLocationInfo, m_genericMarketLocationInfo;
    private readonly AppearanceComponent? m_genericStoreFindEntryAppearance;
    private readonly AppearanceComponent? m_genericMarketFindEntryAppearance;
    private readonly AppearanceComponent? m_journeyAdventureFindEntryAppearance;
    private readonly AppearanceComponent? m_guildChestFindEntryAppearance;
    private readonly AppearanceComponent? m_zigguratFindEntryAppearance;
    private readonly AppearanceComponent? m_pvpFindEntryAppearance;
    private readonly AppearanceComponent? m_towerFindEntryAppearance;
    private readonly AppearanceComponent? m_bountyBoardFindEntryAppearance;
    private readonly AppearanceComponent? m_pvpTournamentsFindEntryAppearance;

    /// <summary>The requirements for using the shop.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_storeRequirementsTID;

    [ReorderableListField] private readonly List<FindInfo> m_findInfos = [];

    private static readonly int sm_tid = tid.Of("settings/find");

    public static FindSettings Instance => AssetCacher.Instance.CacheAsset<FindSettings>(sm_tid)!;

    public FindLocationInfo? GenericStoreLocationInfo => m_genericStoreLocationInfo;
    public FindLocationInfo? GenericMarketLocationInfo => m_genericMarketLocationInfo;
    public AppearanceComponent? GenericStoreFindEntryAppearance => m_genericStoreFindEntryAppearance;
    public AppearanceComponent? GenericMarketFindEntryAppearance => m_genericMarketFindEntryAppearance;
    public AppearanceComponent? JourneyFindEntryAppearance => m_journeyAdventureFindEntryAppearance;
    public AppearanceComponent? GuildChestFindEntryAppearance => m_guildChestFindEntryAppearance;
    public AppearanceComponent? ZigguratFindEntryAppearance => m_zigguratFindEntryAppearance;
    public AppearanceComponent? PvPFindEntryAppearance => m_pvpFindEntryAppearance;
    public AppearanceComponent? TowerFindEntryAppearance => m_towerFindEntryAppearance;
    public AppearanceComponent? BountyBoardFindEntryAppearance => m_bountyBoardFindEntryAppearance;
    public AppearanceComponent? PvPTournamentsFindEntryAppearance => m_pvpTournamentsFindEntryAppearance;
    public IReadOnlyList<FindInfo> FindInfos => m_findInfos;
    public bool AreStoresOpen => RequirementsHelper.TestRequirement(m_storeRequirementsTID, new(Session));

    /// <summary>Returns the product id of a descriptor or an item definition, or null for anything else.</summary>
    public static string? GetProductID(int productTID) => Session.Loader.LoadAsset<TemplateObject>(productTID) switch
    {
        DescriptorTemplate descriptor => descriptor.ProductID,
        MORVItemDefinitionTemplate item => item.ProductID,
        _ => null,
    };

    public FindInfo? GetFindInfo(string? productID) =>
        string.IsNullOrEmpty(productID) ? null : m_findInfos.Find(info => info.ItemID == productID);

    public FindInfo? GetFindInfo(int productTID) => GetFindInfo(GetProductID(productTID));

    /// <summary>Whether there is any place to show, so that a screen should offer its find button.</summary>
    public bool HasDisplayableLocations(string? productID) => GetFindInfo(productID)?.HasDisplayableLocations() == true;

    /// <inheritdoc cref="HasDisplayableLocations(string?)"/>
    public bool HasDisplayableLocations(int productTID) => HasDisplayableLocations(GetProductID(productTID));

    /// <summary>Returns the appearance that all places of a type share. Null if each has its own.</summary>
    public AppearanceComponent? AppearanceOf(FindLocationTypes type) => type switch
    {
        FindLocationTypes.GenericStore => m_genericStoreFindEntryAppearance,
        FindLocationTypes.GenericMarket => m_genericMarketFindEntryAppearance,
        FindLocationTypes.Journey => m_journeyAdventureFindEntryAppearance,
        FindLocationTypes.PvP => m_pvpFindEntryAppearance,
        FindLocationTypes.Tower => m_towerFindEntryAppearance,
        FindLocationTypes.BountyBoards => m_bountyBoardFindEntryAppearance,
        FindLocationTypes.PvPTournaments => m_pvpTournamentsFindEntryAppearance,
        _ => null,
    };
}
