namespace MORV.Client;

/// <summary>
/// One item in a store: its picture and name, its price, how many are left, and the buy button. Its parent knows the prices and makes the
/// purchase.
/// </summary>
public class ShopDisplayPanel : Component
{
    private const string DM_MARKER = "DMEntry";

    [FromLayout] private readonly Label? m_amountText, m_vipBadgeText, m_guildLevelText, m_nameText, m_descText, m_bannerText, m_purchaseLimitText;
    [FromLayout] private readonly SceneObject? m_vipBadgeAnchor, m_guildBadgeAnchor, m_bannerAnchor, m_purchaseLimitAnchor;
    [FromLayout] private readonly SceneObject? m_soldOutAnchor, m_soldOutRefreshTimeAnchor, m_buttonAnchor;
    [FromLayout] private readonly CountdownTimer? m_soldOutRefreshTimeText;
    [FromLayout] private readonly ShopCurrencyVisual? m_currencyVisual;
    [FromLayout] private readonly Button? m_entryButton;
    [FromLayout] private readonly AlertItem? m_alertItem;
    [FromLayout] private readonly TieredSpenderBadge? m_tieredSpenderBadge;

    /// <summary>For items that define an entry of their own. All others show a plain picture.</summary>
    [FromLayout] private readonly SceneObject? m_entryVisualAnchor;

    [FromLayout] private readonly SceneObject? m_overrideImageAnchor;
    [FromLayout] private readonly Image? m_overrideImage;

    /// <summary>Has the colour of the item's rarity.</summary>
    [FromLayout] private readonly Image? m_ground;

    /// <summary>The background of items without a rarity.</summary>
    [FromLayout] private readonly Color m_plainColor;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private EntryVisual? m_entryVisual;

    /// <summary>When the item can be bought again. Null if that is possible now, or never.</summary>
    private DateTime? m_returnsAt;

    public interface IPanelParent
    {
        MORVShopFrameworkClient? Framework { get; }

        IReadOnlyList<PricingInfo>? GetPurchaseCost(MORVShopItem? item);

        CanPurchaseFailReason CanPurchase(MORVShopItem? item, int count, bool checkCost);

        void PurchaseItem(ShopDisplayPanel? itemPanel, int count);

        void ItemPurchased(bool purchased);
    }

    public MORVShopItem? ShopItem { get; set; }

    public IPanelParent? Parent { get; set; }

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    protected virtual bool CurrencyVisualShouldBeActive => true;

    /// <summary>Whether the item was only available for a limited time, which is over.</summary>
    protected virtual bool HasEnded => false;

    public void Initialize(IPanelParent? parent, MORVShopItem? item)
    {
        Parent = parent;
        ShopItem = item;
        Refresh();
    }

    public virtual void Refresh()
    {
        if (ShopItem is not { } item)
        {
            m_alertItem?.Owner.IsActive = false;
            return;
        }

        UpdateIcon(item);
        m_alertItem?.Owner.IsActive = true;
        m_alertItem?.SetOptionalData(item.CatalogEntry);
        ShowTerms(item.CatalogEntry);
        var name = item.GetShopName();
        m_nameText.ShowWords(name is null ? item.Item?.Title : null, name);
        var description = item.ItemDefinition?.Appearance is { } looks ? looks.Desc : item.GetDescForProduct();
        m_descText?.Owner.IsActive = m_descText.ShowWords(item.Item?.Description, description);
        m_bannerAnchor?.IsActive = m_bannerText.ShowWords(item.Item?.Banner, item.CatalogEntry?.FlagID);
        UpdateCost();
        m_purchaseLimitText.ShowPurchaseLimit(m_purchaseLimitAnchor, item);
        m_tieredSpenderBadge?.Init(item);
    }

    public void UpdateCost() => UpdateCost(GetPurchaseCost());

    /// <summary>Updates the price, and whether the item can be bought at all.</summary>
    public void UpdateCost(IReadOnlyList<PricingInfo>? prices)
    {
        if (ShopItem is not { } item || ServerTimeManager.ShuttingDown)
            return;
        var isUsedUp = item.ReachedPurchaseLimit();
        var next = item.GetNextPurchaseTime();
        var isOff = isUsedUp || next > Session.UtcNow;
        m_returnsAt = isOff && next > Session.UtcNow && next < DateTime.MaxValue ? next : null;
        m_soldOutAnchor?.IsActive = isOff;
        var isGone = isOff || HasEnded;
        m_buttonAnchor?.IsActive = !isGone;
        m_entryButton?.IsInteractable = !isGone;

        var returns = isOff && !isUsedUp && item.CatalogEntry is { CooldownTime: > 0 };
        m_soldOutRefreshTimeAnchor?.IsActive = returns;
        if (returns)
            m_soldOutRefreshTimeText?.SetEndTime(next);

        // An item that is no longer available has no real price.
        var hasPrice = !isGone && (item.Item is { Offer: true } || prices is [_, ..]);
        m_currencyVisual?.Owner.IsActive = hasPrice && CurrencyVisualShouldBeActive;
        if (hasPrice)
            m_currencyVisual?.Initialize(prices, item.Item);
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() => Parent?.GetPurchaseCost(ShopItem);

    public CanPurchaseFailReason CanPurchase(bool checkCost) =>
        Parent?.CanPurchase(ShopItem, 1, checkCost) ?? CanPurchaseFailReason.Unknown;

    [FromLayout]
    public void OnPurchaseButtonClicked() => PurchaseItem();

    /// <summary>Shows the contents. An offer opens its own screen, everything else its details.</summary>
    [FromLayout]
    public void OnEntryClicked()
    {
        if (ShopItem is not { } item)
            return;
        if (ShopHelpers.GetTimedOffer(item.CatalogEntry) is { } offer)
            offer.OpenOffer();
        else if (IsOfferOfHero(item))
            new OfferPopupInitData(item.Item, Parent?.Framework, Parent is null ? null : Parent.ItemPurchased).OpenOffer();
        else if (item.ItemDefinition is not null)
            ShowInspector(item, item.ItemDefinition);
    }

    public void PurchaseItem()
    {
        if (!ShopHelpers.TestPurchase(CanPurchase, ShopItem, GetPurchaseCost()) || Parent is null)
            return;
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        Parent.PurchaseItem(this, 1);
    }

    public void OnLootBoxClicked(LootBoxEntryVisual _) => OnEntryClicked();

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_soldOutRefreshTimeText?.OnCountdownComplete = UpdateCost;
    }

    protected override void OnUpdate()
    {
        if (Session.UtcNow >= m_returnsAt)
            Refresh();
    }

    protected override void OnDeactivated()
    {
        m_returnsAt = null;
        ReleaseEntryVisual();
        SpriteHelpers.ClearSprite(m_overrideImage);
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
    }

    private void ShowTerms(CatalogEntry? entry)
    {
        m_amountText?.Owner.IsActive = entry is { Quantity: > 1 };
        m_vipBadgeAnchor?.IsActive = entry is { VIPLevel: > 0 };
        m_guildBadgeAnchor?.IsActive = entry is { GuildLevel: >= 0 };
        m_amountText.SetMadlibArgs("AMT", entry?.Quantity ?? 0);
        m_vipBadgeText.SetMadlibArgs("AMT", entry?.VIPLevel ?? 0);

        // For players, guild levels start at 1.
        m_guildLevelText.SetMadlibArgs("AMT", (entry?.GuildLevel ?? 0) + 1);
    }

    private void UpdateIcon(MORVShopItem item)
    {
        ReleaseEntryVisual();
        var own = item.CatalogEntry?.IconIDOverride ?? tid.NULL;
        var info = item.Item is { Offer: true, Products: [var product, ..] }
            ? AccountingHelpers.GetDisplayInfos(Session, [new SKUAmount(product.ItemId, product.Quantity)]).OfType<MORVDisplayInfo>().FirstOrDefault()
            : ShowDefinition(item);
        m_ground?.Color = RarityOf(info) ?? m_plainColor;
        if (own == tid.NULL && info is not null)
            m_entryVisual = CreateEntryVisual(info, item.Item is { Offer: true } ? DM_MARKER : item.ItemDefinition?.name);
        m_overrideImageAnchor?.IsActive = m_entryVisual is null;
        SpriteHelpers.UpdateSprite(m_overrideImage, m_entryVisual is not null ? tid.NULL
            : own != tid.NULL ? own
            : (item.ItemDefinition as LootBoxBase)?.Appearance?.SpriteTID ?? info?.SpriteTID ?? tid.NULL);
    }

    /// <summary>A box that contains a single thing is shown as that thing.</summary>
    private static MORVDisplayInfo? ShowDefinition(MORVShopItem item) =>
        (item.ItemDefinition is LootBoxBase box && box.LootEntryCount() == 1
            ? DescriptorTemplate.GetDisplayInfoFromTemplate(Session.Loader, box.GetFirstLootBoxEntry()!.m_displayIconDescriptorTID)
            : null)
        ?? item.ItemDefinition?.CreateDisplayInfo(item.CatalogEntry?.Quantity ?? 1);

    private static Color? RarityOf(MORVDisplayInfo? info) =>
        (info is DescriptorDisplayInfo { Descriptor: LootDescriptorTemplate loot }
            ? Session.Loader.LoadAsset<DescriptorTemplate>(loot.m_rarityTID)
            : info?.Rarity()).RarityColor();

    private EntryVisual? CreateEntryVisual(MORVDisplayInfo info, string? marker)
    {
        if (m_entryVisualAnchor is null
            || GameObjectPool.GetFromPool<EntryVisual>(info.GetScaledEntryTID(), m_entryVisualAnchor) is not { } visual)
            return null;
        visual.ObjectTransform.FullReset(resetAnchor: true);
        visual.Owner.IsActive = true;
        visual.Initialize(info, marker);
        if (visual is LootBoxEntryVisual box)
            box.OverrideClickAction = OnLootBoxClicked;
        return visual;
    }

    private void ReleaseEntryVisual()
    {
        GameObjectPool.ReleaseToPool(m_entryVisual);
        m_entryVisual = null;
    }

    /// <summary>An item without a definition is an offer from the platform's catalogue.</summary>
    private static bool IsOfferOfHero(MORVShopItem item) => item.ItemDefinition is null
        ? item.Item is { Offer: true }
        : item is { ItemDefinition: LootBoxBase, CatalogEntry: not null }
            && (Session.ShopSettings.GetSKUCombbatant(item.Item?.Sku ?? "") != tid.NULL || ShopHelpers.GetCombatantInShopItem(item) is not null);

    private void ShowInspector(MORVShopItem item, MORVItemDefinitionTemplate definition)
    {
        var box = definition as LootBoxBase;
        if (box is null && definition is not SKUSetTemplate)
            OnScreen.Of<IInspectable>(definition)?.ShowGenericInspector();
        else if (box?.LootEntryCount() == 1
            && Session.Loader.LoadAsset<DescriptorTemplate>(box.GetFirstLootBoxEntry()!.m_displayIconDescriptorTID) is { } descriptor)
            OnScreen.Of<IInspectable>(descriptor)?.ShowGenericInspector();
        else
            StoreItemDetailsUI.OpenUI(item, GetPurchaseCost(), Parent?.Framework, Parent is null ? null : Parent.ItemPurchased);
    }
}

/// <summary>The plain card for an item.</summary>
public sealed class ShopDisplayEntry : ShopDisplayPanel;
