using Platform.Store;

namespace MORV.Client;

/// <summary>Bundles that the player puts together: for each slot they pick one thing, and one price buys all of it.</summary>
public sealed partial class BuildAnOfferUI : Component, IShopFrameworkListener
{
    private const string INVENTORY_BOOL = "bInventory", DISPLAY_MARKER = "displayEntry";

    [FromLayout] private readonly EntryListElement m_bundleOfferEntryList = null!, m_inventoryEntryList = null!;
    [FromLayout, TemplateIDField] private readonly int m_bundleOfferEntryTID;

    /// <summary>For choices without entries of their own: the entry in the list, and the large picture of the selected choice.</summary>
    [FromLayout, TemplateIDField] private readonly int m_plainEntryTID, m_plainDisplayTID;

    [FromLayout] private readonly CountdownTimer m_countdownTimer = null!;
    [FromLayout] private readonly SceneObject m_clickBlocker = null!;
    [FromLayout] private readonly SceneObject? m_itemDisplayedEntryAnchor;
    [FromLayout] private readonly Label m_displayedEntryDescription = null!, m_displayedEntryOwnedText = null!;
    [FromLayout] private readonly string m_uiInventoryMarker = "inventoryItem";

    /// <summary>In seconds.</summary>
    [FromLayout] private readonly float m_infoPopupDelay = 0.5f;

    private readonly Dictionary<CatalogEntry, EntryVisual> m_inventoryItemCatalogLinks = [];

    private Animator? m_animator;
    private MORVActivityInstance? m_activityInstance;
    private BuildAnOfferActivityTemplate? m_activityTemplate;
    private MORVShopFrameworkClient? m_framework;
    private ShopFrameworkClient.OfferBuilderClient? m_offerBuilder;
    private BuildAnOfferSlotEntry? m_selectedSlot;
    private BuildAnOfferBundleEntry? m_bundleBeingPurchased;
    private Routine? m_introRoutine;
    private EntryVisual? m_displayedTopEntry, m_selectedInventoryEntry;

    /// <summary>Whether the list of choices is opening or closing.</summary>
    private bool m_inventoryAnimating;

    public MORVShopFrameworkClient? Framework => m_framework;
    public ShopFrameworkClient.OfferBuilderClient? OfferBuilder => m_offerBuilder;

    /// <summary>Whether the event is still running. When it ends, the screen stays open, but sells nothing any more.</summary>
    public bool IsSelling => m_activityInstance is not null
        && MORVActivityManager.Instance.GetActiveMORVActivity(m_activityInstance.TID)?.IsInActiveTimeRange(Session.UtcNow) == true;

    public void Initialize(MORVActivityInstance instance)
    {
        m_activityInstance = instance;
        m_activityTemplate = instance.Template as BuildAnOfferActivityTemplate;
        m_framework = (MORVShopFrameworkClient)ShopFrameworkClient.CreateShopFramework(this);
        m_offerBuilder = new();
        ResetDisplay();
        m_bundleOfferEntryList.ClearEntries();
        EnableClickBlocker(true);
        m_offerBuilder.BuildOfferBundleList(m_activityTemplate?.OfferBundleList, (bundles, _) => OnBundlesCreated(bundles));
        m_countdownTimer.SetEndTime(instance.EndTime);
        if (!instance.IntroSeen)
            m_introRoutine = StartRoutine(IntroCR());
    }

    /// <summary>Opens the choices for a slot. A second click closes them.</summary>
    public void SlotSelected(BuildAnOfferSlotEntry slot)
    {
        if (m_inventoryAnimating)
            return;
        m_selectedSlot?.SetHighlighted(false);
        m_inventoryAnimating = m_animator is not null && (m_selectedSlot is null || m_selectedSlot == slot);
        m_selectedSlot = m_selectedSlot == slot ? null : slot;
        m_selectedSlot?.SetHighlighted(true);
        ClearTopDisplayEntry();
        UIUtils.SetBool(m_animator, INVENTORY_BOOL, m_selectedSlot is not null);
        if (m_selectedSlot is null)
            return;
        CreateInventoryEntries();
        SelectInventoryItem(m_selectedSlot.Slot?.SelectedCatalogEntry);
    }

    /// <param name="entry">Null if none of the choices is selected.</param>
    public void SelectInventoryItem(CatalogEntry? entry)
    {
        if (entry is not null)
        {
            m_selectedInventoryEntry?.SetHighlighted(false);
            m_selectedInventoryEntry = m_inventoryItemCatalogLinks.GetValueOrDefault(entry);
            if (m_selectedInventoryEntry is not null)
            {
                m_selectedInventoryEntry.SetHighlighted(true);
                m_selectedSlot?.SelectedInventoryEntry(entry);
                CreateTopDisplayEntry(entry);
            }
        }
        else
        {
            m_displayedEntryDescription.SetText("PICK_EMPTY");
        }
        m_displayedEntryOwnedText.Owner.IsActive = entry is not null;
    }

    public void SelectedBundleToPurchase(BuildAnOfferBundleEntry bundle)
    {
        if (!bundle.CanPurchase())
        {
            MessageBox.OK(Session.LocSettings.FillAllSlots);
            return;
        }
        if (!bundle.TestPurchase())
            return;
        EnableClickBlocker(true);
        m_bundleBeingPurchased = bundle;
        bundle.ShowPurchaseButton(false);
        m_offerBuilder!.PurchaseOfferBundle(bundle.OfferBundle, OnCompletePurchase);
    }

    public void OnCompletePurchase(bool success)
    {
        if (!IsLive)
            return;
        EnableClickBlocker(false);
        if (success)
        {
            ResetDisplay();
            if (m_bundleBeingPurchased is { } bought)
                BuildAnew(bought);
            return;
        }
        // The purchase usually shows a message itself that says why it failed.
        if (!UIManager.Instance.IsOpen<MessageBox>())
            MessageBox.OK(Session.LocSettings.GeneralPurchaseError);
        m_bundleBeingPurchased?.ShowPurchaseButton(true);
        m_bundleBeingPurchased = null;
    }

    public void EnableClickBlocker(bool isOn) => m_clickBlocker.IsActive = isOn;

    [AnimatorEvent]
    public void Animation_InventoryAnimComplete() => m_inventoryAnimating = false;

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers)
    {
    }

    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot)
    {
    }

    public void OnPopulateOffer(Item offer, int slot)
    {
    }

    public void OnShopOpened(OpenShopResponse? response)
    {
    }

    public void OnShopPopulated(PopulateShopResponse? response)
    {
    }

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
    }

    /// <summary>Explains the screen on the first visit.</summary>
    public IEnumerator IntroCR()
    {
        EnableClickBlocker(true);
        yield return Wait.Seconds(m_infoPopupDelay);
        EnableClickBlocker(false);

        var isClosed = false;
        m_activityInstance!.OpenInfoUI(() => isClosed = true);
        while (!isClosed)
            yield return null;
        m_introRoutine = null;
    }

    /// <summary>Creates an entry that fills its anchor.</summary>
    internal static EntryVisual? CreateEntry(
        MORVDisplayInfo info, int entryTID, SceneObject anchor, string? uiMarker, Action<EntryVisual>? onClicked)
    {
        if (GameObjectPool.GetFromPool<EntryVisual>(entryTID, anchor) is not { } entry)
            return null;
        entry.ObjectTransform.FullReset(resetAnchor: true);
        entry.Owner.IsActive = true;
        entry.Initialize(info, uiMarker, onClicked);
        return entry;
    }

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    protected override void OnDeactivated()
    {
        ClearInventoryEntries();
        ClearTopDisplayEntry();
        m_bundleOfferEntryList.ClearEntries();
        m_selectedSlot = null;
        m_bundleBeingPurchased = null;
        m_introRoutine = null;
        m_inventoryAnimating = false;
    }

    private void OnBundlesCreated(List<OfferBundle>? bundles)
    {
        EnableClickBlocker(false);
        foreach (var (index, bundle) in (bundles ?? []).Index())
            m_bundleOfferEntryList.AddEntry<BuildAnOfferBundleEntry>(m_bundleOfferEntryTID)?.Initialize(bundle, this, index);
    }

    /// <summary>Creates the same bundle again with empty slots. If the service doesn't answer, the old one stays, sold out or not.</summary>
    private void BuildAnew(BuildAnOfferBundleEntry bought)
    {
        bought.PlayPurchaseAnim();
        EnableClickBlocker(true);
        BuildAnOfferSaveDataHelper.ClearSkusForBundleOffer(bought.BundleIndex);
        m_offerBuilder!.BuildOfferBundle(bought.OfferBundle!.BundleTemplate.TID, (bundle, response) =>
        {
            EnableClickBlocker(false);
            if (!IsLive)
                return;
            if (bundle is not null && response is { ErrorCode: VadivEdaServiceErrorCode.None })
                bought.SetNewOfferBundle(bundle);
            bought.UpdateCost();
            m_bundleBeingPurchased = null;
        });
    }

    private void ResetDisplay()
    {
        m_selectedInventoryEntry?.SetHighlighted(false);
        m_selectedSlot?.SetHighlighted(false);
        m_selectedInventoryEntry = null;
        m_selectedSlot = null;
        ClearTopDisplayEntry();
        ClearInventoryEntries();
        UIUtils.SetBool(m_animator, INVENTORY_BOOL, false);
    }

    private void CreateInventoryEntries()
    {
        ClearInventoryEntries();
        foreach (var choice in m_selectedSlot!.Slot!.AvailableChoices.OfType<CatalogEntry>())
        {
            if (Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(choice.GameItemID)
                ?.CreateDisplayInfo(choice.Quantity, BalanceDisplayType.Default) is not { } info)
                continue;
            var own = info.ScaledEntryVisualTID;
            if (m_inventoryEntryList.AddEntry<EntryVisual>(own != tid.NULL ? own : m_plainEntryTID) is not { } entry)
                continue;
            if (entry is BuildAnOfferInventoryEntryVisual plain)
                plain.Initialize(choice, info, m_uiInventoryMarker, _ => SelectInventoryItem(choice));
            else
                entry.Initialize(info, m_uiInventoryMarker, _ => SelectInventoryItem(choice));
            entry.Owner.Name = choice.BundleSKU;
            m_inventoryItemCatalogLinks[choice] = entry;
        }
    }

    private void ClearInventoryEntries()
    {
        m_inventoryEntryList.ClearEntries();
        m_inventoryItemCatalogLinks.Clear();
        m_selectedInventoryEntry = null;
    }

    private void CreateTopDisplayEntry(CatalogEntry entry)
    {
        ClearTopDisplayEntry();
        if (m_itemDisplayedEntryAnchor is null || Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry.GameItemID) is not { } item
            || item.CreateDisplayInfo(entry.Quantity, BalanceDisplayType.Default) is not { } info)
            return;
        var own = info.ScaledEntryVisualTID;
        m_displayedTopEntry = CreateEntry(info, own != tid.NULL ? own : m_plainDisplayTID, m_itemDisplayedEntryAnchor, DISPLAY_MARKER, null);
        m_displayedEntryDescription.SetText(info.Description.IsNullOrEmpty() ? info.Name : info.Description);
        var owned = item is CurrencyTemplate currency
            ? CurrencyHelpers.GetCurrencyBalance(currency)
            : Session.ItemSaveDatas.Count(held => held.ItemTID == entry.GameItemID);
        m_displayedEntryOwnedText.SetText("SHOP_OWNED", MadlibBlock.WithWords("AMT", () => Session.LocSettings.GetTextForNumber(owned)));
    }

    private void ClearTopDisplayEntry()
    {
        GameObjectPool.ReleaseToPool(m_displayedTopEntry);
        m_displayedTopEntry = null;
    }

    [FromLayout]
    private void OnBackClicked()
    {
        if (m_introRoutine is null && m_bundleBeingPurchased is null)
            UIManager.CloseUI(this);
    }

    [FromLayout]
    private void OnInfoClicked() => m_activityInstance?.OpenInfoUI(null);
}
