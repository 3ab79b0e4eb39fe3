namespace MORV.Client;

/// <summary>Lists the places where the player can find more of something, each with a button that goes there.</summary>
public sealed class FindAnyItemUI : Component
{
    private const string ITEM_UI_MARKER = "ItemVisualEntry";

    [FromLayout, TemplateIDField] private readonly int m_entryTID, m_loadingShopEntryTID;
    [FromLayout] private readonly Label m_nameText = null!, m_ownedAmountText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_itemEntryAnchor = null!;
    [FromLayout] private readonly SceneObject m_noEntryTextAnchor = null!;
    [FromLayout] private readonly EntryListElement m_findEntryAnchor = null!, m_loadingShopEntryAnchor = null!;

    private readonly List<FindLocationInfo> m_locationsWork = [];
    private TemplateObject? m_template;

    /// <summary>The product to look for. Empty if nobody sells it.</summary>
    private string m_itemID = "";

    private bool m_entryBeingClicked;

    /// <summary>
    /// Whether a screen may offer this one. Not during a battle, because its buttons lead elsewhere, nor after a battle that belongs to a
    /// run.
    /// </summary>
    public static bool MayBeOffered => GameManager.Instance.CurrentGamePhase is not CombatPhase
        || (Session.CurrentGameMode is null && UIManager.Instance.IsOpen<CombatSummaryUI>());

    /// <summary>How much of it the player owns. Null if it isn't counted.</summary>
    private int? OwnedAmount => m_template switch
    {
        CurrencyTemplate currency => CurrencyHelpers.GetCurrencyBalance(currency),
        InventoryCardTemplate card => Session.GetCardCount(card.TID),
        _ when m_template?.TID == MORVUISettings.Instance.PlayerXPDescriptorTID => Session.UserSaveData.DisplayedPlayerProgression.XP,
        _ when m_template?.TID == MORVUISettings.Instance.VipXPDescriptorTID => Session.UserSaveData.DisplayedVipProgression.XP,
        _ when m_template?.TID == Session.GuildSettings.ActivityPointDescriptorTID => Session.Identity.PrivateGuildData?.ActivityPoints ?? 0,
        _ => null,
    };

    /// <param name="template">A currency, another item definition, or a descriptor.</param>
    public static FindAnyItemUI? OpenUI(TemplateObject? template)
    {
        var screen = UIManager.OpenTracked<FindAnyItemUI>(MORVUISettings.Instance.FindAnyItemUITID);
        screen?.Initialize(template);
        return screen;
    }

    public void Initialize(TemplateObject? template)
    {
        m_template = template;
        if (template is null)
            return;
        Refresh();

        // The list is still scrolled to where it was for the previous item.
        m_findEntryAnchor.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    public void Refresh()
    {
        UpdateHeader();
        RecreateEntries();
    }

    /// <summary>Adds a row for each item of a store that contains the product, once the store's offers are loaded.</summary>
    public void CreateEntriesForShopItems(LoadingShopFindEntry? entry, IEnumerable<MORVShopItem> items)
    {
        if (entry is null)
            return;
        foreach (var item in items)
        {
            if (item.SKU.Length > 0 && ShopHelpers.GetQuantityTextOfCurrencyInShopItem(item, m_itemID) is not null
                && m_findEntryAnchor.FindEntry<FindEntry>(row => row.MatchesLocationData(item.SKU)) is null)
            {
                CreateEntry(new(
                    new(entry.StoreTemplate!.TID, item.SKU, FindLocationTypes.Store), OnScreen.Of<IFindUILocation>(entry.StoreTemplate)!));
            }
        }
        m_loadingShopEntryAnchor.RemoveEntry(entry);
        SetNoEntriesLabel();
    }

    /// <summary>Removes offers that are gone. New ones aren't added while the player is reading the list.</summary>
    public void RemovePurchasedOffer()
    {
        var offers = CoreManagers.FindManager<ICurrentOffers>()?.CurrentOffers ?? [];
        foreach (var row in m_findEntryAnchor.GetEntryList<FindEntry>().Where(row => row.MatchesLocationType(FindLocationTypes.Offer)))
        {
            if (!offers.Any(offer => row.MatchesLocationData(offer.OfferSKU)))
                m_findEntryAnchor.RemoveEntry(row);
        }
        SetNoEntriesLabel();
    }

    public void OnFindEntryClicked(FindEntry entry)
    {
        if (m_entryBeingClicked || entry.EntryInitData is not { CanGo: true } place)
            return;

        m_entryBeingClicked = true;
        place.FindLocation.PerformGoButtonAction(place.LocationData, place.LocationType, () => m_entryBeingClicked = false);

        // All other destinations close this screen by themselves.
        if (UIManager.Instance.IsOpen<OfferPopupUI>())
            UIManager.CloseUI(this);
    }

    public static void DoNothing(EntryVisual entry)
    {
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);

    public void UpdateHeader()
    {
        m_nameText.SetText((m_template as IHasAppearance)?.Appearance?.Name ?? (m_template as DescriptorTemplate)?.DisplayName);
        var owned = OwnedAmount;
        m_ownedAmountText.Owner.IsActive = owned is not null;
        m_ownedAmountText.SetText("FIND_OWNED", MadlibBlock.WithWords("AMT", () => Session.LocSettings.GetTextForNumber(owned ?? 0)));
        RecreateItemEntry();
    }

    public void RecreateItemEntry()
    {
        var look = (m_template as ICreatesDisplayInfo)?.CreateDisplayInfo(-1, BalanceDisplayType.Off);
        m_itemEntryAnchor.Initialize(look is null ? [] : new List<DisplayInfo> { look }, ITEM_UI_MARKER);
        foreach (var entry in m_itemEntryAnchor.Entries)
            entry.Initialize(look, ITEM_UI_MARKER, DoNothing);
    }

    public void RecreateEntries()
    {
        m_findEntryAnchor.ClearEntries();
        m_loadingShopEntryAnchor.ClearEntries();
        if (FindSettings.Instance.GetFindInfo(m_template!.TID) is { } info)
        {
            m_itemID = info.ItemID;
            CreateOfferEntries();
            CreateLocationEntries(info);
        }
        SetNoEntriesLabel();
    }

    protected override void OnActivated()
    {
        if (CoreManagers.FindManager<ICurrentOffers>() is { } offers)
            Listen(offers, nameof(ICurrentOffers.OnOffersUpdated), RemovePurchasedOffer);
    }

    protected override void OnDeactivated()
    {
        m_loadingShopEntryAnchor.ClearEntries();
        m_template = null;
        m_itemID = "";
        m_entryBeingClicked = false;
    }

    private void CreateOfferEntries()
    {
        foreach (var offer in CoreManagers.FindManager<ICurrentOffers>()?.CurrentOffers ?? [])
        {
            if (offer.HasProduct(m_itemID))
                CreateEntry(new(new(tid.NULL, offer.OfferSKU, FindLocationTypes.Offer), offer));
        }
    }

    /// <summary>Adds the places. Stores with offers must be opened to see what they sell, so all of them are requested at once.</summary>
    private void CreateLocationEntries(FindInfo info)
    {
        Dictionary<int, ShopFrameworkClient> storesToOpen = [];
        info.GetDisplayableLocationsForFindAnyItemUI(m_locationsWork);
        foreach (var place in m_locationsWork)
        {
            if (Session.Loader.LoadAsset<TemplateObject>(place.FindLocation) is not MORVStoreTemplate { IncludeOffers: true } store)
                CreateEntry(new(place, place.LoadLocation()!));
            else if (!storesToOpen.ContainsKey(store.TID) && CreateLoadingShopEntry(store) is { } loading)
                storesToOpen[store.TID] = loading.Framework!;
        }
        if (storesToOpen.Count > 0)
            ShopFrameworkClient.OpenShopList(storesToOpen);
    }

    private void CreateEntry(FindEntry.InitData place) =>
        m_findEntryAnchor.AddEntry<FindEntry>(m_entryTID)?.Initialize(place, OnFindEntryClicked);

    private LoadingShopFindEntry? CreateLoadingShopEntry(MORVStoreTemplate store)
    {
        var entry = m_loadingShopEntryAnchor.AddEntry<LoadingShopFindEntry>(m_loadingShopEntryTID);
        entry?.Initialize(store, CreateEntriesForShopItems);
        return entry;
    }

    private void SetNoEntriesLabel() =>
        m_noEntryTextAnchor.IsActive = m_findEntryAnchor.EntryCount == 0 && m_loadingShopEntryAnchor.EntryCount == 0;
}
