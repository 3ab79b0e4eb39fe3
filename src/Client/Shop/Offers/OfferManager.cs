using Platform.Marketing;
using Platform.Store;

namespace MORV.Client;

/// <summary>
/// Finds the offers that are available to the player: first those of the platform's catalogue, then the timed offers of the stores.
/// </summary>
public sealed partial class OfferManager : Singleton<OfferManager>, IShopFrameworkListener, ICurrentOffers, IFindUIOffers
{
    private const int POLLING_TIME = 10;

    private readonly Queue<OfferPopupInitData> m_currentOffers = new();

    /// <summary>The offers that are still to be shown.</summary>
    private readonly Queue<OfferPopupInitData> m_offerDisplayQueue = new();

    /// <summary>The client of the last search. Each offer keeps the one with which it was found.</summary>
    private MORVShopFrameworkClient? m_framework;

    private PollingItem? m_pollItem;

    public event Action? OnOffersUpdated;

    public IReadOnlyCollection<OfferPopupInitData> CurrentOffers => m_currentOffers;

    /// <summary>For developers. Null before the first search, and once all offers have been shown.</summary>
    public MORVShopFrameworkClient? CSRFramework => m_framework;

    /// <summary>Whether the first search of this run has already been allowed to ignore the cooldown.</summary>
    public bool UsedCooldownOverride { get; private set; }

    /// <summary>Whether the stores are being searched.</summary>
    public bool WaitingForOffers { get; private set; }

    private static TimedOfferSettings Settings => Session.GameSettings.OfferSettings;

    /// <summary>The offers of the platform's catalogue that are still available.</summary>
    private static IEnumerable<Item> MarketingOffers => Catalog.Instance.GetAllItems().Where(item => item.PublicRelId != ""
        && item.Available == Item.Availability.Available && Session.UtcNow < item.ExpireTime.TryParseUTC()
        && !(item.Offer && Session.GetPurchaseCount(item.Sku) >= item.Purchasable));

    /// <summary>False during tutorials, and until the player has come far enough in the game.</summary>
    private static bool AreOffersEnabled => !ITutorialService.IsTeaching
        && RequirementsHelper.TestRequirement(Session.GameSettings.OffersEnabledRequriementsTID, new EventParticipant(Session));

    /// <summary>Creates the instance if there is none yet.</summary>
    public static void VerifyCreate() => _ = Instance;

    /// <param name="force">Whether to search even if offers are disabled or the last search was a short time ago.</param>
    public void UpdateCurrentOffers(bool force)
    {
        if (!force && !MaySearch())
            return;
        m_framework = new(this);
        if (Settings.DisplayCooldown > 0)
            m_framework.SetOfferCheckCooldown(Settings.DisplayCooldown);
        ClearOffers();
        foreach (var item in MarketingOffers)
            Add(new(item, m_framework, null));
        FindTimedOffers();
        OnOffersUpdated?.Invoke();
    }

    public void PollOffers()
    {
        UpdateCurrentOffers(false);
        DropPastOffers();
    }

    /// <summary>Only polls while the logged-in player's data is loaded.</summary>
    public static bool ShouldPollActivities() => PersistManager.HasInstance && LoginManager.HasInstance && SaveDataManager.Instance.IsReady;

    /// <summary>Called when the platform has granted the player a new offer, which arrives with its catalogue.</summary>
    public void OnOfferAdded()
    {
        if (!CatalogManager.ShuttingDown)
            CatalogManager.Instance.CheckUpdateCatalog();
    }

    public OfferPopupInitData? GetOfferForSKU(string sku) => m_currentOffers.FirstOrDefault(offer => offer.OfferSKU == sku);

    public bool HasOfferOf(string productID) => m_currentOffers.Any(offer => offer.HasProduct(productID));

    public bool IsOffered(string bundleSKU) => GetOfferForSKU(bundleSKU) is { } offer && !ShopHelpers.IsOfferExpired(offer);

    public bool OpenOffer(CatalogEntry entry) => ShopHelpers.GetTimedOffer(entry)?.OpenOffer() is not null;

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers)
    {
        WaitingForOffers = false;
        foreach (var offer in offers ?? [])
        {
            if (m_framework!.GetBundleItemFromStoreCatalog(offer.OfferEntry) is { } item)
                Add(new(offer, item, m_framework));
        }
    }

    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot)
    {
    }

    public void OnPopulateOffer(Item offer, int slot)
    {
    }

    public void OnShopOpened(OpenShopResponse? response) => ShopHelpers.DoCommonOpenShopResponse(response);

    public void OnShopPopulated(PopulateShopResponse? response) => ShopHelpers.DoCommonPopulateShopResponse(response);

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
    }

    protected override void OnCreateInstance()
    {
        CatalogManager.Instance.OnLoaded += PollOffers;
        Catalog.OnCatalogLoadedFromServer += OnCatalogLoadedFromServer;
        SaveDataManager.OnPlayerDataLoaded += OnPlayerDataLoaded;
        MORVShopFrameworkClient.OnCatalogDataUpdated += DropPastOffers;
        Session.OnCombatantCacheUpdated += DropPastOffers;
        MarketingManager.OnOfferAdded += OnOfferAdded;
        if (PollingManager.IsInitialized)
            RegisterPollItem();
        else
            PollingManager.Instance.OnInitialized += RegisterPollItem;
    }

    /// <summary>Whether to search for offers now. Uses up the one time per run when the cooldown is ignored.</summary>
    private bool MaySearch()
    {
        if (!AreOffersEnabled || Settings.NumDisplay < 1)
            return false;

        if (Session.NextOfferCheckTime <= Session.UtcNow)
            return true;
        if (UsedCooldownOverride || !Settings.LoginOverride)
            return false;
        return UsedCooldownOverride = true;
    }

    /// <summary>Searches the stores. They answer before this method returns.</summary>
    private void FindTimedOffers()
    {
        WaitingForOffers = true;
        m_framework!.CheckForOffers(int.MaxValue, Session.ShopSettings.AllStoreTIDs);
    }

    private void Add(OfferPopupInitData offer)
    {
        m_currentOffers.Enqueue(offer);
        m_offerDisplayQueue.Enqueue(offer);
    }

    private void ClearOffers()
    {
        m_offerDisplayQueue.Clear();
        m_currentOffers.Clear();
    }

    /// <summary>Removes offers that have expired, were bought or no longer suit the player, because the next search may be hours away.</summary>
    private void DropPastOffers() => ReplaceOffers(offer => offer.IsAvailable() ? offer : null);

    /// <summary>Called when the catalogue has new items, perhaps in another language.</summary>
    private void RenewMarketingOffers()
    {
        var items = MarketingOffers.ToList();
        ReplaceOffers(offer => offer.TimedOffer is not null ? offer
            : items.Find(item => item.Sku == offer.OfferSKU) is not { } item ? null
            : item == offer.StoreItem ? offer
            : new(item, offer.Framework, offer.OnItemPurchased));
    }

    /// <param name="replace">Returns null for an offer that is to be removed.</param>
    private void ReplaceOffers(Func<OfferPopupInitData, OfferPopupInitData?> replace)
    {
        var replaced = m_currentOffers.Select(offer => (Old: offer, New: replace(offer))).ToList();
        if (replaced.TrueForAll(pair => pair.Old == pair.New))
            return;
        var toShow = m_offerDisplayQueue.ToHashSet();
        ClearOffers();
        foreach (var (old, offer) in replaced)
        {
            if (offer is null)
                continue;
            m_currentOffers.Enqueue(offer);
            if (toShow.Contains(old))
                m_offerDisplayQueue.Enqueue(offer);
        }
        OnOffersUpdated?.Invoke();
    }

    private void RegisterPollItem()
    {
        PollingManager.Instance.OnInitialized -= RegisterPollItem;
        if (m_pollItem is not null)
            PollingManager.Instance.UnregisterPollingItem(m_pollItem);
        m_pollItem = new InternalPollingItem(POLLING_TIME, PollOffers, ShouldPollActivities, triggerImmediately: true);
        PollingManager.Instance.RegisterPollingItem(m_pollItem);
    }

    private void OnCatalogLoadedFromServer(bool success)
    {
        if (!success)
            return;
        PollOffers();
        RenewMarketingOffers();
    }

    private void OnPlayerDataLoaded()
    {
        ClearOffers();
        CatalogManager.Instance.CheckUpdateCatalog();
    }
}
