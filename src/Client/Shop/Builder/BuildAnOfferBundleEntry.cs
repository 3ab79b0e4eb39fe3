namespace MORV.Client;

/// <summary>One bundle with its slots. It can be bought once all of them are filled.</summary>
public sealed class BuildAnOfferBundleEntry : Component
{
    private const string PURCHASE_TRIGGER = "tPurchase", VIP_MARKER = "vipEntry";

    [FromLayout] private readonly List<RaritySlotEntryData> m_raritySlotEntryList = [];

    /// <summary>The slot for the VIP points that the bundle also gives.</summary>
    [FromLayout, TemplateIDField] private readonly int m_vipSlotEntryVisualTID;

    /// <summary>The entry for things that don't define one of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_plainEntryTID;

    [FromLayout] private readonly EntryListElement m_slotEntryParent = null!;
    [FromLayout] private readonly Label? m_limitText, m_offerName;
    [FromLayout] private readonly SceneObject m_purchaseButtonObject = null!, m_disabledPurchaseButtonObject = null!, m_soldOutObject = null!;
    [FromLayout] private readonly ShopCurrencyVisual m_purchaseButtonCost = null!, m_disabledPurchaseButtonCost = null!;

    private Animator? m_animator;
    private OfferBundle? m_offerBundle;
    private BuildAnOfferUI? m_parent;
    private int m_bundleIndex;
    private SceneObject? m_vipEntryContainer;
    private EntryVisual? m_vipEntry;

    /// <summary>The bundle as a shop item, which knows how often it can be bought.</summary>
    private MORVShopItem? m_shopItem;

    /// <summary>When a sold-out bundle can be bought again, otherwise null.</summary>
    private DateTime? m_returnsAt;

    public IReadOnlyList<BuildAnOfferSlotEntry> Slots => m_slotEntryParent.GetEntryList<BuildAnOfferSlotEntry>();
    public int BundleIndex => m_bundleIndex;
    public OfferBundle? OfferBundle => m_offerBundle;

    private bool ReachedLimit => GetLimit() is (> 0 and var limit, var count) && count >= limit;

    public void Initialize(OfferBundle offer, BuildAnOfferUI parent, int bundleIndex)
    {
        SetNewOfferBundle(offer);
        m_parent = parent;
        m_bundleIndex = bundleIndex;
        Owner.Name = $"bundle{bundleIndex}";
        m_offerName.SetText(m_shopItem?.GetShopName());
        CreateSlotEntries();
        UpdateCost();
    }

    public void SetNewOfferBundle(OfferBundle offer)
    {
        m_offerBundle = offer;
        var definition = offer.BundleTemplate.BundleDefinition;
        m_shopItem = new(null, definition, Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(definition?.GameItemID ?? tid.NULL));
        foreach (var (entry, slot) in Slots.Zip(offer.Slots))
        {
            entry.ClearSelectedItem();
            entry.SetSlot(slot);
        }
    }

    [PublicAPI]
    public void Refresh() => UpdateCost();

    public void UpdateCost() => UpdateCost(GetPurchaseCost());

    public bool CanPurchase() => AllSlotsFilled();

    /// <summary>Whether the player may buy the bundle and can pay for it. If not, a message says why.</summary>
    public bool TestPurchase()
    {
        var prices = GetPurchaseCost();
        var canPay = prices?.All(price => Session.CanSpendAmount(price.m_currencyID, price.For(1))) != false;
        return ShopHelpers.TestPurchase(
            checkCost => m_parent is { IsSelling: false } ? CanPurchaseFailReason.Unavailable
                : checkCost && !canPay ? CanPurchaseFailReason.CantAfford
                : m_shopItem?.CanPurchase(m_parent?.Framework, 1, checkCost: false) ?? CanPurchaseFailReason.Unknown,
            m_shopItem, prices);
    }

    public bool AllSlotsFilled() => Slots.All(slot => slot.IsFilledIn);

    public void PlayPurchaseAnim() => UIUtils.SetTrigger(m_animator, PURCHASE_TRIGGER);

    public void ShowPurchaseButton(bool isOn)
    {
        m_purchaseButtonObject.IsActive = isOn;
        m_disabledPurchaseButtonObject.IsActive = !isOn;
    }

    /// <summary>Does nothing if the bundle is sold out, because it can then only be looked at.</summary>
    public void SlotSelected(BuildAnOfferSlotEntry slot)
    {
        if (!ReachedLimit)
            m_parent?.SlotSelected(slot);
    }

    /// <summary>Called even if a slot is still empty. The screen then says so.</summary>
    [FromLayout]
    public void OnPurchaseButton() => m_parent?.SelectedBundleToPurchase(this);

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() => m_parent?.Framework?.GetPurchaseCost(m_offerBundle?.BundleTemplate.BundleDefinition);

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    protected override void OnUpdate()
    {
        if (Session.UtcNow >= m_returnsAt)
        {
            CreateSlotEntries();
            UpdateCost();
        }
    }

    protected override void OnDeactivated()
    {
        m_returnsAt = null;
        m_slotEntryParent.ClearEntries();
        ReleaseVipEntry();
    }

    /// <summary>Returns a limit of 0 if there is none.</summary>
    private (int Limit, int Count) GetLimit()
    {
        var limit = 0;
        var count = 0;
        m_shopItem?.GetFirstPurchaseLimitAndCount(out limit, out count);
        return (limit, count);
    }

    private void CreateSlotEntries()
    {
        m_slotEntryParent.ClearEntries();
        if (ReachedLimit || m_offerBundle is not { BundleTemplate: { } template } bundle)
            return;
        foreach (var (index, (definition, slot)) in (template.Slots ?? []).Zip(bundle.Slots).Index())
        {
            if (m_slotEntryParent.AddEntry<BuildAnOfferSlotEntry>(GetSlotEntryVisual(definition.FrameRarity)) is not { } entry)
                continue;
            entry.Initialize(this, slot, definition, index);
            if (BuildAnOfferSaveDataHelper.GetSkuForBundleOfferSlot(m_bundleIndex, index) is not ("" or null) and var remembered)
                slot.SelectedBundleSKU = remembered;
            if (slot.SelectedCatalogEntry is not null)
                entry.CreateSelectedItemEntry();
        }
        CreateVipEntry(template);
    }

    private int GetSlotEntryVisual(OfferBundleTemplate.Slot.Rarity rarity) =>
        (m_raritySlotEntryList.Find(data => data.Rarity == rarity) ?? m_raritySlotEntryList.FirstOrDefault())?.SlotEntryVisual ?? tid.NULL;

    private void CreateVipEntry(OfferBundleTemplate template)
    {
        if (m_vipEntry is not null || template is not MORVOfferBundleTemplate
            || Session.Loader.LoadAsset<MORVCatalogDefinitionTemplate>(template.CatalogDefinitionID) is not { VipPoints: >= 1 and var points }
            || AccountingHelpers.GetDisplayInfos(Session, [new SKUAmount(AccountingHelpers.VIP_XP_SKU, points)])
                .OfType<MORVDisplayInfo>().FirstOrDefault() is not { } info)
        {
            return;
        }

        m_vipEntryContainer ??= EntryVisual.CreateOverlay(m_slotEntryParent.EntryParent, m_vipSlotEntryVisualTID);
        var entryTID = info.ScaledEntryVisualTID != tid.NULL ? info.ScaledEntryVisualTID : m_plainEntryTID;
        if (m_vipEntryContainer is not null)
            m_vipEntry = BuildAnOfferUI.CreateEntry(info, entryTID, m_vipEntryContainer, VIP_MARKER, null);
    }

    private void UpdateCost(IReadOnlyList<PricingInfo>? prices)
    {
        var (limit, count) = GetLimit();
        var isSoldOut = ReachedLimit;
        var isFilled = AllSlotsFilled();
        m_limitText?.Owner.IsActive = limit > 0;
        m_limitText.SetText("SHOP_LEFT_OF", MadlibBlock.With("CUR", Math.Max(0, limit - count)).AddArg("MAX", limit));
        m_purchaseButtonObject.IsActive = isFilled && !isSoldOut;
        m_disabledPurchaseButtonObject.IsActive = !isFilled && !isSoldOut;
        m_soldOutObject.IsActive = isSoldOut;
        m_returnsAt = isSoldOut ? m_shopItem?.GetNextPurchaseTime() : null;
        var hasPrice = !isSoldOut && prices is [_, ..];
        m_purchaseButtonCost.Owner.IsActive = hasPrice;
        if (hasPrice)
        {
            m_purchaseButtonCost.Initialize(prices![0], m_shopItem?.Item);
            m_disabledPurchaseButtonCost.Initialize(prices[0], m_shopItem?.Item);
        }
        if (!isSoldOut)
            return;
        m_slotEntryParent.ClearEntries();
        ReleaseVipEntry();
    }

    private void ReleaseVipEntry()
    {
        GameObjectPool.ReleaseToPool(m_vipEntry);
        GameObjectPool.ReleaseToPool(m_vipEntryContainer);
        m_vipEntry = null;
        m_vipEntryContainer = null;
    }

    /// <summary>The look of slots with a certain rarity.</summary>
    public sealed record RaritySlotEntryData(OfferBundleTemplate.Slot.Rarity Rarity, int SlotEntryVisual)
    {
        /// <summary>Reads the format that layouts use: the rarity and the path of the slot, separated by a space.</summary>
        public static RaritySlotEntryData? Parse(string text) =>
            text.Split(' ') is [var rarity, var slot] && Enum.TryParse(rarity, out OfferBundleTemplate.Slot.Rarity parsed)
                ? new(parsed, AssetFactory.Instance.FindID(slot)) : null;
    }
}
